namespace Velbrand;

internal static class HeroContact
{
    /// <summary>His body, not what he reaches with.</summary>
    public static bool IsHeroHimself(this Collider collider) => collider is BoxCollider && collider.Node.Layer == Layers.Hero;
}
