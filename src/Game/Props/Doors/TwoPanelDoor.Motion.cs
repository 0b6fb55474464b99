/*
 * Moves the panels with tweens and settles the door's state when they arrive. TransitionState
 * starts a movement through Swing or Slide; its end leads to Arrived or Closed, which let
 * UpdateState fix the panels and isOpen before the follow-up steps run. Until then isOpen keeps
 * its old value and doorInTransition turns other requests away.
 */
namespace Velbrand;

// How a door opens and closes.
public sealed partial class TwoPanelDoor
{
    private const float Ajar = 90;

    /// <summary>Opens or closes the door, unless it is already moving.</summary>
    /// <param name="xPos">The place of whoever opens it: a swinging door opens away from there.</param>
    /// <param name="isLift">Not used.</param>
    public void TransitionState(bool newIsOpen, float xPos, bool isLift)
    {
        // A request during a movement is dropped, not queued. ResetDoors clears the flag first, so
        // its Close gets past here and replaces the old tweens.
        if (doorInTransition)
            return;
        interactionUpdated = true;
        LevelManager.Instance?.NoteChange(this);
        foreach (Tween tween in tweens)
            tween.Destroy();
        tweens.Clear();
        if (!reloadFromCheckPoint)
            PlaySound(newIsOpen);
        // Without panels no tween would end and clear doorInTransition, so the flag must stay
        // down.
        if (doorPanels.Length == 0)
            return;

        doorInTransition = true;
        doorCollider?.On = !newIsOpen;
        if (newIsOpen)
            ShowLockLights(false);
        if (isSingleDoor)
            Swing(newIsOpen, xPos);
        else
            Slide(newIsOpen);
    }

    /// <summary>Puts the panels exactly in place.</summary>
    public void UpdateState(bool newIsOpen, float angle)
    {
        if (isSingleDoor)
            doorPanels[0].LocalRotation = new Vector3(0, angle, 0);
        else
        {
            for (int i = 0; i < doorPanels.Length; i++)
                doorPanels[i].Position = (newIsOpen ? openState : closedState)[i];
        }
        isOpen = newIsOpen;
    }

    public void DoorOpenComplete()
    {
        OnDoorOpenComplete?.Invoke(this);
        darkRoomInstance?.RevealRoom();
        effectedObject?.unlockRoom();
        if (autoCloseDoor)
            StartRoutine(CloseBehindHero(isOpenedLeftSide));
    }

    public void DoorCloseComplete() => ShowLockLights(true);

    private void Swing(bool newIsOpen, float xPos)
    {
        Node panel = doorPanels[0];
        if (!newIsOpen)
        {
            tweens.Add(panel.TurnLocalTo(Vector3.Zero, duration).Then(Closed));
            return;
        }
        // From x 12 a panel at 10 turns to +90, from x 8 to -90; an equal x counts as the right. A
        // bash cuts 0.3 seconds to 0.1.
        isOpenedLeftSide = xPos >= panel.Position.X;
        float angle = isOpenedLeftSide ? Ajar : -Ajar;
        tweens.Add(panel.TurnLocalTo(new Vector3(0, angle, 0), isDoorBashed ? duration / 3 : duration).Then(() => Arrived(true, angle)));
    }

    private void Slide(bool newIsOpen)
    {
        for (int i = 0; i < doorPanels.Length; i++)
            tweens.Add(doorPanels[i].MoveTo((newIsOpen ? openState : closedState)[i], duration));
        // The panels share one duration, so the first speaks for all. It exists, as
        // TransitionState returns early without panels.
        tweens[0].Then(() => Arrived(newIsOpen, 0));
    }

    private void Arrived(bool nowOpen, float angle)
    {
        UpdateState(nowOpen, angle);
        // A lift's door has no points; its stop waits for both ends.
        if (isOpen || eventSources.Length == 0)
            DoorOpenComplete();
        // Cleared last, so a listener of OnDoorOpenComplete can't move the door at once;
        // CloseBehindHero waits a frame before it closes.
        doorInTransition = false;
    }

    private void Closed()
    {
        UpdateState(false, 0);
        DoorCloseComplete();
        doorInTransition = false;
    }

    private void ShowLockLights(bool status)
    {
        foreach (EventSource point in eventSources)
            point.lockIndicationColorObject?.Active = status;
    }

    private void PlaySound(bool opens)
    {
        (string clip, float spread, float volume) = !opens ? (sfxClose, 0.1f, 1) : isDoorBashed ? (sfxKick, 0.15f, 0.6f) : (sfxOpen, 0.1f, 1);
        Sound.Play(clip, Sound.PitchWithin(spread), volume);
    }
}
