namespace Velbrand;

// Where a shot goes, and how the arm points there.
public sealed partial class EnemyPatrol
{
    /// <summary>A smaller difference in height is a level shot.</summary>
    internal const float LevelShot = 2;

    private const float LineDelay = 0.15f, TooNearForLine = 5;
    private const float BehindGlass = 4, BehindCrate = 9, CrateView = 8;

    /// <summary>The top of the guard's body. All aiming starts there.</summary>
    internal Vector2 GunOrigin => new(bounds.Centre.X, bounds.Centre.Y + boxCollider.Size.Y / 2);

    private GunArm Arm => field ??= new(this);

    public bool handsAnimating => Arm.IsMoving;

    public float shootAngle => Arm.Angle;

    public void CalculatePlayerShootPosition()
    {
        if (player is not { } hero)
            return;
        Vector3 place = hero.Node.Position;
        bool isBite = IsDog || (Kind.HasRobotArm && CanSeePlayerInPrimaryScope());
        playerShootPosition = hero.InClingEffect && !isBite
            ? place with { Y = place.Y + hero.bounds.Size.Y }
            : new(hero.bounds.Centre.X, place.Y + (enemyBehaviour.IsEnemyOslanType() && !isBite ? 4 : World.Random.Next(2, 4)), place.Z);

        if (astray is not null || (propertiesComponent.shootMissPrecision > 0 && World.Random.NextSingle() <= propertiesComponent.shootMissPrecision))
        {
            astray ??= 0;
            CalculateRandomPosition();
        }
        else
        {
            SetMissTargetProperties(false);
        }
        if (IsBoss)
        {
            bounds = boxCollider.Bounds;
            playerShootPosition = new(hero.PlayerBoxCollider.Bounds.Centre, place.Z);
        }
        StopAimAtWall();
    }

    /// <summary>A miss: over the hero's head, or in front of his feet.</summary>
    public void CalculateRandomPosition()
    {
        if (player is not { } hero)
            return;
        Box body = hero.bounds;
        bool isOver = hero.IsGrounded || World.Random.Next(1, 7) > 4 || enemyBehaviour.IsEnemyOslanType();
        float height = !isOver ? body.Min.Y
            : body.Max.Y + (Kind.FiresRockets ? 2 : World.Random.Next(0, 2));
        playerShootPosition = new(body.Centre.X + World.Random.Next(-2, 1), height, hero.Node.Position.Z);
    }

    /// <summary>A kick with the shoe knife spoils the guard's aim for a while.</summary>
    public void SetMissTargetProperties(bool status)
    {
        propertiesComponent.shootMissPrecision = status ? (player?.GetMissChance() ?? 0) / 100f : 0;
        propertiesComponent.missDuration = status ? player?.GetMissDuration() ?? 0 : 0;
        astray = status && astray is not null ? 0 : null;
    }

    /// <summary>The muzzle for the height at which the guard aims.</summary>
    public Vector3 GetGunPoint()
    {
        if (GunPointObjects.Length == 0)
            return new(GunOrigin, Node.Position.Z);
        if (GunPointObjects.Length < 3)
            return GunPointObjects[0].Position;
        float above = playerShootPosition.Y - GunOrigin.Y;
        return GunPointObjects[MathF.Abs(above) <= LevelShot ? 1 : above < 0 ? 0 : 2].Position;
    }

    /// <summary>The shot ends where it first meets a wall or floor; behind the hero, if nothing is between them.</summary>
    private void StopAimAtWall()
    {
        Vector2 origin = GunOrigin, target = new(playerShootPosition.X, playerShootPosition.Y);
        if (FindWall(origin, target) is not { } hit)
            return;
        // The pistol is not on the line from the boss's eyes to the wall behind the hero: aimed at that wall, it would point past him.
        if (IsBoss && Vector2.Distance(origin, hit.Point) > Vector2.Distance(origin, target))
            return;
        // What the guard can see through does not stop his aim either.
        float skip = canSeePlayerFromGlass && hit.Node.GetAbove<GlassScattering>() is { glassBroken: false } ? BehindGlass
            : hit.Node.Tag == Tags.MovingCrate && MathF.Abs(target.Y - origin.Y) < CrateView ? BehindCrate
            : 0;
        if (skip > 0)
        {
            if (FindWall(new(hit.Point.X + Side * skip, origin.Y), target) is not { } behind)
                return;
            hit = behind;
        }
        playerShootPosition = playerShootPosition with { X = hit.Point.X, Y = hit.Point.Y };
    }

    private static Hit? FindWall(Vector2 from, Vector2 target) =>
        from != target && World.Current.Physics.Find(Probe.Ray(from, target - from), Layers.Ground, out Hit hit) ? hit : null;

    internal void RaiseArm(PlayerControl hero)
    {
        Vector2 way = new Vector2(playerShootPosition.X, playerShootPosition.Y) - GunOrigin;
        animator.Set("ShootState", MathF.Abs(way.Y) <= LevelShot ? 0 : MathF.Sign(way.Y));
        Arm.Raise(way, () =>
        {
            // The body follows the arm.
            AimPose();
            if (IsFarEnoughForLine(hero))
                Later(LineDelay, CreateTargetTrajectoryPath);
        });
    }

    private void AimPose() => animator.Aim = Aiming.Angle(GunOrigin, new(playerShootPosition.X, playerShootPosition.Y));

    private bool IsFarEnoughForLine(PlayerControl hero)
    {
        Vector2 way = Vector2.Abs(hero.Node.Place - Node.Place);
        return way.X > TooNearForLine || way.Y > TooNearForLine;
    }
}
