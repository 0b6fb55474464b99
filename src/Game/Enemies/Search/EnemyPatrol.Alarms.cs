namespace Velbrand;

// What reaches a guard from elsewhere in his room: noise, a camera's alarm, a moving crate, a comrade's body.
public sealed partial class EnemyPatrol
{
    private const int MostBodies = 8;

    [ThreadStatic] private static Hit[]? bodies;

    /// <summary>The guard heard something and goes to look.</summary>
    public void AlertPlayer()
    {
        if (isEnemyDied || !CanBeCalled || meleeAttackMode)
            return;
        if (!IsSearching)
            SetEnemyState(EnemyState.Search);
        TargetHeroCharcter();
        UpdateWalkSpeed(1);
    }

    public void AlertEnemyByCamera(bool soundAlert)
    {
        if (!CanBeCalled || meleeAttackMode)
            return;
        if (!IsSearching && !CanSeePlayerInPrimaryScope())
            SetEnemyState(EnemyState.Search);
        TargetHeroCharcter();
        UpdateWalkSpeed(1);
    }

    /// <summary>The crate has moved, and with it an end of the guard's way.</summary>
    public void AlertEnemyFromMovingBox()
    {
        Beat.EndsAtCrates = true;
        MeasureAgain();
        AlertPlayer();
    }

    /// <summary>A body is noticed by the first guard who comes to it.</summary>
    public void CheckAndAlertEnemyIfEncounteredWithDeadBody()
    {
        const float reach = 6;
        if (enemyController.GetSameFloorDeadEnemiesCount(this) == 0)
            return;
        Hit[] met = bodies ??= new Hit[MostBodies];
        Vector2 from = new(Node.Position.X, bounds.Centre.Y);
        int count = World.Physics.Find(Probe.Ray(from, Side * Vector2.UnitX, reach), Layers.Enemy, met);
        for (int i = 0; i < count; i++)
        {
            if (met[i].Node.GetAbove<EnemyPatrol>() is not { deed: Killed { IsFound: false } dead } body)
                continue;
            dead.IsFound = true;
            enemyController.CheckAndAlertSameYPositionEnemiesIfDeadBodyFound(this);
            body.boxCollider.On = false;
        }
    }

    private bool CanBeCalled => !playerDetected && !isEnemyStunned && !enemyFallDown && !isMovingTowardscufflinkMine && !spawnEnemyWalking;
}
