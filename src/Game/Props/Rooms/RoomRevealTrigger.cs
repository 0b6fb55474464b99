/*
 * Reveals the dark room at the hero's first contact and notes the change for the resume record.
 * The triggered flag blocks later contacts until Undo or ResetTrigger clears it. Redo restores the
 * flag alone and does not touch the room.
 */
namespace Velbrand;

/// <summary>A zone that shows a dark room once, when the hero walks in.</summary>
public sealed class RoomRevealTrigger : Component, IRecorded
{
    public DarkRoomBehaviour? darkRoom;
    public bool triggered;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void TouchBegan(in Contact contact)
    {
        if (triggered || !contact.IsHero())
            return;
        triggered = true;
        darkRoom?.RevealRoom();
        LevelManager.Instance?.NoteChange(this);
    }

    InteractableType IRecorded.Kind => InteractableType.kRoomRevealTrigger;

    void IRemembered.Undo() => ResetTrigger();

    void IRecorded.Redo(InteractableObject end) => triggered = true;

    public void ResetTrigger() => triggered = false;
}
