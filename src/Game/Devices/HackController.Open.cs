namespace Velbrand;

public enum HackObjectType
{
    None = 0,
    ARCamera = 1,
    SentryGun = 2,
    WallTurret = 3,
}

// Replace by the real one.
public sealed partial class HackController : Component
{
    public HackObjectType hackObjectType;
}
