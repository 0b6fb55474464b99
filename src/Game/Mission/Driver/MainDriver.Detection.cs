namespace Velbrand;

// The bar that fills while a camera sees the hero.
public sealed partial class MainDriver
{
    public Node CameraDetectionProgressbar = null!;
    public Image cameraProgressFill = null!;

    /// <summary>It fills; else it drains.</summary>
    public bool incrementDetectionProgress;

    /// <summary>Seconds from empty to full, and back.</summary>
    public int heatTime = 6, coolDowntime = 12;

    public void ChangeIncrementState(bool value) => incrementDetectionProgress = value;

    public float GetCameraTimerProgressValue() => cameraProgressFill.Fill;

    public void ResetCameraProgress() => cameraProgressFill.Fill = 0;
}
