namespace Velbrand;

// What guns need of the devices that shoot, or are shot at: replace by the real ones.
public sealed partial class SentryGun
{
    public Node? targetObject;
    public Vector3 targetPosition;

    public int GetSentryGunDamageValue() => Open.Seam(0);
}

public sealed partial class WallTurret
{
    public Node? targetObject;
    public Vector3 targetPosition;

    public int GetTurretDamageValue() => Open.Seam(0);
}
