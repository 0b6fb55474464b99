namespace Velbrand;

// What a guard's clips need to know at every moment: how fast he really moves, and whether he is after the hero.
public sealed partial class EnemyPatrol
{
    /// <summary>The boss hangs so close in front of the hero that he is drawn further back, with everything that shows over him.</summary>
    private const float DrawnBack = -4;

    /// <summary>What the clips were last given.</summary>
    private (float Place, bool IsAlarmed) shown;

    /// <summary>
    /// Whether a tap there is meant for this guard. Players tap what they see: the heads of the tall reach out of their touch circles, and the boss hangs
    /// elsewhere than he is drawn.
    /// </summary>
    internal bool IsDrawnAt(Vector2 place) => !isEnemyDied && skeletonAnimator is { IsRunning: true, Bounds: var picture }
        && Vector2.Clamp(place, picture.Min, picture.Max) == place;

    public override void LateFrame()
    {
        float x = Node.Position.X, frame = World.Time.Delta;
        if (frame > 0 && !enemyBehaviour.IsNormalEnemyType())
            animator.Set("Speed", MathF.Abs(x - shown.Place) / frame);
        shown.Place = x;
        if (IsBoss)
            KeepSignsOverHim();
        if (shown.IsAlarmed == playerDetected)
            return;
        shown.IsAlarmed = playerDetected;
        animator.Set("Alarmed", playerDetected ? 1f : 0f);
    }

    private void KeepSignsOverHim()
    {
        float back = isPaused ? DrawnBack : 0;
        if (HealthPointsBg is not { } bar || bar.LocalPosition.X == healthBarPosition.X + back || enemyFallDown)
            return;
        bar.LocalPosition = healthBarPosition with { X = healthBarPosition.X + back };
        enemyBehaviour.MoveIcons(back);
    }
}
