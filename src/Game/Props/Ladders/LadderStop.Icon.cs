namespace Velbrand;

// The icon that offers the climb.
public sealed partial class LadderStop
{
    /// <summary>Whether the ladder may be offered beside another icon.</summary>
    public bool canShowIcon(ClickableType type) => SingleActionController.HasRoom(ClickableType.kActionLadder, beside: type);

    public override void Enabled() => Listen();

    /// <summary>A hero on a ladder that disappears has left it, though no contact reports that.</summary>
    public override void Disabled()
    {
        playerOnCol = isPassed = false;
        openIcon?.OnClick -= OnEventTriggered;
    }

    /// <summary>Whatever keeps the hero from climbing hides the icon, until it has ended.</summary>
    public override void EachFrame()
    {
        if (isPassed)
            WaitForWhoeverPassed();
        if (openIcon is not { } icon)
            return;
        bool isOffered = playerOnCol && !IsRopeStart && hero is { MayUseThings: true, isInBoxMovingMode: false };
        if (isOffered && !icon.Node.IsShown)
            ShowIcon(icon);
        else if (!isOffered && playerOnCol)
            icon.Node.Active = false;
    }

    // The icon follows from where the hero is and what he does, so there is nothing to do at these moments.

    public void EnterCombatMode()
    {
    }

    public void ExitCombatMode()
    {
    }

    public void EnterARMode()
    {
    }

    public void ExitARMode()
    {
    }

    private void Listen()
    {
        if (openIcon is null)
            return;
        openIcon.OnClick -= OnEventTriggered;
        openIcon.OnClick += OnEventTriggered;
    }

    /// <summary>The icon in the template only marks the place.</summary>
    private void MakeIcon()
    {
        if (openIcon is not { } mark
            || World.Resources.Load<Template>("Prefabs/DevPrefabs/SelectionIcon_Anim")?.Build(parent: mark.Node.Parent) is not { } made
            || made.Find("AnimObject")?.Get<Clickable>() is not { } icon)
            return;
        made.Name = "newTriggerIcon";
        made.Scale = new Vector3(2);
        made.LocalPosition = mark.Node.LocalPosition;
        made.Active = false;
        mark.OnClick -= OnEventTriggered;
        mark.Node.Active = false;
        icon.clickType = ClickableType.kActionLadder;
        icon.Node.Active = false;
        openIcon = icon;
        Listen();
    }

    private void ShowIcon(Clickable icon)
    {
        icon.Node.Parent?.Active = true;
        icon.Node.Active = true;
        string picture = IsTop ? "Sprites/sp_icons/SP_ladder_down" : "Sprites/sp_icons/SP_ladder_up";
        icon.iconSprite?.Get<PictureRenderer>()?.Sprite = World.Resources.Load<Sprite>(picture);
        icon.Node.Get<Animator>()?.Fire("startAnim");
    }
}
