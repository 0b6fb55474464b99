namespace Velbrand;

// How he fights. Replace by the real ones.
public sealed partial class EnemyPatrol
{
    // The boss
    public void TriggerVantrelDashAction() => Open.Seam();

    // The boss
    public void TriggerVantrelDashAction() => Open.Seam();

    // Dogs
    public void DogAttackStateCompleted() => Open.Seam();

    public void MoveToDogRunAndAttackState() => Open.Seam();

    public void MoveToDogAttackState() => Open.Seam();

    public void MoveToDogJumpState(int damage) => Open.Seam();

    public void DogHitInAttack(bool cufflinkMineHit) => Open.Seam();
}
