namespace Velbrand;

// Blows from nearby: face to face, at a guard on the floor, or quietly from behind.
internal sealed partial class AttackChoice
{
    private const float StabRange = 16;

    /// <summary>A hero who sneaks up to a guard may kill him quietly, and the world waits for that. Dogs hear the hero.</summary>
    public void DecideFromBehind(bool isHeroVisible)
    {
        if (guard.stabIndex != StabIndex.None || guard.isEnemySpawnedAtLift || guard.isEnemySpawned || guard.playerDetected || !isHeroVisible
            || guard.player is not { IsSneakWalking: true, IsJumping: false, isDashing: false, IsInAirVent: false, isInBoxMovingMode: false } hero
            || hero.playerMovingInLadder || hero.IsInLadder)
            return;
        Vector2 way = Vector2.Abs(hero.Node.Place - guard.Node.Place);
        if (way.X >= guard.propertiesComponent.stealthOffset || way.Y >= 2)
            return;
        if (guard.IsDog)
            guard.MoveToDogJumpState(default);
        else
            OfferStab(StabIndex.FromBehind);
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
        else if (guard.enemyFallDown && guard.falldownCompleted && Icons.Offered != guard.stabButton && guard.isPlayerVisible
            && Vector3.Distance(hero.Node.Position, guard.Node.Position) <= FloorReach)
        {
            OfferStab(StabIndex.OnFloor);
        }
    }

    /// <param name="way">A value of <see cref="StabIndex"/>.</param>
    public void OfferStab(int way)
    {
        if (guard.player is not { IsPlayerHidden: false, IsActive: true, IsInRopeWalk: false, playerPunchedEnemy: false, IsInLadder: false } hero
            || !guard.isPlayerVisible || guard.vantrelJumpingAway || guard.canFallFromBalcony || guard.isEnemyDied || guard.isCollapsed)
            return;
        if (way == StabIndex.OnFloor && (hero.Raft is not null || Vector3.Distance(hero.Node.Position, guard.Node.Position) > StabRange)
            || hero.isClinging && Vector2.Distance(hero.Node.Place, guard.Node.Place) > StabRange)
            return;
        if (way == StabIndex.OnFloor && guard.enemyFallDown && guard.timeManager.IsPaused)
            guard.Freeze();
        // Fists strike him as they do face to face.
        guard.stabIndex = hero.CanShowHandAction(Constants.KNIFE) ? StabIndex.None : way;
        Icons.Offer(Stab(hero));
        hero.DisbaleGameIconsInMeleeAttack();
    }

    public void OfferNearBlow(bool isGuardAbove)
    {
        if (guard.player is not { } hero)
            return;
        guard.stabIndex = StabIndex.None;
        Icons.Offer(Blow(hero, isGuardAbove));
    }

    public void TakeBackStab()
    {
        if (Icons.Offered is { } icon && icon == guard.stabButton)
            guard.stabIndex = StabIndex.None;
        Icons.SetVisibilityStatusForStabButton(false);
    }

    public void TakeBackFromBehind()
    {
        if (guard.stabIndex != StabIndex.FromBehind)
            return;
        guard.stabIndex = StabIndex.None;
        Icons.SetVisibilityStatusForStabButton(false);
        Icons.SetVisibilityStatusForKickActionButton(false);
    }

    /// <summary>At a guard on the floor, or from behind: the knife, or a kick over the edge before him unless the hero has the knife in his hand.</summary>
    private Clickable? Stab(PlayerControl hero)
    {
        if (hero.CanShowHandAction(Constants.KNIFE))
            return Blow(hero, isGuardAbove: false);
        bool isKick = !guard.enemyFallDown && hero.selectedWeapon != Constants.KNIFE && Icons.CheckForBalconyEndForKinfeAttack(true);
        return isKick && guard.kickActionButton is { } kick ? kick : guard.stabButton;
    }

    /// <summary>Fists, knives, or sometimes a kick over the edge.</summary>
    private Clickable? Blow(PlayerControl hero, bool isGuardAbove)
    {
        bool isShoe = hero.weaponType == WeaponType.ShoeKnife;
        Clickable? blade = !isShoe ? guard.knifeButton : hero.CheckForAvailableAmmo(isEnemy: true, Constants.SHOE_KNIFE) ? guard.shoeKnifeButton : null;
        // What shows stays: the die for a kick is thrown once, whatever the hero holds.
        if (Icons.Offered is { } icon && (icon == guard.kickActionButton || icon == guard.handActionButton || icon == blade))
            return icon;
        bool mayKick = World.Current.Random.Next(2, 8) >= 5;
        bool isOnFeet = !isGuardAbove && hero is { isPaused: false, IsPlayerHidden: false };
        if (mayKick && isOnFeet && !hero.isClinging && !guard.enemyFallDown && !isShoe
            && guard.kickActionButton is { } kick && Icons.CheckForBalconyEndForKinfeAttack(false))
            return kick;
        if (hero.CanShowHandAction(Constants.KNIFE))
            return isOnFeet ? guard.handActionButton : null;
        return blade;
    }
}
