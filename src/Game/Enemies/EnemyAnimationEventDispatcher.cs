namespace Velbrand;

/// <summary>Hears the events of a guard's clips and passes them on; fires his guns.</summary>
public sealed partial class EnemyAnimationEventDispatcher : Component
{
    /// <summary>Fired one after the other; dogs have none.</summary>
    public Gun[] enemyGuns = [];
    public EnemyPatrol? enemyPatrol;

    public void TriggerBullet() => Open.Seam();
}
