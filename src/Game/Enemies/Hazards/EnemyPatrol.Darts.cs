/*
 * Handles a dart that hits a guard: others collapse and fall asleep, while the boss answers with a
 * jump or a punch. Falling asleep replaces the guard's current deed with Asleep, which owns both
 * the routine that wakes him and the clock of the bar. The bar and that routine get the same
 * number of seconds, so they run side by side.
 */
namespace Velbrand;

// A dart puts the guard to sleep; the bar over him shows for how long.
public sealed partial class EnemyPatrol
{
    /// <summary>The height of the bar over a guard who lies, and how long he staggers and falls before.</summary>
    private const float OverSleeper = 4.2f, StaggerTime = 0.9f, SinkTime = 0.4f;

    private static readonly Vector3 fullDartBar = new(3, 1, 1);

    public void InjectedByPoisonDart()
    {
        if (!IsBoss)
        {
            EnableCriticalHitTextPopUp(LocalizationManager.Instance.GetText("TL261").ToUpperInvariant());
            SetEnemyState(EnemyState.Collapse);
            enemyBehaviour.CollectRewards();
            return;
        }
        // The paused boss jumps, with the remembered place of the hero shifted by up to ten units
        // either way.
        if (isPaused)
        {
            playerPrevPosition.X += World.Random.Next(-10, 10);
            StartJump(false);
        }
        else
        {
            // The deed is looked at only after this call, so the mark goes on whatever deed the
            // boss has by then, if it is Evading.
            PunchPlayer(damagePlayer: false);
            (deed as Evading)?.ByDart = true;
        }
    }

    public void MoveEnemyToCollapseMode()
    {
        // The length of the sleep comes from the hero, so without him nothing here happens.
        if (player is not { } hero)
            return;
        LetGoOfHero();
        isEnemySpawnedAtLift = playerDetected = false;
        DestoryTrajectoryPath();
        var sleep = new Asleep(this);
        // Asleep must be the current deed before ShowDartTimer runs, which stores the bar's clock
        // in it.
        Do(sleep);
        EnableOrDisableVisionCone(false);
        enemyController.EndFightIfOver();
        enemyBehaviour.EnableOrDisableTurnIndicator(false);
        enemyBehaviour.SetVisibilityStatusForPoisonDartButton(false);
        DropShot();
        if (animator.On)
            DisableHandsWithDelay(false);
        ResetAnimationTriggers();
        int seconds = hero.GetDamageCount(Constants.POISON_DART, null);
        ShowDartTimer(seconds);
        if (!Kind.IsLivingDog)
        {
            // 1 when hero and guard face the same way, 0 when they face each other or away.
            fallDownDirection = hero.IsFacingRight == IsFacingRight ? 1 : 0;
            animator.Set("CollapseDirection", fallDownDirection);
        }
        animator.Fire("Collapse");
        sleep.Run(ActivateEnemy(seconds));
    }

    public void ShowDartTimer(float seconds)
    {
        // Without the bar the guard still sleeps, and his life bar stays visible.
        if (DartTimer is not { } timer || dartFillBar is not { } bar)
            return;
        HealthPointsBg?.Active = false;
        // Only the sign comes from Side: a width of -2 with Side 1 becomes 2, however often this
        // runs.
        timer.Scale = timer.Scale with { X = Side * MathF.Abs(timer.Scale.X) };
        timer.Active = true;
        // The bar takes the place of the guard's life bar, and sinks with him.
        timer.LocalPosition = healthBarPosition;
        timer.MoveLocalTo(healthBarPosition with { Y = OverSleeper }, SinkTime).After(StaggerTime);
        bar.Scale = fullDartBar;
        (deed as Asleep)?.Clock = bar.ScaleTo(new(0, 1, 1), seconds).Ease(Ease.Linear).Then(HideDartTimer);
    }

    public void HideDartTimer()
    {
        (deed as Asleep)?.Clock?.Destroy();
        // Refilled for the next dart, as the clock may have been stopped halfway.
        dartFillBar?.Scale = fullDartBar;
        DartTimer?.Active = false;
        HealthPointsBg?.Active = !isEnemyDied;
    }
}
