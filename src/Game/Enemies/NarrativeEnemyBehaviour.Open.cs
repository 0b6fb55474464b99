/*
 * Holds an enemy's action type and dead flag; its methods all just call Open.Seam.
 */
namespace Velbrand;

// Replace by the real one.
public sealed partial class NarrativeEnemyBehaviour : Component
{
    public void Die() => Open.Seam();

    public ActionType CurrentType;
    public bool isDead;

    public void CalculateBounds() => Open.Seam();
    public void TriggerGetUpAnimationForScientist() => Open.Seam();
}
