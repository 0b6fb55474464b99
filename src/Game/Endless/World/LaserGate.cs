namespace Velbrand;

/// <summary>A beam and the box that feeds it. One shot at the box clears the way.</summary>
public sealed class LaserGate : Component, IShootable
{
    public Node beam = null!;

    /// <summary>Shown while the beam is on, and afterwards.</summary>
    public Node[] lit = [], dark = [];

    public void HandleBulletHit()
    {
        beam.Active = false;
        foreach (Node part in lit)
            part.Active = false;
        foreach (Node part in dark)
            part.Active = true;
        Sound.Play("sfx_turret_destroyed");
    }

    public void SetInteractedOnResume() => HandleBulletHit();

    public void Reset()
    {
    }
}
