namespace Velbrand;

// The icon that lets the hero in and out, and the squares for up and down that open beside it.
public sealed partial class ElevatorStop
{
    private const string Icons = "Sprites/sp_icons/";

    /// <summary>Where one calls a lift: the icon must not hide who stands in the door.</summary>
    private static readonly Vector3 besideDoor = new(4.6f, 4.2f, 0);

    private string Picture => Icons + (!isStaircase ? "SP_elevator" : IsLowest ? "SP_stairs_up" : "SP_stairs_down");

    /// <summary>Whether the lift may be offered beside another icon.</summary>
    public bool canShowIcon(ClickableType type) => SingleActionController.HasRoom(ClickableType.kActionElevator, beside: type);

    public void EnableIcons(bool status) => changeOpenIconState(status);

    public void changeOpenIconState(bool status)
    {
        if (openIcon is not { } icon)
            return;
        icon.interactionEnabled = status;
        if (status)
        {
            icon.Node.Active = true;
            icon.Node.Parent?.Active = true;
            return;
        }
        if (!isStaircase && playerInside)
            Play("LiftCloseAnim");
        else
            Play("SelectIconClose", instead: "LiftOpenAnim");
        icon.Node.Parent?.Active = false;
    }

    /// <summary>The icon has grown: the squares follow while the hero rides.</summary>
    public void OpenIconAnimCompleted() =>
        Play(upIcon is not null && downIcon is not null && elevator is not null && playerInside ? "LiftOpenAnim" : "SelectIconOpened");

    /// <summary>Puts the squares at the depth of the stop.</summary>
    public void SetIconPositions()
    {
        foreach (Clickable? icon in (Clickable?[])[upIcon, downIcon])
            icon?.Node.LocalPosition = icon.Node.LocalPosition with { Z = 0 };
    }

    /// <summary>Shows which way the stairs lead.</summary>
    public void assignElevatorIcons() => openIcon?.iconSprite?.Get<PictureRenderer>()?.Sprite = World.Resources.Load<Sprite>(Picture);

    /// <summary>Has no effect: this build does not count rides.</summary>
    public void UpdateAnalytics(string name, bool status)
    {
    }

    public override void EachFrame()
    {
        if (player is not { } hero)
            return;
        if (!hero.Node.Active)
            playerOnCol = false;
        // Whatever keeps the hero from using the lift hides its icon, until it has ended.
        if (playerOnCol && hero.MayUseThings)
            changeOpenIconState(true);
        else if (!hero.MayUseThings && openIcon is { Node.IsShown: true })
            changeOpenIconState(false);
    }

    /// <summary>The icons in the template only mark the place.</summary>
    private void MakeIcons()
    {
        if (openIcon is not { } mark
            || World.Resources.Load<Template>("Prefabs/DevPrefabs/Lift_SelectionIcon_Anim")?.Build(parent: mark.Node.Parent) is not { } made
            || made.Find("AnimObject")?.Get<Clickable>() is not { } icon)
            return;
        made.Name = "newTriggerIcon";
        made.Scale = new Vector3(2, 2, 4);
        made.LocalPosition = besideDoor;
        made.Active = false;
        made.Parent?.Active = true;
        mark.Node.Active = false;
        icon.clickType = ClickableType.kActionElevator;
        icon.elevatorStopSource = this;
        icon.IsForButton = !LevelEntryStop;
        icon.OnClick += _ => HandleInteraction("open");
        openIcon = icon;
        assignElevatorIcons();
        upIcon = Square("SP_Sqare_bg2 (1)", upIcon, "up");
        downIcon = Square("SP_Sqare_bg2 (2)", downIcon, "down");
        SetIconPositions();

        Clickable? Square(string name, Clickable? old, string action)
        {
            Clickable? square = icon.Node.Find(name)?.Get<Clickable>();
            if (old is null)
            {
                square?.Node.Active = false;
                return null;
            }
            old.Node.Active = false;
            square?.OnClick += _ => HandleInteraction(action);
            square?.IsForButton = false;
            return square;
        }
    }

    private void RefreshIcons() => StartRoutine(RefreshAtEndOfFrame());

    // Other events in this frame may still move the hero in or out.
    private IEnumerator<Wait> RefreshAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        upIcon?.Node.Active = playerInside && !IsHighest;
        downIcon?.Node.Active = playerInside && !IsLowest;
        if (openIcon is not { } icon)
            yield break;
        if (playerInside)
        {
            icon.Node.Active = true;
            if (isStaircase)
                changeOpenIconState(true);
        }
        else if (!isStaircase)
        {
            Play("LiftCloseAnim", instead: "LiftOpenAnim");
            icon.interactionEnabled = true;
        }
    }

    private void Play(string state, string? instead = null)
    {
        if (openIcon?.Node.Get<Animator>() is not { } animator)
            return;
        if (instead is not null)
            animator.Reset(instead);
        animator.Fire(state);
    }
}
