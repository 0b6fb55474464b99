/*
 * Injects one chosen guard and is then destroyed, as it is on touching ground or when its lifetime
 * ends. The gun sets owner and target right after building the dart, and TouchBegan compares the
 * touched node's patrol with that target, so a touch on another guard changes nothing.
 */
namespace Velbrand;

/// <summary>Puts its target to sleep, and passes through everybody else.</summary>
public sealed class PoisonDart : Component
{
    private const float LifeTime = 2;

    public Node? owner, target;

    private static PlayerControl? Hero => LevelManager.Instance?.playerController;

    /// <summary>
    /// Bounds a dart that touches nothing: 2 seconds at the gun's speed of 200 make 400 units.
    /// </summary>
    public override void FirstFrame() => Node.Destroy(LifeTime);

    public override void TouchBegan(in Contact contact)
    {
        Node other = contact.Other.Node;
        if (other.Layer == Layers.Ground)
        {
            BulletPool.instance?.GetFX().Init(Node.Place, contact.Normal, Node.Position.Z);
            Node.Destroy();
        }
        else if (other.Layer == Layers.HitBox && other.GetAbove<QVEnemyPatrol>() is { isEnemyDied: false } gunman && gunman.Node == target)
        {
            gunman.InjectedByPoisonDart();
            Node.Destroy();
        }
        else if (other.Layer == Layers.HitBox && other.Tag == Tags.Enemy && Hero is { shootObject: ShotAt.Enemy }
            && other.GetAbove<EnemyPatrol>() is { isEnemyDied: false } guard && guard.Node == target && !guard.IsEnemyDisabled())
        {
            guard.InjectedByPoisonDart();
            Node.Destroy();
        }
    }
}
