namespace Velbrand;

// The icon that offers the climb.
public sealed partial class LadderStop
{
    private const string CloseIcon = "CloseAnim";

    /// <summary>What the action button offers; null takes it back.</summary>
    private static Clickable? Offered
    {
        get => Mission?.singleActionController?.CurrentClickableObject;
        set => Mission?.singleActionController?.CurrentClickableObject = value;
    }

    private bool IsInARView => cameraController?.GetState() == CameraController.CameraState.ARMode;

    /// <summary>Whether the ladder may take the action button from another icon.</summary>
    public bool canShowIcon(ClickableType type) => type is ClickableType.kActionLadder or ClickableType.kActionEnemyStab
        or ClickableType.kActionEnemyShoot or ClickableType.kActionEnemyKnife or ClickableType.kActionEnemyMelee
        or ClickableType.kActionEnemyShoeKnife or ClickableType.kActionEnemyLasso or ClickableType.kActionEnemyPoisonDart
        or ClickableType.kActionEnemyHandActionIcon or ClickableType.kActionCameraShoot or ClickableType.kActionSentryGunShoot
        or ClickableType.kActionBarrelGunShoot or ClickableType.kActionCameraHack or ClickableType.kActionSentryGunHack
        or ClickableType.kActionShootableProp;

    public override void Enabled() => Listen();

    public override void Disabled() => openIcon?.OnClick -= OnEventTriggered;

    public void EnterCombatMode()
    {
        openIcon?.Node.Active = false;
        if (openIcon is not null && Offered == openIcon)
            Offered = null;
    }

    public void ExitCombatMode()
    {
        if (!playerOnCol || openIcon is null)
            return;
        openIcon.Node.Active = true;
        Offered = openIcon;
    }

    public void EnterARMode() => openIcon?.Node.Active = false;

    public void ExitARMode()
    {
        if (playerOnCol && hero is { IsPlayerInCombatMode: false, isInBoxMovingMode: false })
            openIcon?.Node.Active = true;
    }

    private void Listen()
    {
        if (openIcon is null)
            return;
        openIcon.OnClick -= OnEventTriggered;
        openIcon.OnClick += OnEventTriggered;
    }

    /// <summary>The icon of the template only marks the place.</summary>
    private void MakeIcon()
    {
        if (openIcon is not { } mark
            || World.Resources.Load<Blueprint>("Prefabs/DevPrefabs/SelectionIcon_Anim")?.Build(parent: mark.Node.Parent) is not { } made
            || made.Find("AnimObject")?.Get<Clickable>() is not { } icon)
            return;
        made.Name = "newTriggerIcon";
        made.Scale = new Vector3(2);
        made.LocalPosition = mark.Node.LocalPosition;
        made.Active = false;
        mark.OnClick -= OnEventTriggered;
        mark.Node.Active = false;
        icon.clickType = ClickableType.kActionLadder;
        icon.iconSprite?.Get<PictureRenderer>()?.Sprite = World.Resources.Load<Sprite>("Sprites/sp_icons/SP_ladder_up");
        icon.Node.Active = false;
        openIcon = icon;
        Listen();
    }

    private void ShowIcon()
    {
        if (openIcon is not { } icon)
            return;
        icon.Node.Parent?.Active = true;
        icon.Node.Active = true;
        // It may still be closing.
        icon.Node.Get<Animator>()?.Fire("startAnim");
        Offered = icon;
    }
}
