/*
 * Answers the camera's public calls with one-line bodies that hand over to Open.Seam. None of
 * these passes on its arguments, so places, rooms and callbacks go no further than the signature.
 * GetCameraPosition reads the node itself, and Told raises the events of the glasses.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class CameraController
{
    public void InitCameraController() => Open.Seam();

    public void Snap() => Open.Seam();

    public void setRoomExtents(BoxCollider goRoom) => Open.Seam();

    public void resetRoomExtents() => Open.Seam();

    public void AddEnemyToCombatantList(Node enemy) => Open.Seam();

    public void RemoveEnemyFromCombatantList(Node enemy) => Open.Seam();

    public void OnTrajectoryStart() => Open.Seam();

    public void FollowTrejectory(Callback? OnTargetReached, Vector3 destination) => Open.Seam();

    public void OnTrajectoryEnd() => Open.Seam();

    public void OnJumpEnd() => Open.Seam();

    public void ShowInvisibleEnemiesIndicator(List<EnemyPatrol> roomEnemies) => Open.Seam();

    public void setReversePan() => Open.Seam();

    public void resetPan() => Open.Seam();

    public void EnableARMode() => Open.Seam();

    public void DisableARMode() => Open.Seam();

    public void DisableARModeNoTransition() => Open.Seam();

    /// <summary>
    /// Without default values here, a caller has to give both flags.
    /// </summary>
    public void GoToPosition(Vector3 position, Callback? OnTargetReached, Callback? OnSourceReached, bool fasterAnimation, bool zoom) => Open.Seam();

    public void resetCameraToDefaultPosition(Vector3 camPos, Callback? OnTargetReached, bool fasterAnimation) => Open.Seam();

    public void SetMaxZoomDistance(Vector3 targetPosition, Callback? OnTargetReached, float duration, bool checkForMovementEnable) => Open.Seam();

    public void SnapCinematicZoomEffect(Callback? OnTargetReached, Vector3 position, float duration, bool checkForMovementEnable) => Open.Seam();

    public void StopRoomFollow() => Open.Seam();

    public void ResetCameraRoaming() => Open.Seam();

    /// <summary>
    /// The result comes from Open.Seam, which is given false; the field isRoaming is not read.
    /// </summary>
    public bool IsRoaming() => Open.Seam(false);

    public void SetMinZoomDistance(float value) => Open.Seam();

    public void ResetMinZoomDistance() => Open.Seam();

    /// <summary>
    /// Read at the moment of the call, so during a move it is a point on the way. Z holds the
    /// depth, which resetCameraToDefaultPosition takes as well.
    /// </summary>
    public Vector3 GetCameraPosition() => Node.Position;

    /// <summary>
    /// Entering comes before leaving; without subscribers nothing happens, and WearsGlasses stays
    /// as it was.
    /// </summary>
    private void Told()
    {
        OnEnterARMode?.Invoke();
        OnExitARMode?.Invoke();
    }
}
