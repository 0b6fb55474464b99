/*
 * Holds camera state, part of which the alarm code reads or clears, beside methods that only call
 * Open.Seam.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class CCCameraController
{
    public bool canTrackPlayer;
    public BoxCollider cameraBoxCollider = null!;
    public bool isLeftFacing;
    /// <summary>
    /// Entries may be null; the alarm code skips them.
    /// </summary>
    public SecurityRoom[] hackSources = [];

    /// <summary>
    /// With tutorialCam the first wave comes at 0.08 instead of 0.25, with one guard.
    /// </summary>
    public bool tutorialCam, arHacked, isCameraDead;

    public void CheckAndDie(int damageCount) => Open.Seam();

    public void hackCompleted(Node? sender) => Open.Seam();

    public void disableTimerForCamera() => Open.Seam();

    public void PerformArHack() => Open.Seam();

    public void SetCamStateToHacked() => Open.Seam();

    public void SetCamStateToDestroyed() => Open.Seam();

    public void RelaodCameraFromCheckPoint() => Open.Seam();

    public void ResetCameraSpawnLimitForTutorial() => Open.Seam();
}
