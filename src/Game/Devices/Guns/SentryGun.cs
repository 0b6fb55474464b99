/*
 * Fits the shared behaviour of DefenceGun to a gun on the floor: its parts, its timing, and how it
 * notices, aims and turns. Touches go through Meet, where a hacked gun takes on enemies and any
 * other gun looks for the hero through CheckAndTargetPlayer. SetUp must run first, because it
 * finds the circle, the room and the normal range picture that the later steps use. Whether the
 * gun is dead, hacked or shooting is kept in the base class, and the public methods mostly pass
 * calls on to it.
 */
namespace Velbrand;

/// <summary>A gun on the floor of a room. It sees 23 units to both sides, into other rooms only through glass.</summary>
public sealed partial class SentryGun : DefenceGun
{
    private const float Reach = 23, Rest = 0.6f;

    /// <summary>The gun's body. The object itself only has the circle in which it notices people.</summary>
    public BoxCollider GunBoxCollider = null!;
    /// <summary>The turning part, drawn pointing to the left.</summary>
    public Node? sentryGunBase;
    public Node? destoryedBase;
    public Node[] BulletPositions = [];
    /// <summary>The gun's reach on the floor, to the right and to the left.</summary>
    public PictureRenderer?[] rangeSprites = [];
    public Sprite? sentryGunHacked;
    /// <summary>A replay identifies the gun by this number.</summary>
    public long sentryId;
    public BoxCollider? roomSizeCollider;

    /// <summary>
    /// Reused by IsBehindGlass, which can run on repeated touches, so that no new array is needed
    /// for a check. It has room for eight hits on one line.
    /// </summary>
    private readonly Hit[] between = new Hit[8];
    private CircleCollider? circle;
    private Sprite? gunRangeSprite;

    public bool isSentryGunDied => isDead;

    public bool isSentryGunHacked => isHacked;

    protected override string Kind => "SentryGun";

    protected override string Code => Constants.SENTRY_GUN;

    protected override BoxCollider Body => GunBoxCollider;

    protected override Node? Mount => sentryGunBase;

    protected override Node? Muzzle => BulletPositions is [var first, ..] ? first : null;

    protected override Node? Wreck => destoryedBase;

    protected override BoxCollider? Room => roomSizeCollider;

    protected override Vector3 IconPlace => new(0, 2 * GunBoxCollider.Bounds.Size.Y, 0);

    /// <summary>
    /// Four shots at the gun's rate and then 0.6 seconds of rest: a rate of 0.1 would give 0.4 +
    /// 0.6 = 1 second.
    /// </summary>
    protected override float BurstTime => 4 * GameConstants.SENTRY_ROF + Rest;

    protected override HackObjectType HackType => HackObjectType.SentryGun;

    protected override InteractableType Record => InteractableType.kSentryGun;

    protected override Vector3 HackBarPlace => new(Node.Rotation.Y == 180 ? 3.5f : -3.5f, 10, 0);

    /// <summary>
    /// The var pattern matches any value and only gives the bounds a name. The sign floats half the
    /// box's height above its top: a box 4 high with its top at 10 puts it at 12.
    /// </summary>
    protected override Vector3 HackSignPlace => GunBoxCollider.Bounds is var box ? new(box.Centre.X, box.Max.Y + box.Size.Y / 2, Depths.Hero) : default;

    protected override float HuntingReach => Reach;

    protected override string DestroyedSound => "sfx_sentry_destroyed";

    public override void TouchBegan(in Contact contact) => Meet(contact.Other);

    public override void TouchStayed(in Contact contact) => Meet(contact.Other);

    public override void TouchEnded(in Contact contact)
    {
        Collider other = contact.Other;
        // An ended touch may belong to another collider of the gun, so the hero is lost only if
        // his collider no longer touches the circle. Without a circle he counts as gone.
        if (playerDetected && other.Node.Layer.Meets(Layers.Hero | Layers.HeroTouch) && circle?.Touches(other) is not true)
            LoseHero();
    }

    /// <summary>The hero's turn is over.</summary>
    public void UpdateSentryGunTurn() => Fire();

    /// <summary>Each of the gun's bullets costs the hero a quarter of this.</summary>
    public int GetSentryGunDamageValue() => Damage;

    public void SetSentryStateToHacked() => HackOnResume();

    public void SetSentryStateToDestroyed() => DestroyOnResume();

    public void ResetSentryGunAfterGameReviveFromCheckPoint() => Restore();

    public override void OnHackCompleted(HackObjectType type)
    {
        // The end of another kind of hack must not count for this gun or its objective.
        if (type != HackObjectType.SentryGun)
            return;
        base.OnHackCompleted(type);
        Mission?.objectiveController.UpdateObjective(ObjectiveType.HackSentryGun);
    }

    protected override void SetUp(LevelManager mission)
    {
        circle = Node.Get<CircleCollider>();
        circle?.Radius = Reach;
        roomSizeCollider = World.RoomAt(Body.Bounds.Centre);
        // Remembered before a hack can change the picture, so that ShowRange can put it back after
        // a restore. It stays null if there are no range pictures.
        gunRangeSprite = rangeSprites is [{ } first, ..] ? first.Sprite : null;
        mission.enemyController.sentryGunsList.Add(this);
    }

    protected override bool MayBeShot(PlayerControl hero) => Weapons.Of(hero.selectedWeapon) is { IsGun: true };

    protected override void LetHeroShoot(PlayerControl hero) => hero.ShootSentryGun(this);

    protected override void ShowRange(bool isShown, bool isHacked)
    {
        foreach (PictureRenderer? range in rangeSprites)
        {
            range?.On = isShown;
            range?.Sprite = isHacked ? sentryGunHacked : gunRangeSprite;
        }
    }

    protected override void SetReach(bool isOn)
    {
        circle?.On = isOn;
        GunBoxCollider.On = isOn;
    }

    /// <summary>The gun does not hunt through floors.</summary>
    protected override bool CanHunt(EnemyPatrol guard) => !CheckForGround(guard.bounds.Centre);

    protected override Vector2 PointToHit(PlayerControl hero, Vector2 aim)
    {
        const float beforeGlass = 4;
        (Box box, Vector2 middle) = (GunBoxCollider.Bounds, hero.bounds.Centre);
        Vector2 muzzle = box.Centre + new Vector2(0, box.Size.Y / 4);
        // Looks from a quarter of the body's height above its centre towards the hero. If no
        // ground is in the way, the aim stands; at ground that is not glass, the shot ends there.
        if (!World.Physics.Find(Probe.Ray(muzzle, middle - muzzle), Layers.Ground, out Hit hit))
            return aim;
        if (hit.Node.GetAbove<GlassScattering>() is null)
            return hit.Point;
        // Behind glass the search starts again 4 units before the pane, seen from the hero's side,
        // and at muzzle height. With the pane at X 10 and the hero at X 20, it starts at X 6.
        Vector2 near = new(hit.Point.X + (middle.X > hit.Point.X ? -beforeGlass : beforeGlass), muzzle.Y);
        return World.Physics.Find(Probe.Ray(near, middle - near), Layers.Ground, out hit) ? hit.Point : aim;
    }

    /// <summary>First turns the whole gun to the target's side, then the barrel up or down.</summary>
    protected override Tween? Turn(Vector2 target)
    {
        if (sentryGunBase is not { } mount || gun is not { } barrel)
            return null;
        // Built before the mount's turn, which takes it as its next step. It is the one returned
        // because it ends last, so waiting for it covers both turns.
        Tween aim = barrel.TurnLocalTo(new(0, 0, -Aiming.Angle(mount.Place, target)), AimTime);
        // As the part is drawn pointing to the left, 180 degrees makes it face right. A target
        // exactly at the mount's X leaves it at 0.
        mount.TurnTo(new(0, target.X > mount.Place.X ? 180 : 0, 0), AimTime).Then(aim);
        return aim;
    }

    /// <summary>
    /// Only the distance along X counts, not height or walls. A gun at X 50 covers places between
    /// 27 and 73, without the two ends.
    /// </summary>
    protected override bool Covers(Vector2 place) => MathF.Abs(place.X - Node.Place.X) < Reach;

    private void Meet(Collider other)
    {
        // Meet also runs while a touch lasts, so somebody ignored here during a burst or while the
        // glasses are on can still be met at a later touch.
        if (isShooting || isDead || GlassesView.IsOn || Mission is not { } mission)
            return;
        if (isHacked)
        {
            if (other.Node.Layer == Layers.Enemy && !mission.missionCompleted)
                EnemyEnterGunRegion(other.Node.GetAbove<EnemyPatrol>());
        }
        else if (!playerDetected && other.IsHero() && player is { } hero)
            CheckAndTargetPlayer(hero, mission);
    }

    private void CheckAndTargetPlayer(PlayerControl hero, LevelManager mission)
    {
        // The hero's room is taken to be the one the camera follows. A gun without a room never
        // matches and can notice him only through glass.
        if (roomSizeCollider is { } room && room == mission.cameraController?.roomFollow)
        {
            Notice(hero);
            return;
        }
        if (IsBehindGlass(hero))
            Notice(hero, isBehindGlass: true);
    }

    protected override bool IsBehindGlass(PlayerControl hero)
    {
        int count = World.Physics.Find(Probe.Line(new(Node.Place.X, GunBoxCollider.Bounds.Centre.Y), hero.bounds.Centre), Layers.Ground, between);
        for (int i = 0; i < count; i++)
        {
            // One pane on the line is enough, whatever other ground the line crosses.
            if (between[i].Node.GetAbove<GlassScattering>() is not null)
                return true;
        }
        return false;
    }
}
