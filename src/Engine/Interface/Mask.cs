namespace Velbrand.Engine;

/// <summary>Shows what lies below its node only inside its rectangle.</summary>
public sealed class Mask : Component
{
    internal override void Joined()
    {
        Node.Window = this;
        if (Node.Area is null)
            Node.Add(new Area { IsMakeshift = true });
    }
}
