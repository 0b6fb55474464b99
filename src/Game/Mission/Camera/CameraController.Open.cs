namespace Velbrand;

// Replace by the real ones.
public sealed partial class CameraController
{
    public BoxCollider? extents;

    public event Action OnEnterARMode
    {
        add => Open.Seam();
        remove => Open.Seam();
    }

    public event Action OnExitARMode
    {
        add => Open.Seam();
        remove => Open.Seam();
    }

    public void InitCameraController() => Open.Seam();

    public void Snap() => Open.Seam();

    public void DisableARModeNoTransition() => Open.Seam();

    public void ResetCameraRoaming() => Open.Seam();
}
