namespace Velbrand;

// What the director does every frame, and which guards belong to its lists.
public sealed partial class EnemyController
{
    /// <summary>Guards farther from the camera sleep.</summary>
    private const float Awake = 120;

    /// <summary>A waking guard falls asleep only this much farther away, so that he does not flicker at the limit.</summary>
    private const float Drowsy = 4;

    public override void EachFrame()
    {
        if (GameManager.Instance.isInfiniteLevel)
        {
            CheckAndUpdateGameCombatFlag();
            return;
        }
        if (canDistanceCheckActive)
            SetEnemiesActive();
    }

    public override void PhysicsStep() => CheckAndUpdateSearchModeTimer();

    public override void Destroyed()
    {
        DeleteEnemies();
        sentryGunsList.Clear();
        wallTurretsList.Clear();
        shootableProps.Clear();
        explosiveBarrels.Clear();
        deadEnemyIndicesForResume.Clear();
        level2TutorialEnemies.Clear();
    }

    /// <summary>Has no effect: a hero in a fight cannot hide, whoever asks.</summary>
    public void UpdatePlayerHidingStatus()
    {
    }

    public void SetEnemiesActive()
    {
        if (LevelManager.Instance?.cameraController is not { } camera)
            return;
        Vector2 place = camera.Node.Place;
        for (int i = enemiesList.Count - 1; i >= 0; i--)
        {
            EnemyPatrol guard = enemiesList[i];
            guard.SetEnemyPatrolActive(Vector2.Distance(guard.Node.Place, place) <= (guard.On ? Awake + Drowsy : Awake));
        }
    }

    public void SetDistanceCheckActiveOn() => canDistanceCheckActive = true;

    /// <summary>The mission is won when all guards are dead.</summary>
    public void EnableLevelFinishTrigger()
    {
        levelFinishedWithPlayerDeath = true;
        foreach (EnemyPatrol guard in enemiesList)
            guard.canLevelFinish = true;
    }

    public void RemoveDeadEnemy(EnemyPatrol enemy) => enemiesList.Remove(enemy);

    public void DeleteEnemies()
    {
        foreach (EnemyPatrol guard in enemiesList)
            guard.Node.Destroy();
        enemiesList.Clear();
    }

    public void PlayingEnemyVOCompleted() => isVOPlaying = false;

    public void EnableAllVoiceOversFlags() => canPlaySearchSound = canPlayAwareSound = canPlayForceAlertSound = canPlayCameraAlertSound = true;
}
