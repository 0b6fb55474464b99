namespace Velbrand;

/// <summary>
/// Is it the hero? Several of his colliders touch the same thing. For whatever waits for him he is his body, so he comes once and goes
/// once; only what he stands on or runs against also meets his feet.
/// </summary>
internal static class HeroContact
{
    /// <summary>Also the one who runs through the tower.</summary>
    public static bool IsHero(this in Contact contact) => contact.Other.IsHero();

    public static bool IsHero(this Collider collider) => collider is BoxCollider && collider.Node.Layer == Layers.Hero;

    public static PlayerControl? Hero(this in Contact contact) => contact.IsHero() ? contact.Other.Node.Get<PlayerControl>() : null;

    public static QVPlayerControl? Runner(this in Contact contact) => contact.IsHero() ? contact.Other.Node.Get<QVPlayerControl>() : null;
}
