namespace Velbrand;

// For levels and animations that want more of a camera than it does by itself.
public sealed partial class CCCameraController
{
    private DeviceWords? words;

    public void EnableTextPopUp() => (words ??= new DeviceWords(this, new(4, 10, 0))).Show();

    public void DisableTextPopUp() => words?.Hide();

    /// <summary>Mends the model alone.</summary>
    public void CameraRepairMesh()
    {
        ShowBroken(false);
        Sweep(false);
    }

    public void PlayPlayerFallDownSound() => Sound.Play("sfx_body_hit_floor");

    public void alertDismissed(bool status)
    {
        if (!status)
            Mission?.LevelFailed();
    }
}
