namespace Velbrand;

// What props, devices and enemies write into him.
public sealed partial class PlayerControl
{
    public Node? balconyObject;
    /// <summary>What he aims at, or whom he frees.</summary>
    public Node? TargtedEnemy;

    public MovingPlatform? movingPlatform;
    public bool isOnMovingPlatform;

    public IExplosive? nearExplosiveBarrel;
    public bool isNearToExplosiveBarrel;

    public bool isAtDoor, OnInclinedPath, inAirBlowerRoom;
    public bool inGasRoom;
    /// <summary>The acid deals its damage right now.</summary>
    public bool chemicalBarrelDamage;
    /// <summary>A sentry gun or wall turret has him in its sights.</summary>
    public bool isSentryGunTargeting;
    /// <summary>A story character holds him during its scene.</summary>
    public bool PausedByNarratveEnemy;
}
