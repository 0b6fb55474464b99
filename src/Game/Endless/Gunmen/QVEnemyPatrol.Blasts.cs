namespace Velbrand;

// A drum, a mine or a rocket goes off beside the gunman. If he survives, he is thrown over and lies for a while.
public sealed partial class QVEnemyPatrol
{
    private const float DownAfterBlast = 4;

    private bool isCufflinkMineFalldown;

    public void HitByBlast(int damage, Vector2 centre)
    {
        bool isFromRight = centre.X > Node.Place.X;
        barrelExploded = true;
        CheckAndDie(null, stealthKill: false, damage, isFromRight ? 1 : 0);
        barrelExploded = false;
        if (isEnemyDied || enemyFallDown)
            return;
        isCufflinkMineFalldown = true;
        ThrowDown(isFromRight ? -1 : 1);
        StartRoutine(GetUpWithDelay(DownAfterBlast));
    }
}
