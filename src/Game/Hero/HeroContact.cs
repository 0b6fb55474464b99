namespace Velbrand;

/// <summary>
/// Is it the hero? Several of his colliders touch the same thing. A trigger that waits for him meets only his body, so he enters once and leaves
/// once; the floor he stands on and the things he runs against also meet his feet.
/// </summary>
internal static class HeroContact
{
    /// <summary>Also true of the hero who runs through the tower.</summary>
    public static bool IsHero(this in Contact contact) => contact.Other.IsHero();

    public static bool IsHero(this Collider collider) => collider is BoxCollider && collider.Node.Layer == Layers.Hero;

    public static PlayerControl? Hero(this in Contact contact) => contact.IsHero() ? contact.Other.Node.Get<PlayerControl>() : null;

    public static QVPlayerControl? Runner(this in Contact contact) => contact.IsHero() ? contact.Other.Node.Get<QVPlayerControl>() : null;
}
