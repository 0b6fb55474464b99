/*
 * Leads the camera through a chain of moves, each started by the callback of the one before. The
 * hero's touch switches the listed objects on and sends the camera to toPosition; if there is an
 * extra place, that and the hero come next. After a pause the camera is released. The mission is
 * told of the touch, and the zone can be undone or redone through IRecorded.
 */
namespace Velbrand;

/// <summary>A zone that shows the player a place, once, when the hero first walks in, and starts what is to be seen there.</summary>
public sealed class CameraPanTrigger : Component, IRecorded
{
    private const float TimeToLetGo = 1;

    public Vector3 toPosition;
    /// <summary>Shown after the first place; zero: none.</summary>
    public Vector3 extraPanPosition;
    public bool fastAnimation, zoom;
    public Node[] objectsToEnable = [];
    public Animator[] animatorsToEnable = [];
    public bool triggered;

    private static CameraController? View => LevelManager.Instance?.cameraController;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void TouchBegan(in Contact contact)
    {
        if (triggered || !contact.IsHero() || LevelManager.Instance is not { } mission)
            return;
        triggered = true;
        SwitchObjects(true);
        View?.GoToPosition(toPosition, null, OnPanCompleted, fastAnimation, zoom);
        mission.NoteChange(this);
    }

    InteractableType IRecorded.Kind => InteractableType.kCameraPanTrigger;

    void IRemembered.Undo() => ResetTrigger();

    /// <summary>
    /// Restores only the outcome: the objects are on and the zone counts as used, but the camera
    /// does not move.
    /// </summary>
    void IRecorded.Redo(InteractableObject end)
    {
        triggered = true;
        SwitchObjects(true);
    }

    /// <summary>After a revive the zone may show the place again.</summary>
    public void ResetTrigger()
    {
        triggered = false;
        SwitchObjects(false);
    }

    public void OnPanCompleted()
    {
        if (extraPanPosition == Vector3.Zero)
        {
            DelayCameraReset();
            return;
        }
        View?.GoToPosition(extraPanPosition, null, MoveCameraToPlayerPosition, fastAnimation);
        // The extra place is used up here: after ResetTrigger, the next touch shows toPosition
        // alone.
        extraPanPosition = Vector3.Zero;
    }

    /// <summary>
    /// The hero's place is read when this move starts, not when he touched the zone.
    /// </summary>
    public void MoveCameraToPlayerPosition()
    {
        if (LevelManager.Instance?.playerController is { } hero)
            View?.GoToPosition(hero.Node.Position, null, DelayCameraReset, fastAnimation);
    }

    public void DelayCameraReset() => Later(TimeToLetGo, ResetCameraMovement);

    public void ResetCameraMovement() => View?.ResetCameraRoaming();

    private void SwitchObjects(bool isOn)
    {
        foreach (Node one in objectsToEnable)
            one.Active = isOn;
        foreach (Animator animator in animatorsToEnable)
        {
            // An animator with a crane dispatcher is switched through that, not through On:
            // EnableAnimator for on, Raise for off.
            if (animator.Node.Get<CraneAnimationEventDispatcher>() is not { } crane)
                animator.On = isOn;
            else if (isOn)
                crane.EnableAnimator();
            else
                crane.Raise();
        }
    }
}
