namespace Velbrand;

/// <summary>The guard was called, and comes through a door to where the hero is.</summary>
internal sealed class WalkingIn(EnemyPatrol guard) : OnDuty(guard)
{
    internal const float Near = 11;

    public override EnemyState? State => EnemyState.ForceAlert;

    public override bool Stands => false;

    public override void Step()
    {
        if (!Guard.isEnemyPaused)
            Guard.Step();
        if (Guard.isPlayerVisible && Guard.player is { } hero && Vector2.Distance(hero.Node.Place, Guard.Node.Place) < Near
            && Guard.IsEnemyAndPlayerAreInSameRoom())
            Guard.CheckEnemyIsInPlayerRoom(true);
        else if (Guard.Beat.IsAtEdge)
            Guard.ComeIn();
        if (Guard.deed == this)
            base.Step();
        else
            Guard.deed.Step();
    }

    /// <summary>Whoever is stopped on his way keeps to that stretch of floor. Without any, he would walk off through the walls.</summary>
    protected override void End(bool isCutOff) => Guard.CalculateBounds(0);
}
