namespace Velbrand;

/// <summary>The zone under something that falls: it crushes everybody in it.</summary>
public sealed class FallingPlatform2D : Component
{
    public override void TouchBegan(in Contact contact)
    {
        contact.Hero()?.MovingPlatformDeathCrush(false);
        contact.Runner()?.MovingPlatformDeathCrush(false);
        if (contact.Other is not BoxCollider { Node: { } hit } || hit.Layer != Layers.Enemy)
            return;
        hit.GetAbove<EnemyPatrol>()?.HitByShootProp();
        hit.GetAbove<QVEnemyPatrol>()?.HitByShootProp();
    }
}
