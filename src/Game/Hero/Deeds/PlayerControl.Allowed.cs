namespace Velbrand;

// What the hero may do now, and what may be done to him. His deed decides; place, fire, fight and story may forbid it.
public sealed partial class PlayerControl
{
    /// <summary>Slower than any step.</summary>
    private const float Unsteady = 1;

    /// <summary>Nothing moves the hero, and he takes part in play.</summary>
    private bool IsFree => isActive && IsPlayerAccessible && !PausedByNarratveEnemy;

    /// <summary>The hero does not walk in a fight.</summary>
    internal bool IsWalkBlocked => inCombatMode || !IsFree;

    /// <summary>Nothing that the hero began is still under way: his next turn may begin.</summary>
    internal bool HasDone => !PausedByNarratveEnemy && May(Allows.Turn);

    /// <summary>A hero who stands on the floor can be kicked, and thrown over edges.</summary>
    internal bool CanBeKnockedDown => isGrounded && May(Allows.KnockDown);

    /// <summary>The hero has a hand and a foot free to strike.</summary>
    internal bool CanStrike => isActive && May(Allows.Strike);

    internal bool CanShoot => CanShowIcon() && May(Allows.Shoot);

    /// <summary>The stick moves the hero, and things respond to him. While he hangs he can still use the knife that he is offered.</summary>
    public bool CanPlayerMoveUsingJoystick() => !onFire && (May(Allows.Stick) || (deed is Holding
        && OfferedAction is ClickableType.kActionEnemyStab or ClickableType.kActionEnemyKnife or ClickableType.kActionEnemyShoeKnife));

    /// <summary>On the edge of a floor, or caught between one and a wall, the hero's round feet never come quite to rest.</summary>
    private bool IsAtRest => rigidBody.Velocity == Vector2.Zero || (isGrounded && rigidBody.Velocity.Length() < Unsteady);

    /// <summary>The player may aim a leap or a dash.</summary>
    public bool CanDrag =>
        May(Allows.Aim) && IsFree && IsAtRest && !isSentryGunTargeting
        && Mission is { JoyStickController: not { IsVisible: true }, cameraController.currentCameraState: CameraController.CameraState.Gameplay };

    /// <summary>Whether things and guards may show their icons: the hero has his hands free and the player the controls.</summary>
    public bool CanShowIcon() =>
        May(Allows.Offers) && HasControls && isActive && IsPlayerAccessible && !GlassesView.IsOn && !inTrajectoryAnticipation && !onFire;

    /// <summary>
    /// Doors, lifts and whatever else the hero stands at offer themselves: nobody fights him, he wears no glasses, and the world does not wait, unless
    /// only for the view to change back after he has taken them off.
    /// </summary>
    internal bool MayUseThings => !isDead && !inCombatMode
        && Mission is { cameraController: not { WearsGlasses: true }, timeManager.IsPausedByGame: var isWaiting }
        && (!isWaiting || (GlassesView.IsOn && !Ambush.IsOn));

    public bool CanPlayerEnterArMode() =>
        May(Allows.Glasses) && IsFree && isGrounded && canTouchUIObject && !inCombatMode
        && !(IsSneakWalking && OfferedAction == ClickableType.kActionEnemyStab)
        // A camera that does not find the player's controls at the end of its way would stay there.
        && Mission?.cameraController?.IsRoaming() is not true;

    public bool CanPlayerCling() => May(Allows.Catch) && IsPlayerAccessible && !standingOnBox && !onFire;

    public bool CanDogAttackPlayer() => May(Allows.Bite) && !onFire;

    /// <summary>Enemies may aim at the hero: he stands, climbs a ladder, hangs, or floats in the pause, even while he shoots or throws from there.</summary>
    public bool CanPlayerTargeted() => Hold is Deed { Allows: var allowed } && (allowed & Allows.AimAtHim) != 0 || (isGrounded && !ClimbingUp);

    /// <summary>The hero strikes or shoots, or has been struck down.</summary>
    public bool IsPlayerInAttackState() => deed is Blow or Recovering or Shooting or Lying or Reeling || isFallingFromMidAirShoot;

    /// <summary>Grenades can be thrown from the pause in mid-air too; mines only while nobody fights the hero.</summary>
    internal bool MayThrow =>
        May(Allows.Throw) && IsFree && !inStealthAttackPose
        && (weaponType == WeaponType.Granade ? isGrounded || isPaused : weaponType == WeaponType.CufflinkMine && isGrounded && !inCombatMode);

    /// <summary>Only a gun breaks glass from here.</summary>
    private bool MayShootGlass => IsGunEquipped && deed is OnFoot && IsFree && !inCombatMode && !onFire && !GlassesView.IsOn;

    /// <summary>The last lessons of the first chapter leave the player the controls during the dialogue.</summary>
    private static bool HasControls => Teacher is { isHUDActive: true } || Lessons.LeavesControls;

    /// <summary>What the action button would do now.</summary>
    internal static ClickableType? OfferedAction => Mission?.singleActionController?.CurrentClickableObject?.clickType;

    private bool May(Allows what) => (deed.Allows & what) != 0;
}
