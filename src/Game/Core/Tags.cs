/*
 * Gathers the tag texts as compile-time constants, so that code can use them in case labels and
 * attribute arguments.
 */
namespace Velbrand;

/// <summary>The tags that distinguish objects on one layer.</summary>
public static class Tags
{
    /// <summary>
    /// Each value spells its constant's name exactly; renaming a constant leaves the tag itself
    /// unchanged, while editing the text changes it.
    /// </summary>
    public const string
        Player = "Player",
        Enemy = "Enemy",
        CCCamera = "CCCamera",
        SentryGun = "SentryGun",
        WallTurret = "WallTurret",
        Chopper = "Chopper",
        Computer = "Computer",
        Glass = "Glass",
        Obstacles = "Obstacles",
        Granade = "Granade",
        CufflinkMine = "CufflinkMine",
        MovingCrate = "MovingCrate",
        StairCase = "StairCase",
        EnemyStairCase = "EnemyStairCase",
        LadderBottomCollider = "LadderBottomCollider",
        RoomBounds = "RoomBounds",
        EmptyFloor = "EmptyFloor",
        BlackBox = "BlackBox",
        Chair = "Chair",
        SpriteButton = "SpriteButton";
}
