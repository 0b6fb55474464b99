namespace Velbrand;

// For levels and animations that control a camera directly.
public sealed partial class CCCameraController
{
    private DeviceWords? words;

    public void EnableTextPopUp() => (words ??= new DeviceWords(this, new(4, 10, 0))).Show();

    public void DisableTextPopUp() => words?.Hide();

    /// <summary>Repairs only the model.</summary>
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
