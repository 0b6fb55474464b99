/*
 * Hides its own node and objectToDisable when the hero touches it in box moving mode, and notes
 * the change so that Undo can show both again and Redo can hide them.
 */
namespace Velbrand;

/// <summary>Removed, with another object, as soon as the hero comes with a crate: a hint, or an obstacle.</summary>
public sealed class DisableObjectIfMovingBox : Component, IRecorded
{
    public Node? objectToDisable;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void TouchBegan(in Contact contact) => Vanish(contact);

    /// <summary>
    /// Also checked during contact, because the hero may already stand inside when he takes hold of
    /// a crate.
    /// </summary>
    public override void TouchStayed(in Contact contact) => Vanish(contact);

    InteractableType IRecorded.Kind => InteractableType.kDisableObjectOnTrigger;

    void IRemembered.Undo() => Show(true);

    void IRecorded.Redo(InteractableObject end) => Show(false);

    private void Vanish(in Contact contact)
    {
        if (!contact.IsHero() || LevelManager.Instance is not { playerController.isInBoxMovingMode: true } mission)
            return;
        mission.NoteChange(this);
        Show(false);
    }

    private void Show(bool isShown)
    {
        objectToDisable?.Active = isShown;
        Node.Active = isShown;
    }
}
