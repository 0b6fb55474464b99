namespace Velbrand;

/// <summary>
/// The one button that does what the hero can do where he stands. Things write their icon into it while he is near; the latest one is offered,
/// and when it is taken back, the nearest guard or the oldest of the others returns. A distant enemy can be tapped, so he does not replace the
/// door at which the hero stands, nor a guard who is nearer. Only while a lesson asks for a shot does the guard come before the door.
/// </summary>
public sealed class SingleActionController : Component
{
    /// <summary>Seconds in which nobody can have seen that the button offers something else than a blow.</summary>
    private const float TooSoonToMean = 0.25f;

    /// <summary>The button's picture when there is nothing to do.</summary>
    public Sprite? defaultBg;
    /// <summary>A press on the button is being carried out.</summary>
    public bool isFromAllAction;

    private readonly List<Clickable> clickablesList = [];
    private Clickable? currClickableObject;
    private double lastBlowOffered = double.NegativeInfinity;

    /// <summary>The icon that the button offers; null removes the present one.</summary>
    public Clickable? CurrentClickableObject
    {
        get => currClickableObject;
        set
        {
            if (value is null)
                TakeBack();
            else
            {
                value.Node.Parent?.Active = true;
                if (value.clickType.IsDoneFromAfar() ? IsAtHand(currClickableObject) || IsNearerGuard(currClickableObject, value)
                    : IsForQuietTimes(value.clickType) && IsLessonsTarget(currClickableObject))
                {
                    Keep(value);
                    return;
                }
                if (currClickableObject is { } last && last != value)
                    Keep(last);
                Offer(value);
            }
        }
    }

    private static MainDriver? Driver => LevelManager.Instance?.mainDriver;

    public override void FirstFrame() => CurrentClickableObject = null;

    /// <summary>A fight hides icons for quiet times, and a retry those of things that did not exist yet.</summary>
    public override void EachFrame()
    {
        if ((currClickableObject is not null || clickablesList.Count > 0) && currClickableObject is not { Gone: false, Node.IsShown: true })
            TakeBack();
        if (currClickableObject is { } icon && icon.clickType.IsAttack() && !icon.clickType.IsDoneFromAfar())
            lastBlowOffered = World.Time.SeenNow;
    }

    /// <summary>The button was pressed.</summary>
    public void performAction()
    {
        if (currClickableObject is not { } icon || LevelManager.Instance is not { playerController: { canTouchUIObject: true } hero } mission)
            return;
        // Whoever meant a guard who has just got away must not come out of his hiding place instead.
        if (!icon.clickType.IsAttack() && World.Time.SeenNow - lastBlowOffered < TooSoonToMean)
            return;
        bool isAllowed = GlassesView.IsOn
            ? icon.clickType is ClickableType.kActionCameraHack or ClickableType.kActionSentryGunHack
            : !hero.IsPlayerInCombatMode || !IsForQuietTimes(icon.clickType);
        if (!isAllowed)
            return;
        isFromAllAction = true;
        icon.PerformClickAction();
        isFromAllAction = false;
    }

    /// <summary>Removes an icon, whether it is on offer or waits behind another.</summary>
    public void Withdraw(Clickable? icon)
    {
        if (icon is null)
            return;
        clickablesList.Remove(icon);
        if (ReferenceEquals(icon, currClickableObject))
            TakeBack();
    }

    private static bool IsForQuietTimes(ClickableType action) => action is ClickableType.kActionDoor or ClickableType.kActionStairCase
        or ClickableType.kActionElevator or ClickableType.kActionLadder or ClickableType.kActionHider or ClickableType.kActionHackSystem
        or ClickableType.kActionMovingBox;

    /// <summary>While nobody fights the hero: the thing at which he stands, or the guard before him for whose blow the world waits.</summary>
    private static bool IsAtHand(Clickable? icon)
    {
        PlayerControl? hero = LevelManager.Instance?.playerController;
        return icon is { Gone: false, Node.IsShown: true, clickType: var type } && hero is not { IsPlayerInCombatMode: true }
            && (type.IsAttack() ? hero is { IsTimeStopped: true } && !type.IsDoneFromAfar() : !Lessons.IsShotLesson);
    }

    private static bool IsLessonsTarget(Clickable? icon) =>
        icon is { Gone: false, Node.IsShown: true, clickType: ClickableType.kActionEnemyShoot } && Lessons.IsShotLesson;

    /// <summary>Whoever only presses the button would shoot at the last guard of a group while the first ones shoot at him.</summary>
    private static bool IsNearerGuard(Clickable? offered, Clickable other) =>
        offered is { Gone: false, Node.IsShown: true, clickType: ClickableType.kActionEnemyShoot }
        && other.clickType is ClickableType.kActionEnemyShoot && LevelManager.Instance?.playerController is { } hero
        && Vector2.Distance(offered.Node.Place, hero.Node.Place) < Vector2.Distance(other.Node.Place, hero.Node.Place);

    private void Keep(Clickable icon)
    {
        if (!clickablesList.Contains(icon))
            clickablesList.Add(icon);
    }

    private void TakeBack()
    {
        if (currClickableObject is { } last)
            clickablesList.Remove(last);
        while (clickablesList.Count > 0 && clickablesList[0] is not { Gone: false, Node.IsShown: true })
            clickablesList.RemoveAt(0);
        if (clickablesList.Count > 0)
        {
            Clickable next = clickablesList[0];
            foreach (Clickable icon in clickablesList)
                if (IsNearerGuard(icon, next))
                    next = icon;
            Offer(next);
            return;
        }
        currClickableObject = null;
        Show(defaultBg, false);
    }

    private void Offer(Clickable icon)
    {
        currClickableObject = icon;
        Show(icon.iconSprite?.Get<PictureRenderer>()?.Sprite, true);
        // An icon that is mirrored in the world is mirrored on the button.
        if (Driver?.allInOneButtonSprite.Node is { } picture)
            picture.Scale = picture.Scale with { X = MathF.CopySign(picture.Scale.X, Node.Scale.X * icon.Node.WorldScale.X) };
    }

    private static void Show(Sprite? picture, bool isUsable)
    {
        if (Driver is not { } driver)
            return;
        driver.allInOneButton.Interactable = isUsable;
        driver.allInOneButtonSprite.Sprite = picture;
        driver.allInOneButtonSprite.Node.Active = picture is not null;
    }
}
