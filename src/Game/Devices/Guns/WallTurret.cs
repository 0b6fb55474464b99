/*
 * Fits the shared behaviour of DefenceGun to a gun on a wall. The touches come from a
 * WallTurretComponent, which calls PlayerEnterTurretRegion and PlayerExitTurretRegion; these
 * notice or lose the hero, or give an enemy to a hacked turret. SetUp finds that component and
 * calls Serve, which puts the field in place and looks up the room. Room and Covers depend on it
 * afterwards. The side the turret faces is read from its parent's rotation, and the places of the
 * signs and the aim are mirrored to match.
 */
namespace Velbrand;

/// <summary>A gun on a wall, above head height. It covers one side of its room: the field of a <see cref="WallTurretComponent"/>.</summary>
public sealed class WallTurret : DefenceGun
{
    private const float Rest = 0.5f, Reach = 8;

    /// <summary>The turret's body, on its own object.</summary>
    public BoxCollider turretBoxCollider = null!;
    /// <summary>The turning part: at 0 it is level.</summary>
    public Node? turretBase;
    public Node? BulletPosition;
    public Node? HealthBg;
    public PictureRenderer? turretRange;
    public Sprite? hackedprite;
    /// <summary>The wreck.</summary>
    public Node? destoryObject;
    /// <summary>The turret is needed for the lesson about the glasses: it cannot be shot.</summary>
    public bool hackTutorialTurret;
    /// <summary>A replay identifies the turret by this number.</summary>
    public long turretId;

    /// <summary>
    /// Null until SetUp has found it. Without it the turret has no room and covers no place.
    /// </summary>
    private WallTurretComponent? turretComponent;
    private Sprite? rangeSprite;

    public bool isTurretDead => isDead;

    public bool isTurretHacked => isHacked;

    protected override string Kind => "WallTurret";

    protected override string Code => Constants.WALLTURRET_CODE;

    protected override BoxCollider Body => turretBoxCollider;

    protected override Node? Mount => turretBase;

    protected override Node? Muzzle => BulletPosition;

    protected override Node? Wreck => destoryObject;

    protected override BoxCollider? Room => turretComponent?.roomSizeCollider;

    protected override Vector3 IconPlace => new(turretBoxCollider.Bounds.Size.X / 2, 9, 0);

    /// <summary>
    /// Four shots at the turret's rate, then half a second of rest.
    /// </summary>
    protected override float BurstTime => 4 * GameConstants.TURRET_ROF + Rest;

    protected override HackObjectType HackType => HackObjectType.WallTurret;

    protected override InteractableType Record => InteractableType.kWallTurret;

    protected override Vector3 HackBarPlace => new(IsFacingLeft ? 5.5f : -1.5f, 7, 0);

    /// <summary>
    /// Moves 3.5 to the side the turret faces. With a box 4 high and its top at 20, the height is
    /// 20 - 3 + 2 = 19.
    /// </summary>
    protected override Vector3 HackSignPlace => turretBoxCollider.Bounds is var box
        ? new(box.Centre.X + (IsFacingLeft ? -3.5f : 3.5f), box.Max.Y - 3 + box.Size.Y / 2, Node.Position.Z) : default;

    protected override float HuntingReach => Reach;

    protected override string DestroyedSound => "sfx_turret_destroyed";

    protected override bool IsForLesson => hackTutorialTurret;

    /// <summary>
    /// The turn must be exactly 180 degrees; any other, or no parent, counts as facing right.
    /// </summary>
    private bool IsFacingLeft => Node.Parent is { LocalRotation.Y: 180 };

    /// <summary>Somebody is in the turret's field, which is still there when a computer has taken the turret away.</summary>
    public void PlayerEnterTurretRegion(Collider other)
    {
        if (isDead || !Node.IsShown || isShooting || GlassesView.IsOn)
            return;
        if (isHacked)
        {
            // A hacked turret leaves enemies alone once the mission is completed or when there is
            // no mission.
            if (other.Node.Layer == Layers.Enemy && Mission is { missionCompleted: false })
                EnemyEnterGunRegion(other.Node.GetAbove<EnemyPatrol>());
        }
        else if (other.IsHero() && player is { } hero)
            Notice(hero);
    }

    public void PlayerExitTurretRegion(Collider other)
    {
        if (playerDetected && other.IsHero())
            LoseHero();
    }

    /// <summary>The hero's turn is over.</summary>
    public void UpdateWallTurretTurn() => Fire();

    /// <summary>Each of the turret's bullets costs the hero a quarter of this.</summary>
    public int GetTurretDamageValue() => Damage;

    public void SetTurretStateToHacked() => HackOnResume();

    public void SetTurretStateToDestroyed() => DestroyOnResume();

    public void ResetWallTurretAfterGameReviveFromCheckPoint() => Restore();

    protected override void SetUp(LevelManager mission)
    {
        // A range picture that is already set is kept; otherwise it is looked up by name beside
        // the turret.
        turretRange ??= Node.Parent?.Find("WallTurretsRange")?.Get<PictureRenderer>();
        rangeSprite = turretRange?.Sprite;
        // The search starts two levels up and includes hidden objects. It has to come before
        // Serve, which moves the field under the turret's own parent.
        turretComponent = Node.Parent?.Parent?.GetBelow<WallTurretComponent>(hidden: true);
        turretComponent?.Serve(this);
        gunSmokeAnim?.Fire("WallTurretIdle");
        mission.enemyController.wallTurretsList.Add(this);
    }

    /// <summary>
    /// Adds to the base rule a hero who clings, or who is on a ladder and accessible. He must also
    /// be active and not dashing, but these two conditions limit only the added cases.
    /// </summary>
    protected override bool IsTarget(PlayerControl hero) => base.IsTarget(hero)
        || (hero.IsActive && !hero.isDashing && (hero.InClingEffect || (hero.IsInLadder && hero.IsPlayerAccessible)));

    /// <summary>
    /// On the hard level even the turret for the lesson can be shot.
    /// </summary>
    protected override bool MayBeShot(PlayerControl hero) => hero.IsGunEquipped && (GameManager.Instance.hardLevelSelected || !hackTutorialTurret);

    protected override void LetHeroShoot(PlayerControl hero) => hero.ShootWallTurret(this);

    protected override void ShowRange(bool isShown, bool isHacked)
    {
        turretRange?.Node.Active = isShown;
        // SetUp stored the normal picture in rangeSprite, so it can return when the turret is no
        // longer hacked.
        turretRange?.Sprite = isHacked ? hackedprite : rangeSprite;
    }

    protected override void ShowHacked()
    {
        base.ShowHacked();
        HealthBg?.Active = false;
    }

    protected override void OfferHack()
    {
        if (hackTutorialTurret && hackIcon is { } icon)
            ARTutorial.Running?.ShowArrowOnARTutorialTarget(icon.Node.Position);
    }

    protected override void HackBegins(LevelManager mission) => ARTutorial.Running?.HideArrow();

    protected override void TellLesson(LevelManager mission) => ARTutorial.Running?.ARTutorialOnHacked();

    /// <summary>
    /// The line ends at the hero's centre, so ground behind him does not matter. Ground in between,
    /// glass included, becomes the point that is hit.
    /// </summary>
    protected override Vector2 PointToHit(PlayerControl hero, Vector2 aim) =>
        World.Physics.Find(Probe.Line(turretBoxCollider.Bounds.Centre, hero.bounds.Centre), Layers.Ground, out Hit hit) ? hit.Point : aim;

    protected override bool Covers(Vector2 place) => turretComponent?.Covers(place) is true;

    protected override Tween? Turn(Vector2 target)
    {
        if (turretBase is not { } mount)
            return null;
        Vector2 way = target - mount.Place;
        // X is negated when facing left because the parent's half turn mirrors the local angle. A
        // target 10 ahead and 10 below gives Atan2(-10, 10), or -45 degrees, on either side.
        return mount.TurnLocalTo(new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, IsFacingLeft ? -way.X : way.X))), AimTime);
    }
}
