namespace Velbrand;

// Turns and shots, and whether anybody still targets the hero.
public sealed partial class EnemyController
{
    private const float Lull = 5, HeldAim = 1;

    private float lull, heldAim;

    /// <summary>The hero's turn is over: every living guard takes his.</summary>
    public void UpdateEnemiesTurn()
    {
        // Whoever dies or appears in his turn changes the list.
        for (int i = 0; i < enemiesList.Count; i++)
            if (!enemiesList[i].isEnemyDied)
                enemiesList[i].UpdateEnemyTurn();
    }

    /// <summary>All who have aimed fire now.</summary>
    public void ShootBullet()
    {
        FireShots(except: null);
        if (LevelManager.Instance?.playerController is { IsPlayerInCombatMode: true, isPaused: true } hero)
            StartRoutine(hero.CheckAndSetJumpAfterCombatTimerFinished());
        foreach (SentryGun gun in sentryGunsList)
            if (gun is { isSentryGunDied: false, isSentryGunHacked: false, isPlayertargeted: true })
                gun.UpdateSentryGunTurn();
        foreach (WallTurret turret in wallTurretsList)
            if (turret is { isTurretDead: false, isTurretHacked: false, isPlayertargeted: true })
                turret.UpdateWallTurretTurn();
    }

    /// <summary>The same, but the one who is being stabbed does not get to shoot.</summary>
    public void ShootBulletAfterStabAction() => FireShots(LevelManager.Instance?.playerController?.enemyToBeStabbed);

    public void SetVantrelParametersAfterPlayerAutomaticTurnCompletion()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (guard is { IsBoss: true, playerDetected: true } && guard.IsShooting())
                guard.SetVantrelParametersAfterPlayerAutomaticTurnCompletion();
    }

    public bool IsAnyEnemyTargetingPlayer() =>
        enemiesList.Exists(static guard => guard.IsShooting())
        || sentryGunsList.Exists(static gun => gun is { isSentryGunDied: false, isSentryGunHacked: false, isPlayertargeted: true })
        || wallTurretsList.Exists(static turret => turret is { isTurretDead: false, isTurretHacked: false, isPlayertargeted: true });

    /// <summary>Decides it anew: the hero enters combat while somebody has detected him, and leaves it when nobody has.</summary>
    public bool CanEnemiesTargetPlayer()
    {
        if (LevelManager.Instance?.playerController is not { } hero)
            return false;
        bool isTargeted = !hero.isDead
            && (enemiesList.Exists(static guard => guard is { isEnemyDied: false, playerDetected: true, IsCalm: false } && !guard.IsEnemyDisabled())
                || sentryGunsList.Exists(static gun => gun is { isSentryGunDied: false, playerDetected: true })
                || wallTurretsList.Exists(static turret => turret is { isTurretDead: false, playerDetected: true }));
        if (hero.IsPlayerInCombatMode != isTargeted)
            hero.IsPlayerInCombatMode = isTargeted;
        return isTargeted;
    }

    /// <summary>"Detected" is news again when all are calm.</summary>
    public void CheckAndUpdatePlayerDetectedTextFlag()
    {
        if (LevelManager.Instance?.playerController is { } hero)
            hero.CanShowDetectedText = enemiesList.TrueForAll(static guard =>
                guard.isEnemyDied || guard.currentState is EnemyState.NormalWalk or EnemyState.Patrol);
    }

    /// <summary>Who was knocked down counts turns until he rises. When nobody is left to begin or end one, they pass by themselves.</summary>
    private void PassTurnsInLull()
    {
        bool isLull = LevelManager.Instance is { timeManager.IsPaused: false, playerController: { IsPlayerInCombatMode: true } hero }
            && (!hero.isPlayersTurn || hero.isTurnAction) && !hero.IsJumping && !hero.IsPlayerInAttackState() && !IsAnyEnemyTargetingPlayer();
        lull = isLull ? lull + World.Time.Delta : 0;
        if (lull < Lull)
            return;
        lull = 0;
        UpdateEnemiesTurn();
    }

    /// <summary>
    /// Who takes aim while a blow of the hero is still under way gives him a turn that the end of the blow takes back. Nobody would
    /// end it then, so the guard fires.
    /// </summary>
    private void ReleaseHeldShots()
    {
        bool isHeld = LevelManager.Instance is { timeManager.IsPaused: true, playerController: { IsPlayerInCombatMode: true, isPlayersTurn: false } hero }
            && !hero.IsJumping && !hero.isDashing && !hero.IsPlayerInAttackState() && enemiesList.Exists(static guard => guard.shooted);
        heldAim = isHeld ? heldAim + World.Time.Delta : 0;
        if (heldAim < HeldAim)
            return;
        heldAim = 0;
        LevelManager.Instance!.playerController!.TriggerEnemyShoot();
    }

    private void FireShots(EnemyPatrol? except)
    {
        for (int i = 0; i < enemiesList.Count; i++)
            if (enemiesList[i] is { Gone: false } guard && guard != except && guard.IsShooting())
                guard.Node.Get<EnemyAnimationEventDispatcher>()?.TriggerBullet();
    }
}
