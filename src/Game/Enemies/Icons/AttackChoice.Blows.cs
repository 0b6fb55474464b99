namespace Velbrand;

// Blows from nearby: face to face, at a guard on the floor, or quietly from behind.
internal sealed partial class AttackChoice
{
    private const float StabRange = 16;

    /// <summary>A hero who sneaks up to a guard may kill him quietly. Dogs hear the hero.</summary>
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
            guard.MoveToDogJumpState(0);
        else
            OfferStab(StabIndex.FromBehind);
    }

    /// <summary>A guard who is held up can be taken from behind as well.</summary>
    public void KeepFromBehind()
    {
        if (guard.IsDog)
            return;
        if (guard.stabIndex == StabIndex.FromBehind && (Shows(guard.stabButton) || Shows(guard.kickActionButton)))
        {
            OfferStab(StabIndex.FromBehind);
        }
        else if (guard.player is { IsSneakWalking: true, IsTimeStopped: true } hero && PlayerControl.OfferedAction?.IsBlow() is not true && hero.CanShowIcon())
        {
            // A text or a door hid the icon for a moment, and the world still waits for the blow.
            guard.stabIndex = StabIndex.None;
            DecideFromBehind(guard.isPlayerVisible);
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
        guard.stabIndex = way;
        bool isAtEdge = Icons.CheckForBalconyEndForKinfeAttack(true);
        if (hero.CanShowHandAction(Constants.KNIFE))
            OfferNearBlow(isGuardAbove: false);
        else
            ShowKnife(hero, isAtEdge);
        hero.DisbaleGameIconsInMeleeAttack();
        Icons.CheckAndAdjustWeaponIconPosition();
    }

    /// <summary>Fists, knives, or sometimes a kick over the edge.</summary>
    public void OfferNearBlow(bool isGuardAbove)
    {
        Icons.CheckAndAdjustWeaponIconPosition();
        if (guard.player is not { } hero || Shows(guard.kickActionButton) || Shows(guard.handActionButton)
            || hero.weaponType == WeaponType.ShoeKnife && Shows(guard.shoeKnifeButton)
            || hero.weaponType == WeaponType.Knife && Shows(guard.knifeButton))
            return;
        bool mayKick = World.Current.Random.Next(2, 8) >= 5;
        guard.stabIndex = StabIndex.None;
        bool isAtEdge = Icons.CheckForBalconyEndForKinfeAttack(false);
        if (isAtEdge && mayKick && guard.kickActionButton is not null && !guard.enemyFallDown && !isGuardAbove
            && hero is { isPaused: false, IsPlayerHidden: false, isClinging: false } && hero.weaponType != WeaponType.ShoeKnife)
        {
            hero.AwaitBlow(guard);
            Icons.SetVisibilityStatusForKickActionButton(true);
        }
        else if (hero.CanShowHandAction(Constants.KNIFE))
        {
            if (hero.isPaused || isGuardAbove || hero.IsPlayerHidden)
                return;
            guard.EnableOrDisableHandActionButton(true);
            if (hero.IsSneakWalking)
                hero.AwaitBlow(guard);
        }
        else if (!guard.isPaused && hero.weaponType == WeaponType.ShoeKnife)
            guard.EnableOrDisableShoeKnifeButton(true);
        else if (!guard.isPaused)
            guard.EnableOrDisableKnifeButton(true);
    }

    public void TakeBackStab()
    {
        if (Shows(guard.stabButton))
            guard.stabIndex = StabIndex.None;
        Icons.SetVisibilityStatusForStabButton(false);
    }

    public void TakeBackFromBehind()
    {
        if (guard.stabIndex != StabIndex.FromBehind)
            return;
        guard.stabIndex = StabIndex.None;
        TakeBackStab();
        Icons.SetVisibilityStatusForKickActionButton(false);
    }

    private void ShowKnife(PlayerControl hero, bool isAtEdge)
    {
        guard.stabButton?.UpdateActivatedSprite(false);
        // A mine may have ended the fight while the guard fell: then the hero may walk on.
        if (hero.inCombatMode || guard.stabIndex == StabIndex.FromBehind)
            hero.AwaitBlow(guard);
        if (guard.stabIndex == StabIndex.FromBehind && !Shows(guard.stabButton) && !hero.isShooting)
        {
            LevelManager.Instance?.cameraController?.stealthAttackEnemy = guard;
            hero.TriggerStealthAttackPose(guard.IsFacingRight);
        }
        if (isAtEdge && guard.kickActionButton is not null && !guard.enemyFallDown && hero.selectedWeapon != Constants.KNIFE)
        {
            if (!Shows(guard.kickActionButton))
                Icons.SetVisibilityStatusForKickActionButton(true);
        }
        else if (!Shows(guard.stabButton))
            Icons.SetVisibilityStatusForStabButton(true);
        guard.modeIndicator?.HideProgressBar(true);
    }
}
