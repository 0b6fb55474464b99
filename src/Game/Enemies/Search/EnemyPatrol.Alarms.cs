namespace Velbrand;

// What reaches him from elsewhere in his room: noise, a camera's alarm, a crate that moves, a comrade's body.
public sealed partial class EnemyPatrol
{
    private const int MostBodies = 8;

    [ThreadStatic] private static Hit[]? bodies;

    /// <summary>The guard heard something and goes to look.</summary>
    public void AlertPlayer()
    {
        if (isEnemyDied || !CanBeCalled)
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

    /// <summary>The crate stands elsewhere now, and with it an end of his way.</summary>
    public void AlertEnemyFromMovingBox()
    {
        Beat.EndsAtCrates = true;
        Beat.Forget();
        CalculateBounds(0);
        AlertPlayer();
    }

    /// <summary>Bodies lie before his feet until somebody finds them.</summary>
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

    private bool CanBeCalled => !playerDetected && !enemyFallDown && !isMovingTowardscufflinkMine && !spawnEnemyWalking;
}
