namespace Velbrand;

// What his clips want to know at every moment: how fast he really moves, and whether he is after the hero.
public sealed partial class EnemyPatrol
{
    private float seenAt;
    private bool looksAlarmed;

    public override void LateFrame()
    {
        float x = Node.Position.X, frame = World.Time.Delta;
        if (frame > 0 && !enemyBehaviour.IsNormalEnemyType())
            animator.Set("Speed", MathF.Abs(x - seenAt) / frame);
        seenAt = x;
        if (looksAlarmed == playerDetected)
            return;
        looksAlarmed = playerDetected;
        animator.Set("Alarmed", looksAlarmed ? 1f : 0f);
    }
}
