namespace Velbrand;

// Rockets and darts: replace by the real ones.
public sealed partial class Gun
{
    public void ShootPoisonDart() => Open.Seam();

    private void LaunchRocket(in Aim aim) => Open.Seam();
}
