namespace Velbrand;

// Everybody who fights the hero: whether there is a fight, and who answers when he has acted.
public sealed partial class EnemyController
{
    private const float Lull = 5, HeldAim = 1;

    private float lull, heldAim;

    /// <summary>Guards and guns in one row.</summary>
    private int ShooterCount => enemiesList.Count + sentryGunsList.Count + wallTurretsList.Count;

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
        if (LevelManager.Instance?.playerController is { IsPlayerInCombatMode: true, isPaused: true } hero)
            StartRoutine(hero.CheckAndSetJumpAfterCombatTimerFinished());
        for (int i = 0; i < ShooterCount; i++)
            if (Shooter(i) is { IsAiming: true } shooter)
                shooter.Fire();
    }

    /// <summary>The guards do, but not the one who is being stabbed.</summary>
    public void ShootBulletAfterStabAction()
    {
        EnemyPatrol? victim = LevelManager.Instance?.playerController?.enemyToBeStabbed;
        for (int i = 0; i < enemiesList.Count; i++)
            if (enemiesList[i] is { IsAiming: true } guard && guard != victim)
                guard.Fire();
    }

    public void SetVantrelParametersAfterPlayerAutomaticTurnCompletion()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (guard is { IsBoss: true, playerDetected: true } && guard.IsShooting())
                guard.SetVantrelParametersAfterPlayerAutomaticTurnCompletion();
    }

    public bool IsAnyEnemyTargetingPlayer()
    {
        for (int i = 0; i < ShooterCount; i++)
            if (Shooter(i).IsAiming)
                return true;
        return false;
    }

    /// <summary>Decides it anew: the hero enters combat while somebody has detected him, and leaves it when nobody has.</summary>
    public bool CanEnemiesTargetPlayer()
    {
        if (LevelManager.Instance?.playerController is not { } hero)
            return false;
        bool isFight = false;
        for (int i = 0; i < ShooterCount && !isFight && !hero.isDead; i++)
            isFight = Shooter(i).IsInFight;
        if (hero.IsPlayerInCombatMode != isFight)
            hero.IsPlayerInCombatMode = isFight;
        return isFight;
    }

    /// <summary>"Detected" is news again when all are calm.</summary>
    public void CheckAndUpdatePlayerDetectedTextFlag()
    {
        if (LevelManager.Instance?.playerController is { } hero)
            hero.CanShowDetectedText = enemiesList.TrueForAll(static guard =>
                guard.isEnemyDied || guard.currentState is EnemyState.NormalWalk or EnemyState.Patrol);
    }

    private IShooter Shooter(int index)
    {
        if (index < enemiesList.Count)
            return enemiesList[index];
        index -= enemiesList.Count;
        return index < sentryGunsList.Count ? sentryGunsList[index] : wallTurretsList[index - sentryGunsList.Count];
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
}
