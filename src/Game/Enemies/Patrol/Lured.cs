namespace Velbrand;

/// <summary>A ticking mine draws the guard, until he sees the hero, finds the mine (only a dog does) or comes to the end of his way.</summary>
internal sealed class Lured(EnemyPatrol guard) : OnDuty(guard)
{
    public override EnemyState? State => EnemyState.CufflinkForceMove;

    public override bool Stands => false;

    protected override void Act()
    {
        if (Guard.isPlayerVisible && Guard.CanSeePlayerInSecondaryScope() && Guard.CanDetectPlayer())
        {
            Guard.TargetHeroCharcter();
            Guard.MoveEnemyToTargetedStateInForceMoveState();
        }
        else if (Guard.IsDog && Guard.CheckForCufflinkMine())
        {
            Guard.MoveDogToCufflinkMineState();
        }
        else
        {
            Guard.Step();
            if (Guard.IsWithinPatrol(Guard.Node.Position.X))
                return;
            Guard.lure = null;
            Guard.SetEnemyState(EnemyState.Search);
        }
    }
}
