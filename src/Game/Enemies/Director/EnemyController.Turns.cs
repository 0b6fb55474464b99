namespace Velbrand;

// Everybody who fights the hero: whether there is a fight, and who answers when the hero has acted.
public sealed partial class EnemyController
{
    /// <summary>Guards and guns in one list.</summary>
    private int ShooterCount => enemiesList.Count + sentryGunsList.Count + wallTurretsList.Count;

    /// <summary>The hero's turn is over: every living guard takes his.</summary>
    public void UpdateEnemiesTurn()
    {
        // A guard who dies or appears in this turn changes the list.
        for (int i = 0; i < enemiesList.Count; i++)
            if (!enemiesList[i].isEnemyDied)
                enemiesList[i].UpdateEnemyTurn();
    }

    /// <summary>Everybody who has taken aim fires now.</summary>
    public void ShootBullet()
    {
        if (LevelManager.Instance?.playerController is { IsPlayerInCombatMode: true, isPaused: true } hero)
            StartRoutine(hero.CheckAndSetJumpAfterCombatTimerFinished());
        for (int i = 0; i < ShooterCount; i++)
            if (Shooter(i) is { IsAiming: true } shooter)
                shooter.Fire();
    }

    /// <summary>The guards fire, except the one who is being stabbed.</summary>
    public void ShootBulletAfterStabAction()
    {
        EnemyPatrol? victim = LevelManager.Instance?.playerController?.enemyToBeStabbed;
        for (int i = 0; i < enemiesList.Count; i++)
            if (enemiesList[i] is { IsAiming: true } guard && guard != victim)
                guard.Fire();
    }

    /// <summary>The fight is over. Only a gun that nobody holds still fires at what it aimed at.</summary>
    internal void LowerGuns()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (!guard.Gone)
                guard.LowerGun();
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

    /// <summary>The world waits for the hero, or everybody who fights him lies on the floor and waits for his turn to rise.</summary>
    internal bool IsHerosMove()
    {
        bool canAnyoneAct = false;
        for (int i = 0; i < ShooterCount; i++)
        {
            IShooter shooter = Shooter(i);
            if (shooter.IsHolding)
                return true;
            canAnyoneAct |= shooter is { IsInFight: true, IsDown: false };
        }
        return !canAnyoneAct;
    }

    /// <summary>Decides whether there is a fight: the hero enters combat while a guard has detected him, and leaves it when none has.</summary>
    public bool CanEnemiesTargetPlayer()
    {
        // Time stands still while the hero looks through his glasses: who has noticed him fights him afterwards.
        if (LevelManager.Instance?.playerController is not { } hero || GlassesView.IsOn)
            return false;
        bool isFight = false;
        for (int i = 0; i < ShooterCount && !isFight && !hero.isDead; i++)
            isFight = Shooter(i).IsInFight;
        if (hero.IsPlayerInCombatMode != isFight)
            hero.IsPlayerInCombatMode = isFight;
        return isFight;
    }

    /// <summary>
    /// The hero has one enemy fewer. That ends the fight if nobody else has found him, but it begins none: somebody may have begun to wonder.
    /// </summary>
    internal void EndFightIfOver()
    {
        if (LevelManager.Instance?.playerController is { IsPlayerInCombatMode: true })
            CanEnemiesTargetPlayer();
    }

    /// <summary>Has no effect: "Detected" is shown at the beginning of each fight, whatever the guards did before.</summary>
    public void CheckAndUpdatePlayerDetectedTextFlag()
    {
    }

    private IShooter Shooter(int index)
    {
        if (index < enemiesList.Count)
            return enemiesList[index];
        index -= enemiesList.Count;
        return index < sentryGunsList.Count ? sentryGunsList[index] : wallTurretsList[index - sentryGunsList.Count];
    }
}
