namespace Velbrand;

// For scripts: the camera shows what they name.
public sealed partial class GameManager
{
    private const float ControlsDelay = 1.5f;

    private readonly CameraTour tour = new() { HurriesBack = true, Ended = ReturnControls };

    /// <summary>A guard among them dies when he is in the picture.</summary>
    public void PerformCameraMovementAndUnlockObjects(List<Node> objects) => tour.Begin(objects, OnCameMoveAnimStart, isFast: true);

    public void MoveCamToUnlockedObjPosition() => tour.GoOn();

    /// <summary>The camera has arrived.</summary>
    private static void OnCameMoveAnimStart(Node shown)
    {
        if (shown.Get<EnemyPatrol>() is not { isEnemyDied: false } guard)
            return;
        guard.enemyBehaviour.playerKill = false;
        guard.Die(new() { Clip = DeathClip.HeadBlown });
    }

    private static void ReturnControls()
    {
        if (DialogueController.instance is { } talk)
            Instance.StartRoutine(talk.EnableHUDWithDelay(ControlsDelay, null));
    }
}
