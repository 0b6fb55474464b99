namespace Velbrand;

// A purchase flies to the resource bar, which counts up as it arrives.
public sealed partial class CurrencyStoreItem
{
    private const int Flyers = 8;
    private const float Rest = 0.5f, Pause = 0.2f, Flight = 0.4f, CountTime = 1.6f;

    private Routine? flight, counting;

    /// <summary>The goods on their way to the bar. The cell may sell something else by now.</summary>
    private (StoreModel.StoreType Kind, int Count)[] flying = [];
    private int arriving;

    /// <summary>True from the purchase until the bar has counted all of it.</summary>
    public bool isCollectionAnimStarted;

    /// <summary>The parent of the flying pictures.</summary>
    public Node? intel;

    private static HudView? Bar => MainCanvas.MainCanvasInstance?.hudView?.Get<HudView>();

    public override void Disabled() => Land();

    public IEnumerator<Wait> StartIntelAnimation() => Fly((storeData!.storeType, storeData.count));

    private int Gain => isCollectionAnimStarted ? arriving : storeData?.count ?? 0;

    /// <summary>Counts up to the new amount, at most to what the storage holds.</summary>
    public IEnumerator<Wait> UpdateIntelValue(long currentValue) =>
        Count(StoreModel.StoreType.Intel, currentValue, Math.Clamp(Player.totalIntelStorage - currentValue, 0, Gain));

    public IEnumerator<Wait> UpdateBadgeValue(int currentValue) => Count(StoreModel.StoreType.Badge, currentValue, Gain);

    /// <summary>To be started before anything is credited: the bar counts up from the current amount.</summary>
    private void ShowGain(IEnumerator<Wait> gain)
    {
        Land();
        flight = StartRoutine(gain);
    }

    /// <summary>The store was closed too early, or more was bought: the bar shows the final amount at once.</summary>
    private void Land()
    {
        if (!isCollectionAnimStarted)
            return;
        isCollectionAnimStarted = false;
        flight?.Stop();
        counting?.Stop();
        foreach ((StoreModel.StoreType kind, _) in flying)
        {
            PlaceOf(kind).Shine(false);
            PlaceOf(kind).ShowSum();
        }
        intel?.Destroy();
    }

    /// <summary>Lets one kind fly after the other. The bar does not yet count those that wait.</summary>
    private IEnumerator<Wait> Fly(params (StoreModel.StoreType Kind, int Count)[] gains)
    {
        if (MainCanvas.MainCanvasInstance is not { } canvas || World.Resources.Load<Template>("Prefabs/Effects/Intel_Collection") is not { } template)
            yield break;
        isCollectionAnimStarted = true;
        flying = Array.FindAll(gains, static gain => gain.Count > 0);
        long[] before = Array.ConvertAll(flying, static gain => gain.Kind == StoreModel.StoreType.Badge ? Player.badges : Player.intel);
        for (int i = 0; i < flying.Length; i++)
            PlaceOf(flying[i].Kind).ShowCount(before[i]);

        for (int i = 0; i < flying.Length; i++)
        {
            (StoreModel.StoreType kind, arriving) = flying[i];
            long had = before[i];
            ResourcePlace target = PlaceOf(kind);
            Node holder = intel = NewFlyer(template, canvas.Node, kind);
            holder.Position = itemIcon.Node.Position;
            counting = null;
            yield return Rest;

            for (int number = 0; number < Flyers; number++)
            {
                Node flyer = NewFlyer(template, holder, kind);
                Vector3 beside = new(World.Current.Random.NextSingle() * 15 - 10, World.Current.Random.NextSingle() * 10 - 10, 0);
                flyer.MoveTo((target.Icon?.Position ?? Vector3.Zero) + beside, Flight).After(Pause).Then(() =>
                {
                    if (target.Sum is not null)
                        counting ??= StartRoutine(kind == StoreModel.StoreType.Badge ? UpdateBadgeValue((int)had) : UpdateIntelValue(had));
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
        }
        isCollectionAnimStarted = false;
    }

    private IEnumerator<Wait> Count(StoreModel.StoreType kind, long from, long gain)
    {
        ResourcePlace target = PlaceOf(kind);
        for (float time = 0; time <= CountTime;)
        {
            time += World.Time.Delta;
            target.ShowCount(from + (long)(Math.Min(time / CountTime, 1) * gain));
            yield return Wait.Frame;
        }
        target.ShowSum();
    }

    private static ResourcePlace PlaceOf(StoreModel.StoreType kind) => Bar?.PlaceOf(kind) ?? default;

    private Node NewFlyer(Template template, Node parent, StoreModel.StoreType kind)
    {
        Node flyer = template.Build(parent: parent);
        flyer.Find("Frame/Icon")?.Get<Image>()?.Sprite = World.Resources.Load<Sprite>($"Sprites/UIIcons/{kind}");
        return flyer;
    }
}
