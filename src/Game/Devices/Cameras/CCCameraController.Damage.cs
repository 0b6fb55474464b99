namespace Velbrand;

// Shots and computers put a camera out of order; a checkpoint brings it back.
public sealed partial class CCCameraController
{
    private static readonly Vector3 barPlace = new(4, 4, 0);

    public Clickable? shootIcon, hackIcon;

    private EnemyBar? life;
    private int lives;

    /// <summary>Whether the camera was blind at the last checkpoint: hacked through the glasses, or out of order.</summary>
    private bool wasHacked, wasOff;

    public void CheckAndDie(int damage)
    {
        if (isCameraDead || Mission is not { } mission)
            return;
        if (RoomOnScreen is { } room)
            mission.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloorFromCamera(room.Node);
        UpdateHealth(damage);
        CameraShake.Crash();
        if (lives > 0)
            return;
        isCameraDead = true;
        // A grenade may go off while the hero hacks it.
        hacking?.Stop();
        Sound.Play("sfx_camera_destroyed");
        hackCompleted(null);
        if (tutorialCam)
            ARTutorial.Running?.GiveWay();
        Credit(mission);
        mission.NoteChange(this, DefenseSaveState.Destroyed);
    }

    /// <summary>Shuts the camera down: it was destroyed, or a computer that switches it off was hacked.</summary>
    public void hackCompleted(Node? sender)
    {
        if (!canTrackPlayer)
            return;
        shootIcon?.Show(false);
        hackIcon?.Show(false);
        EndAlarm();
        RemoveHackSign();
        life?.IsShown = false;
        ShowBroken(true);
        cameraVision?.Active = false;
        cameraProjectorShadow?.Active = false;
        disableAlarmTriggers();
    }

    /// <summary>The mission resumes from a checkpoint after the camera was destroyed.</summary>
    public void SetCamStateToDestroyed()
    {
        lives = 0;
        isCameraDead = true;
        hackCompleted(null);
        if (Mission is { } mission)
            Credit(mission);
    }

    /// <summary>The hero is revived at a checkpoint before that: the camera watches as at the start.</summary>
    public void RelaodCameraFromCheckPoint()
    {
        hacking?.Stop();
        hacking = null;
        arHacked = isCameraDead = playerDetected = isFirstSent = isSecondSent = false;
        canTrackPlayer = true;
        PaintLight(isHacked: false);
        cameraVision?.Active = true;
        cameraProjectorShadow?.Active = true;
        lives = Numbers.Health;
        life?.IsShown = true;
        life?.Show(lives);
        life?.Loss?.Forget();
        RemoveHackSign();
        if (tutorialCam)
            tutSpawnLimit = 1;
        ShowBroken(false);
        Sweep(true);
    }

    InteractableType IRecorded.Kind => InteractableType.kCamera;

    Node IRecorded.RecordedAt => Holder;

    void IRemembered.Remember() => (wasHacked, wasOff) = (arHacked, !canTrackPlayer);

    void IRemembered.Undo()
    {
        RelaodCameraFromCheckPoint();
        if (wasHacked)
            SetCamStateToHacked();
        if (wasOff)
            hackCompleted(null);
    }

    void IRecorded.Redo(InteractableObject end)
    {
        if (end.defenseSaveState == DefenseSaveState.Hacked)
            SetCamStateToHacked();
        else if (end.defenseSaveState == DefenseSaveState.Destroyed)
            SetCamStateToDestroyed();
    }

    /// <summary>The hero holds a gun, and no lesson needs the camera whole.</summary>
    private bool MayBeShot(PlayerControl hero) =>
        hero.IsGunEquipped && (GameManager.Instance.hardLevelSelected || !tutorialCam || tutorialShoot);

    private void UpdateHealth(int damage)
    {
        lives = Math.Max(0, lives - damage);
        life?.Show(lives);
        if (arHacked)
            life?.MarkHacked();
        Mission?.NoteForRevive(this);
    }

    private void ShowBroken(bool isBroken)
    {
        foreach (Node piece in effectedObjects)
            piece.Active = isBroken;
        if (rotatingCamera?.Get<Animator>() is not { } model)
            return;
        model.On = true;
        model.Set("CameraDead", isBroken);
    }

    private static void Credit(LevelManager mission) => mission.objectiveController.UpdateObjective(ObjectiveType.DestroyCamera);

    private void SetUpHealth()
    {
        lives = Numbers.Health;
        if (World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/HealthProgress")?.Build(parent: Holder) is not { } frame)
            return;
        frame.LocalPosition = barPlace;
        life = EnemyBar.OverDevice(this, frame.Find("Health1")!, lives);
    }
}
