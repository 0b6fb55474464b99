namespace Velbrand;

/// <summary>What a tap on an icon in the world does.</summary>
public enum ClickableType
{
    kActionNone = 0,
    kActionDoor = 1,
    kActionStairCase = 2,
    kActionElevator = 4,
    kActionLadder = 5,
    kActionHider = 6,
    kActionEnemyStab = 7,
    kActionEnemyShoot = 8,
    kActionEnemyStun = 9,
    kActionEnemyKnife = 10,
    kActionEnemyMelee = 11,
    kActionCollectSafe = 12,
    kActionHackSystem = 13,
    kActionEnemyShoeKnife = 14,
    kActionEnemyLasso = 15,
    kActionEnemyPoisonDart = 16,
    kActionEnemyHandActionIcon = 17,
    kActionCameraShoot = 18,
    kActionSentryGunShoot = 19,
    kActionBarrelGunShoot = 20,
    kActionCameraHack = 21,
    kActionSentryGunHack = 22,
    kActionMovingBox = 23,
    kActionShootableProp = 24,
}

public static class ClickableTypes
{
    /// <summary>Actions against guards, devices and things that burst or fall.</summary>
    public static bool IsAttack(this ClickableType type) => type is ClickableType.kActionEnemyStab or ClickableType.kActionEnemyShoot
        or ClickableType.kActionEnemyKnife or ClickableType.kActionEnemyMelee or ClickableType.kActionShootableProp
        or (>= ClickableType.kActionEnemyShoeKnife and <= ClickableType.kActionSentryGunHack);

    /// <summary>The hero has to stand beside the guard.</summary>
    public static bool IsBlow(this ClickableType type) => type.IsAttack() && !type.IsDoneFromAfar();

    /// <summary>Shots and hacks, for which the hero need not be there.</summary>
    public static bool IsDoneFromAfar(this ClickableType type) => type is ClickableType.kActionEnemyShoot or ClickableType.kActionEnemyPoisonDart
        or ClickableType.kActionShootableProp or (>= ClickableType.kActionCameraShoot and <= ClickableType.kActionSentryGunHack);
}
