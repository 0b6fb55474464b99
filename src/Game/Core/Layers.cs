/*
 * Gives each layer a static field, so that code refers to layers without repeating their names as
 * strings. The field initialisers make the names known to Layer, and LayerRules runs them
 * explicitly before it reads "layers.json", which refers to layers by name.
 */
namespace Velbrand;

/// <summary>The layers of the game. Their purposes, and which of them touch each other, are in "layers.json".</summary>
public static class Layers
{
    /// <summary>
    /// A renamed layer must be renamed in "layers.json" too: LayerRules throws a FormatException
    /// for a name that Layer does not know.
    /// </summary>
    public static readonly Layer
        Default = Layer.Default,
        Ground = Layer.Named("Ground"),
        Trigger = Layer.Named("Trigger"),
        Room = Layer.Named("Room"),
        WallwithDoor = Layer.Named("WallwithDoor"),
        Hero = Layer.Named("Hero"),
        HeroTouch = Layer.Named("HeroTouch"),
        Enemy = Layer.Named("Enemy"),
        EnemyTouch = Layer.Named("EnemyTouch"),
        HitBox = Layer.Named("HitBox"),
        HeroBullet = Layer.Named("HeroBullet"),
        EnemyBullet = Layer.Named("EnemyBullet"),
        SentryGunBullet = Layer.Named("SentryGunBullet"),
        WallTurretBullet = Layer.Named("WallTurretBullet"),
        Weapon = Layer.Named("Weapon"),
        Explosives = Layer.Named("Explosives"),
        SentryGun = Layer.Named("SentryGun"),
        WallTurret = Layer.Named("WallTurret"),
        Clinging = Layer.Named("Clinging"),
        EnemyBlocker = Layer.Named("EnemyBlocker"),
        Balcony = Layer.Named("Balcony"),
        Swingable = Layer.Named("Swingable"),
        SpriteButton = Layer.Named("SpriteButton"),
        AREffected = Layer.Named("AREffected"),
        UI = Layer.Named("UI");
}
