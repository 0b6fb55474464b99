namespace Velbrand;

// A dart puts the gunman to sleep, and the bar over him shows for how long. Until then he stops nobody, and nobody aims at him.
public sealed partial class QVEnemyPatrol
{
    private static readonly Vector3 full = new(3, 1, 1), empty = new(0, 1, 1);

    public Node? DartTimer, dartFillBar;
    public bool isCollapsed;

    public void InjectedByPoisonDart()
    {
        if (isEnemyDied || enemyFallDown || Hero is not { } hero)
            return;
        EndShot();
        animator.On = true;
        (isCollapsed, enemyFallDown, kickingAnimationFinished) = (true, true, true);
        fallDownDirection = hero.IsFacingRight == IsFacingRight ? 1 : 0;
        animator.Fire("Collapse");
        float seconds = hero.GetDamageCount(Constants.POISON_DART);
        HealthPointsBg?.Active = false;
        DartTimer?.Active = true;
        dartFillBar?.Scale = full;
        dartFillBar?.ScaleTo(empty, seconds);
        StartRoutine(GetUpWithDelay(seconds));
    }

    public void OnEnemyStandAfterPoisonDartAttack()
    {
        isCollapsed = false;
        OnEnemyStand();
    }

    private IEnumerator<Wait> GetUpWithDelay(float delay)
    {
        const int fromSleep = 2;
        yield return delay;
        if (isEnemyDied || !enemyFallDown)
            yield break;
        DartTimer?.Active = false;
        HealthPointsBg?.Active = true;
        animator.Set("GetUpState", fallDownDirection + (isCollapsed ? fromSleep : 0));
        animator.Fire("StandBack");
    }
}
