namespace Velbrand;

// The camera shows one thing after the other, and comes back. For scripts; computers have a tour of their own.
public sealed partial class GameManager
{
    private const float ControlsDelay = 1.5f;

    private List<Node> currentUnlockedObjects = [];
    private int camToMoveIndex;
    private Vector3 camDefaultPos;

    /// <summary>A guard among them dies when he is in the picture.</summary>
    public void PerformCameraMovementAndUnlockObjects(List<Node> objects)
    {
        camDefaultPos = LevelManager.Instance?.cameraController?.GetCameraPosition() ?? default;
        (currentUnlockedObjects, camToMoveIndex) = (objects, 0);
        MoveCamToUnlockedObjPosition();
    }

    public void MoveCamToUnlockedObjPosition()
    {
        if (LevelManager.Instance?.cameraController is not { } view)
            return;
        if (camToMoveIndex < currentUnlockedObjects.Count)
        {
            view.GoToPosition(currentUnlockedObjects[camToMoveIndex++].Position, OnCameMoveAnimStart, MoveCamToUnlockedObjPosition, fasterAnimation: true);
            return;
        }
        view.resetCameraToDefaultPosition(camDefaultPos, fasterAnimation: true);
        if (DialogueController.instance is { } talk)
            StartRoutine(talk.EnableHUDWithDelay(ControlsDelay, null));
    }

    private void OnCameMoveAnimStart()
    {
        if (currentUnlockedObjects[camToMoveIndex - 1].Get<EnemyPatrol>() is not { isEnemyDied: false } guard)
            return;
        guard.enemyBehaviour.playerKill = false;
        guard.Die("HeadBlownDeath", false, 0);
    }
}
