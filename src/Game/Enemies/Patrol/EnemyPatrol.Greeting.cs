namespace Velbrand;

// Who is calm takes the hero for a colleague.
public sealed partial class EnemyPatrol
{
    private const float GreetingDistance = 9;

    private bool hasGreeted;

    /// <summary>Looks up and nods, once each time he comes by.</summary>
    private void GreetPasserBy()
    {
        bool isHere = player is { } hero && Vector2.Distance(hero.Node.Place, Node.Place) < GreetingDistance;
        if (isHere && !hasGreeted && !isEnemyDied)
        {
            TargetHeroCharcter();
            animator.Fire("Nod");
        }
        hasGreeted = isHere;
    }
}
