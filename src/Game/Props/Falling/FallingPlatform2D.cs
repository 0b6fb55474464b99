namespace Velbrand;

/// <summary>The zone under something that falls: it crushes whoever stands there.</summary>
public sealed class FallingPlatform2D : Component
{
    public override void TouchBegan(in Contact contact)
    {
        if (contact.Other is not BoxCollider)
            return;
        var hit = contact.Other.Node;
        if (hit.Layer == Layers.Enemy)
        {
            hit.GetAbove<EnemyPatrol>()?.HitByShootProp();
            hit.GetAbove<QVEnemyPatrol>()?.HitByShootProp();
        }
        else if (hit.Layer == Layers.Hero)
        {
            hit.GetAbove<PlayerControl>()?.MovingPlatformDeathCrush(false);
            hit.GetAbove<QVPlayerControl>()?.MovingPlatformDeathCrush(false);
        }
    }
}
