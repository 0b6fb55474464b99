namespace Velbrand;

/// <summary>The guns of a replay.</summary>
public sealed class SentryGunObjectsController : Component
{
    public List<SentryGun> sentryGunsList = [];
    public List<WallTurret> wallTurretsList = [];
}
