namespace Velbrand.Engine;

/// <summary>The widgets of a world: who is touched, and where everything stands.</summary>
public sealed class Interface
{
    internal Interface(World world) => World = world;

    internal World World { get; }

    /// <summary>Gives this frame's touches to the widgets under them.</summary>
    internal void Dispatch()
    {
    }

    /// <summary>Places everything that has changed.</summary>
    internal void Layout()
    {
    }

    /// <summary>A node got another parent or another place among its siblings.</summary>
    internal void FamilyChanged(Node node)
    {
    }
}
