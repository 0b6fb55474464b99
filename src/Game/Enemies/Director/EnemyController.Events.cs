namespace Velbrand;

// What happens to all guards at once: mines that lure them, the end of the mission, a checkpoint, the hero's death.
public sealed partial class EnemyController
{
    private const float EndDelay = 1.5f, BlastTime = 3;

    public void MoveEnemiesTowardsCufflinkMine(Vector3 minePosition, BoxCollider? roomSizeMineCollider)
    {
        if (roomSizeMineCollider is null)
            return;
        foreach (EnemyPatrol guard in enemiesList)
            if (IsThere(guard, roomSizeMineCollider.Node))
                guard.MoveTowardsCufflinkMine(minePosition);
    }

    public void DisableCufflinkMode(Node? mineRoomObject, EnemyPatrol? hitEnemy)
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (guard != hitEnemy && Hears(guard, mineRoomObject))
                guard.DisableCufflinkMineMode();
    }

    public void CheckAndTriggerVantrelActionAfterCufflinkMineExplosion()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (guard is { IsBoss: true, isEnemyDied: false, playerDetected: true })
                guard.VantrelActionAfterCufflinkMineExplosion();
    }

    /// <summary>A guard whose death can end the level has died.</summary>
    public void CheckLevelFinishWhenEnemyDies()
    {
        if (AreAllDead && !IsLater(missionCompletd))
            Later(EndDelay, missionCompletd);
    }

    /// <summary>Much can have happened since the last guard died: a dead hero has not won.</summary>
    public void missionCompletd()
    {
        if (!AreAllDead || LevelManager.Instance is not { missionCompleted: false, playerController.isDead: false } mission)
            return;
        SoundManager.Instance.StopAllSound();
        mission.CheckIfLevelFinished();
    }

    /// <summary>Has no effect: the hero still has to leave.</summary>
    public void CheckIfObjectivesCompleted()
    {
    }

    /// <summary>The story kills all guards but the boss.</summary>
    public void BlowAllEnemiesInLevel()
    {
        canDistanceCheckActive = false;
        for (int i = enemiesList.Count - 1; i >= 0; i--)
        {
            EnemyPatrol guard = enemiesList[i];
            if (guard.isEnemyDied || guard.IsBoss)
                continue;
            guard.SetEnemyPatrolActive(true);
            guard.enemyBehaviour.playerKill = false;
            guard.Die(new() { Clip = guard.enemyBehaviour.IsNormalEnemyType() ? DeathClip.Explosion : DeathClip.HeadBlown });
        }
        Later(BlastTime, SetDistanceCheckActiveOn);
    }

    public void CreateBoundsForEnemies()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (!guard.isEnemyDied)
                guard.CalculateBounds(0);
    }

    /// <summary>A crane has lowered a crate into the guards' way, or lifted it again. Nobody is left inside it.</summary>
    internal void WalkAround(MovingBox crate)
    {
        const float aside = 2;
        Box box = crate.Node.Get<BoxCollider>()!.Bounds;
        if (World.RoomAt(box.Centre)?.Node is not { } room)
            return;
        foreach (EnemyPatrol guard in enemiesList)
        {
            if (guard.isEnemyDied || RoomOf(guard) != room)
                continue;
            Vector2 place = guard.Node.Place;
            if (place.X > box.Min.X - aside && place.X < box.Max.X + aside && place.Y < box.Max.Y && place.Y > box.Min.Y - 1)
                guard.Node.Place = place with { X = place.X < box.Centre.X ? box.Min.X - aside : box.Max.X + aside };
            guard.MeasureAgain();
            (guard.deed as Searching)?.StayWithinPatrol();
        }
    }

    // A checkpoint is loaded: these four are called in this order.

    public void CheckForWoodenBoxBoundariesAfterReload()
    {
        foreach (EnemyPatrol guard in enemiesList)
            guard.CheckForWoodenBox();
    }

    public void NoteWhoHasGiven()
    {
        foreach (EnemyPatrol guard in enemiesList)
            guard.hadGivenAtCheckpoint = guard.rewardsCollected;
    }

    public void RestoreAliveEnemiesHealth()
    {
        foreach (EnemyPatrol guard in enemiesList)
        {
            // Also of the dead: in chapter 1 a guard keeps the way out until his comrade has died too.
            guard.rewardsCollected = guard.hadGivenAtCheckpoint;
            if (guard.isEnemyDied)
                continue;
            guard.propertiesComponent.GetEnemyInfo();
            guard.propertiesComponent.searchTimerFactor = 1;
            guard.SetMissTargetProperties(false);
            guard.ResetDamageBar();
            guard.UpdateHealthProgress();
            if (guard.IsEnemyDisabled())
                StartRoutine(guard.ActivateEnemy(0));
            guard.StandBackAfterRetry();
            guard.ForgetHeroAfterRetry();
            guard.LeaveCheckpointAfterRetry();
            guard.SetInitialScaleAfterReloadFromCheckpoint();
        }
    }

    /// <summary>Guards who were called go. Those who died before the checkpoint stay: the report counts them among the others.</summary>
    public void DestroySpawnEnemiesAfterCheckPointReload()
    {
        ReloadLevelSession record = GameManager.Instance.gameSessionHandler.levelSession;
        Dismiss(guard => guard.skipRevive && !record.InteractablesContain(InteractableType.kEnemy, guard.Node.Place, guard.id));
    }

    public void CheckAndDestroyVantrel() => Dismiss(static guard => guard.IsBoss);

    /// <summary>Without a checkpoint the game is over: the guards are forgotten where they stand.</summary>
    public void SetEnemiesToNormalModeAfterPlayerDeath()
    {
        if (LevelManager.Instance is not { HasActiveCheckPoint: false } mission)
            return;
        foreach (EnemyPatrol guard in enemiesList)
        {
            mission.timeManager.RemoveAllTimers(guard.Node);
            if (guard.IsShooting())
                guard.ShootingFinished();
        }
        mission.Remember(enemiesList.Count);
        enemiesList.Clear();
    }

    public void CheckAndMoveEnemiesToNormalStateAfterPlayerDeath()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (!guard.isEnemyDied)
                guard.CheckAndMoveEnemyToNormalState();
        foreach (QVEnemyPatrol gunman in qvEnemiesList)
            if (gunman is { Gone: false, isEnemyDied: false })
                gunman.CheckAndMoveEnemyToNormalState();
    }

    private bool AreAllDead => enemiesList.Count > 0 && enemiesList.TrueForAll(static guard => guard.isEnemyDied);

    private void Dismiss(Predicate<EnemyPatrol> whom)
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (whom(guard))
                guard.Node.Destroy();
        enemiesList.RemoveAll(whom);
    }
}
