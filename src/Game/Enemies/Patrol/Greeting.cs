namespace Velbrand;

/// <summary>The guard takes the hero for a colleague, looks up and nods, once each time the hero comes by.</summary>
internal sealed class Greeting(EnemyPatrol guard) : OnDuty(guard)
{
    private const float Near = 9;

    public static bool IsDue(EnemyPatrol guard) => guard.player is { } hero && Vector2.Distance(hero.Node.Place, guard.Node.Place) < Near;

    public override void Begin()
    {
        Guard.TargetHeroCharcter();
        Guard.animator.Fire("Nod");
    }

    public override void Step()
    {
        if (!IsDue(Guard))
            Done();
    }
}
