namespace Velbrand;

/// <summary>
/// What the player can choose to do to a guard, decided every frame: a shot from afar, a blow from nearby. The icon over the guard shows it;
/// EnemyPatrol.Taps.cs answers a tap on it.
/// </summary>
internal sealed partial class AttackChoice(EnemyPatrol guard)
{
    private const float ClingReach = 32, ReachUp = 15, FloorReach = 25, SameFloor = 1, BesideHim = 5, BeforeHiding = 6;

    private EnemyAttackBehaviour Icons => guard.enemyBehaviour;

    /// <summary>The gauge of an alarm rules out a blow; that of a search does not.</summary>
    private bool IsOffGuard => guard.modeIndicator is not { Node.Active: true, inSearchProgressMode: false };

    public void Decide()
    {
        if (guard.player is not { } hero || guard.isCollapsed || guard.midAirAttack || guard.vantrelSpawned || guard.deed is Challenging
            || Lessons.HidesChoices)
            return;
        if (guard.isVisible && (hero.IsPlayerHidden || hero.CanShowIcon()))
            OfferInSight(hero);
        else if (hero.InClingEffect && !guard.canSeePlayerFromGlass && !guard.IsDog)
            OfferToClinging(hero);
        else if (!guard.enemyFallDown)
            Icons.DisableStatusForButtons(null);
    }

    /// <summary>After a change of weapons: a knife can still kill a guard who lies on the floor.</summary>
    public void DecideOnFloor()
    {
        if (guard.player is not { } hero)
            return;
        if (hero.weaponType == WeaponType.ShoeKnife)
        {
            guard.stabIndex = StabIndex.None;
            Icons.SetVisibilityStatusForStabButton(false);
        }
        else if (guard.enemyFallDown && guard.falldownCompleted && !Shows(guard.stabButton) && guard.isPlayerVisible
            && Vector3.Distance(hero.Node.Position, guard.Node.Position) <= FloorReach)
        {
            OfferStab(StabIndex.OnFloor);
        }
    }

    private void OfferInSight(PlayerControl hero)
    {
        float distance = MathF.Round(Vector2.Distance(hero.Node.Place, guard.Node.Place));
        bool isBeside = IsBeside(hero), isNear = isBeside && !DrawsRifle(hero);
        if (!guard.isEnemyDied && guard.canSeePlayer && !guard.enemyFallDown)
        {
            bool isExposed = guard.shooting || guard.modeIndicator is { Node.Active: true, inSearchProgressMode: true }
                || hero is { IsPlayerHidden: true, movingInHide: false, weaponType: not WeaponType.ShoeKnife };
            // Nobody strikes a dog: one that stands before a doorway can only be shot, however near it is. So can a calm guard until the hero is
            // right behind him.
            if (!Shows(guard.stabButton) && !hero.IsPlayerHidden && distance <= guard.propertiesComponent.tertiaryScope
                && (!isNear || guard.isPaused || guard.IsDog || !isExposed && Icons.Offered is null))
                OfferShot(hero);
            if (isExposed && !Shows(guard.stabButton) && !guard.canSeePlayerFromGlass && !guard.IsDog && !guard.isPaused)
                OfferBlow(hero, isNear);
        }
        else if (!guard.enemyFallDown)
        {
            Icons.DisableStatusForButtons(null);
        }
        if (hero.weaponType == WeaponType.CufflinkMine && !isBeside && !guard.canSeePlayerFromGlass)
            Icons.DisableStatusForButtons(guard.stabButton);
    }

    /// <summary>The boss blocks the knife and the small guns, and strikes back: against him the hero draws his rifle. Only the blade in his shoe is as good.</summary>
    public bool DrawsRifle(PlayerControl hero) => guard.IsBoss && hero.weaponType != WeaponType.ShoeKnife
        && hero.GetArmoryInSelectedArmories(Constants.AUTOMATIC_RIFFLE) is { ammoCount: > 0 };

    /// <summary>The hero cannot strike from a ladder, and from a pontoon his step would end beside it.</summary>
    private bool IsBeside(PlayerControl hero) =>
        MathF.Round(Vector2.Distance(hero.Node.Place, guard.Node.Place)) <= hero.MeleeAttackRange && !hero.IsInLadder && hero.Raft is null;

    private void OfferShot(PlayerControl hero)
    {
        if (CanShoot(hero))
            Icons.SetVisibilityStatusForShootButton(true);
        else if (IsCrateBetween(hero))
            Icons.DisableStatusForButtons(null);
        else if (hero.weaponType == WeaponType.PoisonDart)
        {
            if (!guard.canSeePlayerFromGlass && !guard.Kind.IsMachine)
                Icons.SetVisibilityStatusForPoisonDartButton(true);
        }
        else if (hero.weaponType is WeaponType.Knife or WeaponType.ShoeKnife or WeaponType.Granade or WeaponType.CufflinkMine)
            Icons.DisableStatusForButtons(null);
        Icons.CheckAndAdjustWeaponIconPosition();
    }

    private void OfferBlow(PlayerControl hero, bool isNear)
    {
        if (!isNear)
        {
            bool canShoot = CanShoot(hero);
            if (canShoot || Shows(guard.shootButton))
                Icons.SetVisibilityStatusForShootButton(canShoot);
            else if (hero.IsPlayerHidden)
                Icons.DisableStatusForButtons(null);
        }
        else if (hero.isPaused)
            OfferFromAir(hero);
        else if (MathF.Abs(hero.Node.Position.Y - guard.Node.Position.Y) > SameFloor || hero.IsZuvekBehindEnemy(guard))
            Icons.DisableStatusForButtons(null);
        else if (IsOffGuard)
            OfferNearBlow(isGuardAbove: false);
    }

    /// <summary>With a floor between them the hero can only shoot.</summary>
    private void OfferFromAir(PlayerControl hero)
    {
        bool isAbove = guard.Node.Position.Y > hero.Node.Position.Y;
        bool isFloorBetween = isAbove && guard.CheckForGroundOrBalconyLayer(guard.Node.Position, hero.Node.Position, Layers.Ground);
        if (isFloorBetween && CanShoot(hero))
        {
            Icons.SetVisibilityStatusForShootButton(true);
            return;
        }
        if (isAbove)
            Icons.SetVisibilityStatusForShootButton(false);
        if (!isFloorBetween && IsOffGuard)
            OfferNearBlow(isGuardAbove: false);
    }

    /// <summary>From a wall the hero reaches a guard who stands at its top, or right beside him.</summary>
    private void OfferToClinging(PlayerControl hero)
    {
        float distance = Vector2.Distance(hero.Node.Place, guard.Node.Place);
        bool isAbove = guard.Node.Position.Y > hero.Node.Position.Y;
        if (!guard.isEnemyDied && !guard.enemyFallDown && IsOffGuard && hero.IsPlayerAccessible
            && distance < (isAbove ? ReachUp : ClingReach) && IsInReachOfClinging(hero, isAbove, BesideHim) && !IsFloorBetweenHeads(hero))
            OfferNearBlow(isGuardAbove: true);
        if (distance > ClingReach)
            Icons.DisableStatusForButtons(null);
        if (!IsInReachOfClinging(hero, isAbove, isAbove ? BeforeHiding : BesideHim))
        {
            Icons.SetVisibilityStatusForKnifeButton(false);
            Icons.SetVisibilityStatusForShoeKnifeButton(false);
        }
        Icons.SetVisibilityStatusForShootButton(false);
    }

    private bool IsFloorBetweenHeads(PlayerControl hero) => guard.World.Physics.Find(
        Probe.Line(new(guard.bounds.Centre.X, guard.bounds.Max.Y), new(hero.bounds.Centre.X, hero.bounds.Max.Y)), Layers.Ground, out _);

    private bool IsInReachOfClinging(PlayerControl hero, bool isAbove, float margin)
    {
        int here = (int)guard.Node.Position.X;
        if (!isAbove)
            return Math.Abs(here - (int)hero.Node.Position.X) <= margin;
        return hero.IsFacingRight ? here <= (int)guard.leftPatrolEndPosition.X + margin : here >= (int)guard.rightPatrolEndPosition.X - margin;
    }

    private bool CanShoot(PlayerControl hero) =>
        hero is { shootLearned: true, IsPlayerHidden: false } && (hero.IsGunEquipped || DrawsRifle(hero)) && !IsCrateBetween(hero);

    /// <summary>A guard notices the hero behind a crate, but no shot gets through it.</summary>
    private bool IsCrateBetween(PlayerControl hero) =>
        guard.World.Physics.Find(Probe.Line(hero.PlayerBoxCollider.Bounds.Centre, guard.boxCollider.Bounds.Centre), Layers.Ground, out Hit hit)
        && hit.Node.Tag == Tags.MovingCrate;

    private bool Shows(Clickable? icon) => icon is not null && Icons.Offered == icon;
}
