namespace Velbrand;

/// <summary>A comrade shoots from the same place: the guard steps aside before he goes on with the fight.</summary>
internal sealed class MakingRoom(EnemyPatrol guard, float goal) : TakingPlace(guard)
{
    /// <summary>From there the guard looks for an angle at a hero who hangs.</summary>
    private bool wasThere;

    protected override void Act() => Guard.UpdateEnemyPositionDuringEnemiesOverlapInCombat();

    public void StepAside(PlayerControl hero)
    {
        bool isThere = MathF.Abs(NextX - goal) < 1;
        // After a kick the guard may stand a little beyond an end of his beat, and comes back.
        bool isAtEnd = Guard.speed > 0 ? NextX >= Guard.rightPatrolEndPosition.X : NextX <= Guard.leftPatrolEndPosition.X;
        if (hero.isPaused && (isThere || wasThere))
        {
            wasThere = true;
            isThere = Guard.CheckEnemyAndPlayerAreAtValidAngle(new(Guard.GunOrigin, 0), new(hero.bounds.Centre, 0));
        }
        if (isThere || isAtEnd)
            Guard.TargetPlayerDuringEnemyForceMove();
        else
            Guard.Step();
    }
}
