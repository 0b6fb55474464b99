namespace Velbrand;

/// <summary>What can be hacked through the glasses.</summary>
public enum HackObjectType
{
    None = 0,
    ARCamera = 1,
    SentryGun = 2,
    WallTurret = 3,
}
