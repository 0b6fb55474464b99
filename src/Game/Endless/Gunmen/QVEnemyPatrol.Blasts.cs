namespace Velbrand;

// A drum, a mine or a rocket goes off beside the gunman. If he survives, he is thrown over and lies for a while.
public sealed partial class QVEnemyPatrol
{
    public void HitByBlast(int damage, Vector2 centre)
    {
        bool isFromRight = centre.X > Node.Place.X;
        CheckAndDie(new(damage) { By = HitBy.Barrel, FromRight = isFromRight, Clip = DeathClip.Mine });
        if (!isEnemyDied && !IsEnemyFallDown)
            Do(new Floored(this, isFromRight ? -1 : 1) { IsByBlast = true });
    }
}
