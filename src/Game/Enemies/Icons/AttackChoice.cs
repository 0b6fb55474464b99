namespace Velbrand;

/// <summary>
/// What the player can choose to do to a guard, decided every frame: a blow from nearby, a shot from afar, or nothing. The icon over the guard shows
/// it (EnemyAttackBehaviour.Icons.cs); EnemyPatrol.Taps.cs answers a tap on it.
/// </summary>
internal sealed partial class AttackChoice(EnemyPatrol guard)
{
    private const float ClingReach = 32, ReachUp = 15, FloorReach = 25, SameFloor = 1, BesideHim = 5;

    private EnemyAttackBehaviour Icons => guard.enemyBehaviour;

    /// <summary>A guard on the floor is none of this: whether he can be stabbed is decided once, when he leans on his hands.</summary>
    public void Decide()
    {
        if (guard.player is not { } hero || guard.isCollapsed || guard.midAirAttack || guard.vantrelSpawned || guard.deed is Challenging
            || guard.enemyFallDown || Lessons.HidesChoices)
            return;
        Clickable? icon = Choose(hero);
        // A quiet blow stays one until it is over, even when a big guard answers it.
        if (icon != Icons.Offered && !guard.meleeAttackMode && !hero.Ambush.IsFor(guard))
            guard.stabIndex = StabIndex.None;
        Icons.Offer(icon);
        Icons.CheckAndAdjustWeaponIconPosition();
    }

    /// <summary>The rule of the game, for a guard on his feet.</summary>
    private Clickable? Choose(PlayerControl hero)
    {
        if (guard.isEnemyDied)
            return null;
        if (!guard.isVisible || !(hero.IsPlayerHidden || hero.CanShowIcon()))
            return IsInReachFromWall(hero) ? Blow(hero, isGuardAbove: true) : null;
        if (!guard.canSeePlayer)
            return null;
        if (hero.Ambush.IsFor(guard))
            return Stab(hero);
        bool isBusy = IsBusy(hero);
        // During a shot no blow is offered: the world would wait for it.
        if (isBusy && IsBeside(hero) && CanBeStruck && !DrawsRifle(hero))
            return IsFloorBetween(hero) ? Shot(hero) : IsInReach(hero) && !hero.isShooting ? Blow(hero, isGuardAbove: false) : null;
        return isBusy || DistanceTo(hero) <= guard.propertiesComponent.tertiaryScope ? Shot(hero) : null;
    }

    /// <summary>Nobody strikes a dog, the boss while he hangs in the air, or through a pane.</summary>
    private bool CanBeStruck => !guard.IsDog && !guard.isPaused && !guard.canSeePlayerFromGlass;

    /// <summary>
    /// The guard shoots or searches, or the hero hides beside him. Any other sees a blow coming: he can only be shot, until the hero is right behind him.
    /// </summary>
    private bool IsBusy(PlayerControl hero) => guard.shooting || guard.modeIndicator is { Node.Active: true, inSearchProgressMode: true }
        || hero is { IsPlayerHidden: true, movingInHide: false, weaponType: not WeaponType.ShoeKnife };

    /// <summary>The gauge of an alarm rules out a blow; that of a search does not.</summary>
    private bool IsOffGuard => guard.modeIndicator is not { Node.Active: true, inSearchProgressMode: false };

    /// <summary>The boss blocks the knife and the small guns, and strikes back: against him the hero draws his rifle. Only the blade in his shoe is as good.</summary>
    public bool DrawsRifle(PlayerControl hero) => guard.IsBoss && hero.weaponType != WeaponType.ShoeKnife
        && hero.GetArmoryInSelectedArmories(Constants.AUTOMATIC_RIFFLE) is { ammoCount: > 0 };

    /// <summary>The hero cannot strike from a ladder, and from a pontoon his step would end beside it.</summary>
    private bool IsBeside(PlayerControl hero) => DistanceTo(hero) <= hero.MeleeAttackRange && !hero.IsInLadder && hero.Raft is null;

    private float DistanceTo(PlayerControl hero) => MathF.Round(Vector2.Distance(hero.Node.Place, guard.Node.Place));

    /// <summary>Out of a leap the hero strikes in any direction.</summary>
    private bool IsInReach(PlayerControl hero) => IsOffGuard
        && (hero.isPaused || (MathF.Abs(hero.Node.Position.Y - guard.Node.Position.Y) <= SameFloor && !hero.IsZuvekBehindEnemy(guard)));

    private bool IsFloorBetween(PlayerControl hero) => hero.isPaused && guard.Node.Position.Y > hero.Node.Position.Y
        && guard.CheckForGroundOrBalconyLayer(guard.Node.Position, hero.Node.Position, Layers.Ground);

    /// <summary>From a wall the hero reaches a guard who stands at its top, or right beside him.</summary>
    private bool IsInReachFromWall(PlayerControl hero)
    {
        if (!hero.InClingEffect || !hero.IsPlayerAccessible || !CanBeStruck || !IsOffGuard)
            return false;
        bool isAbove = guard.Node.Position.Y > hero.Node.Position.Y;
        int here = (int)guard.Node.Position.X;
        bool isAtWall = !isAbove ? Math.Abs(here - (int)hero.Node.Position.X) <= BesideHim
            : hero.IsFacingRight ? here <= (int)guard.leftPatrolEndPosition.X + BesideHim : here >= (int)guard.rightPatrolEndPosition.X - BesideHim;
        return isAtWall && Vector2.Distance(hero.Node.Place, guard.Node.Place) < (isAbove ? ReachUp : ClingReach) && !guard.World.Physics.Find(
            Probe.Line(new(guard.bounds.Centre.X, guard.bounds.Max.Y), new(hero.bounds.Centre.X, hero.bounds.Max.Y)), Layers.Ground, out _);
    }

    /// <summary>A guard notices the hero behind a crate, but no shot gets through it.</summary>
    private Clickable? Shot(PlayerControl hero)
    {
        if (hero.IsPlayerHidden || IsCrateBetween(hero))
            return null;
        if (hero.shootLearned && (hero.IsGunEquipped || DrawsRifle(hero)))
            return guard.shootButton;
        return hero.weaponType == WeaponType.PoisonDart && !guard.canSeePlayerFromGlass && !guard.Kind.IsMachine ? guard.poisonDartButton : null;
    }

    private bool IsCrateBetween(PlayerControl hero) =>
        guard.World.Physics.Find(Probe.Line(hero.PlayerBoxCollider.Bounds.Centre, guard.boxCollider.Bounds.Centre), Layers.Ground, out Hit hit)
        && hit.Node.Tag == Tags.MovingCrate;
}
