namespace Velbrand;

// What was bought flies to the resource bar, which counts it.
public sealed partial class CurrencyStoreItem
{
    private const int Flyers = 8;
    private const float Rest = 0.5f, Pause = 0.2f, Flight = 0.4f, CountTime = 1.6f;

    /// <summary>Since the purchase, until all has arrived and is counted.</summary>
    public bool isCollectionAnimStarted;

    /// <summary>Holds what flies.</summary>
    public Node? intel;

    private static HudView? Bar => MainCanvas.MainCanvasInstance?.hudView?.Get<HudView>();

    private StoreModel.StoreType Kind => storeData?.storeType ?? StoreModel.StoreType.None;

    private ResourcePlace Target => Bar?.PlaceOf(Kind) ?? default;

    /// <summary>The store was closed too early: the bar shows what he has at once.</summary>
    public override void Disabled()
    {
        if (!isCollectionAnimStarted)
            return;
        isCollectionAnimStarted = false;
        Target.Shine(false);
        Target.ShowSum();
        intel?.Destroy();
    }

    public IEnumerator<Wait> StartIntelAnimation()
    {
        if (MainCanvas.MainCanvasInstance is not { } canvas || World.Resources.Load<Blueprint>("Prefabs/Effects/Intel_Collection") is not { } template)
            yield break;
        isCollectionAnimStarted = true;
        ResourcePlace target = Target;
        long before = Kind == StoreModel.StoreType.Badge ? Player.badges : Player.intel;
        target.ShowCount(before);
        intel?.Destroy();
        Node holder = intel = NewFlyer(template, canvas.Node);
        holder.Position = itemIcon.Node.Position;
        yield return Rest;

        Routine? counting = null;
        for (int i = 0; i < Flyers; i++)
        {
            Node flyer = NewFlyer(template, holder);
            Vector3 beside = new(World.Current.Random.NextSingle() * 15 - 10, World.Current.Random.NextSingle() * 10 - 10, 0);
            flyer.MoveTo((target.Icon?.Position ?? Vector3.Zero) + beside, Flight).After(Pause).Then(() =>
            {
                if (target.Sum is not null)
                    counting ??= StartRoutine(Kind == StoreModel.StoreType.Badge ? UpdateBadgeValue((int)before) : UpdateIntelValue(before));
                target.Shine(true);
                flyer.Destroy();
            });
            yield return Pause;
        }
        yield return Rest;
        target.Shine(false);
        holder.Destroy();
        if (counting is not null)
            yield return counting;
        isCollectionAnimStarted = false;
    }

    /// <summary>No further than the storage goes.</summary>
    public IEnumerator<Wait> UpdateIntelValue(long currentValue) =>
        Count(currentValue, Math.Clamp(Player.totalIntelStorage - currentValue, 0, storeData!.count));

    public IEnumerator<Wait> UpdateBadgeValue(int currentValue) => Count(currentValue, storeData!.count);

    private IEnumerator<Wait> Count(long from, long gain)
    {
        ResourcePlace target = Target;
        for (float time = 0; time <= CountTime;)
        {
            time += World.Time.Delta;
            target.ShowCount(from + (long)(Math.Min(time / CountTime, 1) * gain));
            yield return Wait.Frame;
        }
        target.ShowSum();
    }

    private Node NewFlyer(Blueprint template, Node parent)
    {
        Node flyer = template.Build(parent: parent);
        flyer.Find("Frame/Icon")?.Get<Image>()?.Sprite = World.Resources.Load<Sprite>($"Sprites/UIIcons/{Kind}");
        return flyer;
    }
}
