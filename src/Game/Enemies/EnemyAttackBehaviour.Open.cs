/*
 * Passes each of these cues on to Open.Seam and keeps no state. EnemyAnimationEventDispatcher
 * reaches several of them from clip events.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class EnemyAttackBehaviour
{
    /// <summary>
    /// The type argument is written out because a bare null gives the compiler nothing to infer it
    /// from.
    /// </summary>
    public string? GetCinematicEffectTirggerName() => Open.Seam<string?>(null);

    public void ShowCinematicEffect() => Open.Seam();

    public void TriggerFallAfterStealthAttack() => Open.Seam();

    public void TriggerHadrikEnemyCinematicTurn() => Open.Seam();

    public void TriggerWallStealthAnimationForHadrik() => Open.Seam();

    public void TriggerTurnMovement() => Open.Seam();

    public void OslanStealthKick() => Open.Seam();

    public void CheckAndTargetPlayerAfterStealthKill() => Open.Seam();

    public void PauseAnimatorForBalconyDeathFallDown() => Open.Seam();
}
