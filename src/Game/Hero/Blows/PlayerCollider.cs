/*
 * Passes the hero's contacts on to CheckForEnemyHit, on the endless controller in an infinite
 * level and otherwise on the hero, as long as he is neither gone nor dead.
 */
namespace Velbrand;

/// <summary>How far the hero reaches: reports whom he touches while he attacks, leaps or falls.</summary>
public sealed class PlayerCollider : Component
{
    public PlayerControl? player;

    public override void FirstFrame() => player = LevelManager.Instance?.playerController;

    public override void TouchBegan(in Contact contact) => Tell(contact.Other, Layers.EnemyTouch);

    public override void TouchStayed(in Contact contact) => Tell(contact.Other, Layers.Enemy);

    private void Tell(Collider other, Layer layerOfEndless)
    {
        Layer layer = other.Node.Layer;
        // The layer passed in matters only in an infinite level. Elsewhere both a new and a
        // lasting touch on the Enemy layer are reported, so CheckForEnemyHit runs repeatedly
        // during one contact.
        if (GameManager.Instance.isInfiniteLevel)
        {
            if (layer == layerOfEndless)
                LevelManager.Instance?.qvPlayerController?.CheckForEnemyHit(other);
        }
        else if (layer == Layers.Enemy && player is { Gone: false, isDead: false } hero)
            hero.CheckForEnemyHit(other);
    }
}
