namespace Velbrand;

// The icon over a guard: the one thing that the hero can do to him now.
public sealed partial class EnemyAttackBehaviour
{
    private const float AboveGauge = 5;

    /// <summary>Where the icons float above the guard's awareness gauge.</summary>
    private Vector3 topIconPosition;

    /// <summary>What the hero is offered against the guard.</summary>
    internal Clickable? Offered { get; private set; }

    public override void FirstFrame()
    {
        player = Mission?.playerController;
        CreateButtons();
    }

    /// <summary>Puts a live icon in each place that the guard's template marks.</summary>
    public void CreateButtons()
    {
        EnemyPatrol guard = enemyPatrol;
        Replace(ref guard.Signs.stabButton, ClickableType.kActionEnemyStab, "SP_meele", guard.OnStabButtonAction);
        Replace(ref guard.Signs.shootButton, ClickableType.kActionEnemyShoot, "SP_gun", guard.OnShootButtonAction);
        Replace(ref guard.Signs.knifeButton, ClickableType.kActionEnemyKnife, "SP_knife", guard.OnClickedKnifeButton);
        Replace(ref guard.Signs.shoeKnifeButton, ClickableType.kActionEnemyShoeKnife, "SP_shoe", guard.OnClickedShoeKnifeButton);
        Replace(ref guard.Signs.poisonDartButton, ClickableType.kActionEnemyPoisonDart, "SP_PoisonDart", guard.OnClickedPoisonDart);
        Replace(ref guard.Signs.handActionButton, ClickableType.kActionEnemyHandActionIcon, "SP_Fist", guard.OnClickedHandActionButton);
        Replace(ref guard.Signs.kickActionButton, ClickableType.kActionEnemyKnife, "SP_Kick", guard.OnClickedKickActionButton);
        FindIconPosition(guard.shootButton?.Node.Parent);
    }

    public Clickable CreateWeaponButton(Clickable templateIcon, ClickableType type, string spriteName) => ActionIcons.Create(templateIcon, type, spriteName);

    /// <summary>Shows the icon in place of the last one, or takes it back.</summary>
    public void CheckAndSetButtonStatus(Clickable icon, bool show)
    {
        if (show)
            Offer(icon);
        else if (Offered == icon)
            Offer(null);
    }

    /// <summary>Above the guard's gauge while that shows.</summary>
    public void SetWeaponIconPosition(Clickable icon) =>
        icon.Node.Parent!.LocalPosition = enemyPatrol.modeIndicator is { Node.Active: true } ? topIconPosition : weaponIconPosition;

    /// <summary>Moves the icons to the side of where the guard's template has them.</summary>
    internal void MoveIcons(float x)
    {
        (weaponIconPosition.X, topIconPosition.X) = (x, x);
        CheckAndAdjustWeaponIconPosition();
    }

    public void CheckAndAdjustWeaponIconPosition()
    {
        if (Offered is { } icon)
            SetWeaponIconPosition(icon);
    }

    /// <param name="except">This icon stays as it is.</param>
    public void DisableStatusForButtons(Clickable? except)
    {
        if (Offered != except)
            Offer(null);
    }

    public void SetVisibilityStatusForStabButton(bool status) => SetVisibility(enemyPatrol.stabButton, status);

    public void SetVisibilityStatusForKickActionButton(bool status) => SetVisibility(enemyPatrol.kickActionButton, status);

    public void SetVisibilityStatusForShootButton(bool status) => SetVisibility(enemyPatrol.shootButton, status);

    public void SetVisibilityStatusForPoisonDartButton(bool status) => SetVisibility(enemyPatrol.poisonDartButton, status);

    public void SetVisibilityStatusForHandActionButton(bool status) => SetVisibility(enemyPatrol.handActionButton, status);

    public void SetVisibilityStatusForKnifeButton(bool status) => SetVisibility(enemyPatrol.knifeButton, status);

    public void SetVisibilityStatusForShoeKnifeButton(bool status) => SetVisibility(enemyPatrol.shoeKnifeButton, status);

    private void SetVisibility(Clickable? icon, bool status)
    {
        if (icon is not null)
            CheckAndSetButtonStatus(icon, status);
    }

    internal void Offer(Clickable? icon)
    {
        if (Offered == icon)
            return;
        Offered?.Show(false);
        Offered = icon;
        if (icon is null)
            return;
        icon.Node.Parent!.Active = icon.Node.Active = true;
        SetWeaponIconPosition(icon);
        if (player is { } hero)
            Await(icon, hero);
    }

    /// <summary>The world waits for most blows, and behind a guard the hero gets ready for his.</summary>
    private void Await(Clickable icon, PlayerControl hero)
    {
        EnemyPatrol guard = enemyPatrol;
        bool isKick = icon == guard.kickActionButton, isStab = icon == guard.stabButton, isQuiet = guard.stabIndex == StabIndex.FromBehind;
        if (isKick)
            PointFoot(icon, hero);
        // A mine may have ended the fight while the guard fell: then the hero may walk on.
        if (isKick || (isStab && (hero.inCombatMode || isQuiet)) || (icon == guard.handActionButton && hero.IsSneakWalking))
            hero.AwaitBlow(guard);
        if (!isKick && !isStab)
            return;
        if (isQuiet && !hero.isShooting)
        {
            LevelManager.Instance?.cameraController?.stealthAttackEnemy = guard;
            hero.TriggerStealthAttackPose(guard.IsFacingRight);
        }
        hero.UpdateStealthPoseForSelectedWeapon(isStab);
        if (isStab || isQuiet)
            guard.modeIndicator?.HideProgressBar(true);
    }

    /// <summary>The foot on the icon points the way the hero will kick.</summary>
    private void PointFoot(Clickable icon, PlayerControl hero)
    {
        float side = hero.Node.Position.X < Node.Position.X ? 1 : -1;
        icon.Node.Parent!.Scale = new(side * enemyPatrol.Side, 1, 1);
    }

    /// <summary>All icons are where the gun icon is.</summary>
    private void FindIconPosition(Node? gun)
    {
        weaponIconPosition = gun?.LocalPosition ?? Vector3.Zero;
        topIconPosition = weaponIconPosition + new Vector3(0, AboveGauge, 0);
    }

    private void Replace(ref Clickable? icon, ClickableType type, string spriteName, Action<Node> tapped)
    {
        if (icon is null)
            return;
        icon = CreateWeaponButton(icon, type, spriteName);
        icon.OnClick += tapped;
    }
}
