namespace Velbrand;

/// <summary>
/// The one button that does what the hero can do where he stands. Whatever can be done shows its icon in the world, and the button stands for the
/// most urgent of these: a blow at a guard beside the hero, then the thing at which he stands, then a shot at the nearest guard.
/// </summary>
public sealed class SingleActionController : Component
{
    /// <summary>Seconds in which nobody can have seen that the button offers something else than a blow.</summary>
    private const float TooSoonToMean = 0.25f;

    /// <summary>The button's picture when there is nothing to do.</summary>
    public Sprite? defaultBg;
    /// <summary>A press on the button is being carried out.</summary>
    public bool isFromAllAction;

    /// <summary>All that show now, in the order in which they appeared.</summary>
    private readonly List<Clickable> icons = [];
    private double lastBlowOffered = double.NegativeInfinity;

    /// <summary>The icon for which the button stands. A hero whom a dog has by the throat can only struggle.</summary>
    public Clickable? CurrentClickableObject
    {
        get
        {
            if (Hero is { isDogDeathTriggered: true })
                return null;
            Clickable? first = null;
            foreach (Clickable icon in icons)
                if (icon.IsForButton && (first is null || ComesBefore(icon, first)))
                    first = icon;
            return first;
        }
    }

    private static PlayerControl? Hero => LevelManager.Instance?.playerController;

    /// <summary>Shows what a press would do.</summary>
    public override void LateFrame()
    {
        Clickable? icon = CurrentClickableObject;
        if (icon is { clickType: var type } && type.IsBlow())
            lastBlowOffered = World.Time.SeenNow;
        if (LevelManager.Instance?.mainDriver is not { } driver)
            return;
        Sprite? picture = icon is null ? defaultBg : icon.iconSprite?.Get<PictureRenderer>()?.Sprite;
        driver.allInOneButton.Interactable = icon is not null;
        driver.allInOneButtonSprite.Sprite = picture;
        driver.allInOneButtonSprite.Node.Active = picture is not null;
        // An icon that is mirrored in the world is mirrored on the button.
        if (icon is not null && driver.allInOneButtonSprite.Node is var shown)
            shown.Scale = shown.Scale with { X = MathF.CopySign(shown.Scale.X, Node.Scale.X * icon.Node.WorldScale.X) };
    }

    /// <summary>The button was pressed.</summary>
    public void performAction()
    {
        if (CurrentClickableObject is not { } icon || Hero is not { canTouchUIObject: true })
            return;
        // Whoever meant a guard who has just got away must not come out of his hiding place instead.
        if (!icon.clickType.IsAttack() && World.Time.SeenNow - lastBlowOffered < TooSoonToMean)
            return;
        isFromAllAction = true;
        icon.PerformClickAction();
        isFromAllAction = false;
    }

    /// <summary>
    /// Whether one icon may show while the button stands for the other. Blows and shots leave room for everything; a thing at which the hero stands
    /// keeps away what is no more urgent. But ladders may be side by side, and a crate in front of a lift.
    /// </summary>
    internal static bool HasRoom(ClickableType icon, ClickableType beside) => beside.IsAttack() || Urgency(icon) > Urgency(beside)
        || (icon, beside) is (ClickableType.kActionLadder, ClickableType.kActionLadder) or (ClickableType.kActionElevator, ClickableType.kActionMovingBox);

    internal void Add(Clickable icon) => icons.Add(icon);

    internal void Remove(Clickable icon) => icons.Remove(icon);

    /// <summary>
    /// A distant enemy can be tapped, so the door at which the hero stands comes first. Whoever only presses the button would shoot at the last guard of
    /// a group while the first ones shoot at him.
    /// </summary>
    private static bool ComesBefore(Clickable icon, Clickable other)
    {
        int more = Urgency(icon.clickType) - Urgency(other.clickType);
        return more > 0 || (more == 0 && icon.clickType.IsAttack() && Hero is { Node.Place: var here }
            && Vector2.Distance(icon.Node.Place, here) < Vector2.Distance(other.Node.Place, here));
    }

    private static int Urgency(ClickableType action) => action switch
    {
        _ when action.IsBlow() => 6,
        // Only while a lesson asks for a shot does the guard come before the door.
        ClickableType.kActionEnemyShoot => Lessons.IsShotLesson ? 5 : 2,
        ClickableType.kActionEnemyPoisonDart => 2,
        _ when action.IsAttack() => 1,
        // Lifts and ladders give way to what is beside them: whoever has just run past a ladder could still climb it.
        ClickableType.kActionElevator or ClickableType.kActionLadder => 3,
        _ => 4,
    };
}
