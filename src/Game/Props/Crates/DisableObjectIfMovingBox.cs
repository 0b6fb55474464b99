namespace Velbrand;

/// <summary>Removed, with another object, as soon as the hero comes with a crate: a hint, or an obstacle.</summary>
public sealed class DisableObjectIfMovingBox : Component
{
    public Node? objectToDisable;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void TouchBegan(in Contact contact) => Vanish(contact);

    public override void TouchStayed(in Contact contact) => Vanish(contact);

    private void Vanish(in Contact contact)
    {
        if (!contact.IsHero() || LevelManager.Instance is not { playerController.isInBoxMovingMode: true })
            return;
        objectToDisable?.Active = false;
        Node.Active = false;
    }
}
