namespace Velbrand;

// What props, devices and enemies write into the hero.
public sealed partial class PlayerControl
{
    public Node? balconyObject;
    /// <summary>What the hero aims at, or whom he frees.</summary>
    public Node? TargtedEnemy;

    public MovingPlatform? movingPlatform;
    public bool isOnMovingPlatform => movingPlatform is not null;

    public IExplosive? nearExplosiveBarrel;
    public bool isNearToExplosiveBarrel => nearExplosiveBarrel is not null;

    public bool OnInclinedPath, inAirBlowerRoom;
    public bool inGasRoom;
    /// <summary>The acid is dealing its damage right now.</summary>
    public bool chemicalBarrelDamage;
    /// <summary>A sentry gun or wall turret has the hero in its sights.</summary>
    public bool isSentryGunTargeting;
    /// <summary>A story character holds the hero during a scene.</summary>
    public bool PausedByNarratveEnemy;
}
