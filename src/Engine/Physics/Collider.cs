namespace Velbrand.Engine;

/// <summary>A shape on an object. Trigger colliders notice and are noticed; solid ones push.</summary>
public abstract class Collider : Component
{
    public bool Trigger { get; set; }
}
