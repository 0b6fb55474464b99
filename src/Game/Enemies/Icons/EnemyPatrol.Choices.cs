namespace Velbrand;

// Which icon the hero is offered over this guard, decided every frame: a shot from afar, a blow from nearby.
public sealed partial class EnemyPatrol
{
    private const float ClingReach = 32, ReachUp = 15, FloorReach = 25, SameFloor = 1, BesideHim = 5, BeforeHiding = 6;

    /// <summary>The gauge of an alarm rules out a blow; that of a search does not.</summary>
    private bool IsOffGuard => modeIndicator is not { Node.Active: true, inSearchProgressMode: false };

    public void CheckAndEnablePlayerSelectedWeapon()
    {
        if (player is not { } hero || isCollapsed || midAirAttack || vantrelSpawned || deed is Challenging || Lessons.HidesChoices)
            return;
        if (isVisible && (hero.IsPlayerHidden || hero.CanShowIcon()))
            OfferInSight(hero);
        else if (hero.InClingEffect && !canSeePlayerFromGlass && !IsDog)
            OfferToClinging(hero);
        else if (!enemyFallDown)
            enemyBehaviour.DisableStatusForButtons(null);
    }

    /// <summary>After a change of weapons: a knife can still kill a guard who lies on the floor.</summary>
    public void CheckAndEnableStabButtonWhenEnemyFalldownOnGround()
    {
        if (player is not { } hero)
            return;
        if (hero.weaponType == WeaponType.ShoeKnife)
        {
            stabIndex = StabIndex.None;
            enemyBehaviour.SetVisibilityStatusForStabButton(false);
        }
        else if (enemyFallDown && falldownCompleted && !IsOffered(stabButton) && isPlayerVisible
            && Vector3.Distance(hero.Node.Position, Node.Position) <= FloorReach)
        {
            EnableStabButton(StabIndex.OnFloor);
        }
    }

    public void EnableOrDisableKnifeButton(bool status)
    {
        enemyBehaviour.DisableStatusForButtons(knifeButton);
        enemyBehaviour.SetVisibilityStatusForKnifeButton(status);
    }

    public void EnableOrDisableShoeKnifeButton(bool status)
    {
        enemyBehaviour.DisableStatusForButtons(shoeKnifeButton);
        enemyBehaviour.SetVisibilityStatusForShoeKnifeButton(status);
    }

    public void EnableOrDisableHandActionButton(bool status)
    {
        enemyBehaviour.DisableStatusForButtons(handActionButton);
        enemyBehaviour.SetVisibilityStatusForHandActionButton(status);
    }

    private void OfferInSight(PlayerControl hero)
    {
        float distance = MathF.Round(Vector2.Distance(hero.Node.Place, Node.Place));
        // The hero cannot strike from a ladder, and from a pontoon his step would end beside it.
        bool isNear = distance <= hero.MeleeAttackRange && !hero.IsInLadder && hero.Raft is null;
        if (!isEnemyDied && canSeePlayer && !enemyFallDown)
        {
            if (!IsOffered(stabButton) && !hero.IsPlayerHidden && distance <= propertiesComponent.tertiaryScope && (!isNear || isPaused))
                OfferShot(hero);
            bool isExposed = shooting || modeIndicator is { Node.Active: true, inSearchProgressMode: true }
                || hero is { IsPlayerHidden: true, movingInHide: false, weaponType: not WeaponType.ShoeKnife };
            if (isExposed && !IsOffered(stabButton) && !canSeePlayerFromGlass && !IsDog && !isPaused)
                OfferBlow(hero, isNear);
        }
        else if (!enemyFallDown)
        {
            enemyBehaviour.DisableStatusForButtons(null);
        }
        if (hero.weaponType == WeaponType.CufflinkMine && !isNear && !canSeePlayerFromGlass)
            enemyBehaviour.DisableStatusForButtons(stabButton);
    }

    private void OfferShot(PlayerControl hero)
    {
        if (CanShootHim(hero))
            ShowShootIcon();
        else if (hero.weaponType == WeaponType.PoisonDart)
        {
            if (poisonDartButton is not null && !IsOffered(poisonDartButton) && !canSeePlayerFromGlass
                && !Kind.IsMachine)
            {
                enemyBehaviour.SetVisibilityStatusForPoisonDartButton(true);
                enemyBehaviour.DisableStatusForButtons(poisonDartButton);
            }
        }
        else if (hero.weaponType is WeaponType.Knife or WeaponType.ShoeKnife or WeaponType.Granade && !IsDog)
            enemyBehaviour.DisableStatusForButtons(null);
        enemyBehaviour.CheckAndAdjustWeaponIconPosition();
    }

    private void OfferBlow(PlayerControl hero, bool isNear)
    {
        if (!isNear)
        {
            if (CanShootHim(hero))
                ShowShootIcon();
            else if (IsOffered(shootButton))
                enemyBehaviour.SetVisibilityStatusForShootButton(false);
            else if (hero.IsPlayerHidden)
                enemyBehaviour.DisableStatusForButtons(null);
        }
        else if (hero.isPaused)
            OfferFromAir(hero);
        else if (MathF.Abs(hero.Node.Position.Y - Node.Position.Y) > SameFloor || hero.IsZuvekBehindEnemy(this))
            enemyBehaviour.DisableStatusForButtons(null);
        else if (IsOffGuard)
            ShowNearAttackWeapons(false);
    }

    /// <summary>With a floor between them the hero can only shoot.</summary>
    private void OfferFromAir(PlayerControl hero)
    {
        bool isAbove = Node.Position.Y > hero.Node.Position.Y;
        bool isFloorBetween = isAbove && CheckForGroundOrBalconyLayer(Node.Position, hero.Node.Position, Layers.Ground);
        if (isFloorBetween && CanShootHim(hero))
        {
            ShowShootIcon();
            return;
        }
        if (isAbove)
            enemyBehaviour.SetVisibilityStatusForShootButton(false);
        if (!isFloorBetween && IsOffGuard)
            ShowNearAttackWeapons(false);
    }

    /// <summary>From a wall the hero reaches a guard who stands at its top, or right beside him.</summary>
    private void OfferToClinging(PlayerControl hero)
    {
        float distance = Vector2.Distance(hero.Node.Place, Node.Place);
        bool isAbove = Node.Position.Y > hero.Node.Position.Y;
        if (!isEnemyDied && !enemyFallDown && IsOffGuard && hero.IsPlayerAccessible
            && distance < (isAbove ? ReachUp : ClingReach) && IsInReachOfClinging(hero, isAbove, BesideHim) && !IsFloorBetweenHeads(hero))
            ShowNearAttackWeapons(true);
        if (distance > ClingReach)
            enemyBehaviour.DisableStatusForButtons(null);
        if (!IsInReachOfClinging(hero, isAbove, isAbove ? BeforeHiding : BesideHim))
        {
            enemyBehaviour.SetVisibilityStatusForKnifeButton(false);
            enemyBehaviour.SetVisibilityStatusForShoeKnifeButton(false);
        }
        enemyBehaviour.SetVisibilityStatusForShootButton(false);
    }

    private bool IsFloorBetweenHeads(PlayerControl hero) =>
        World.Physics.Find(Probe.Line(new(bounds.Centre.X, bounds.Max.Y), new(hero.bounds.Centre.X, hero.bounds.Max.Y)), Layers.Ground, out _);

    private bool IsInReachOfClinging(PlayerControl hero, bool isAbove, float margin)
    {
        int here = (int)Node.Position.X;
        if (!isAbove)
            return Math.Abs(here - (int)hero.Node.Position.X) <= margin;
        return hero.IsFacingRight ? here <= (int)leftPatrolEndPosition.X + margin : here >= (int)rightPatrolEndPosition.X - margin;
    }

    private static bool CanShootHim(PlayerControl hero) => hero is { IsGunEquipped: true, shootLearned: true, IsPlayerHidden: false };

    private void ShowShootIcon()
    {
        if (IsOffered(shootButton))
            return;
        enemyBehaviour.SetVisibilityStatusForShootButton(true);
        enemyBehaviour.DisableStatusForButtons(shootButton);
    }
}
