namespace Velbrand;

// How he fights. Replace by the real ones.
public sealed partial class EnemyPatrol
{
    // Dogs
    public void DogAttackStateCompleted() => Open.Seam();

    public void MoveToDogRunAndAttackState() => Open.Seam();

    public void MoveToDogAttackState() => Open.Seam();

    public void MoveToDogJumpState(int damage) => Open.Seam();

    public void DogHitInAttack(bool cufflinkMineHit) => Open.Seam();
}
