namespace Velbrand.Engine;

/// <summary>All that can be touched. Time passes only in steps; queries answer for the very moment.</summary>
public sealed class PhysicsSpace
{
    internal PhysicsSpace(World world) => World = world;

    internal World World { get; }

    /// <summary>Before the physics-step calls: bodies stand at their exact places again.</summary>
    internal void BeginStep()
    {
    }

    /// <summary>Moves the bodies, then tells the contacts.</summary>
    internal void Step()
    {
    }

    /// <summary>For the rest of the frame moving bodies stand between their last two places.</summary>
    internal void ShowBetweenSteps(float part)
    {
    }

    internal void Moved(Node node)
    {
    }

    internal void ShownChanged(Node node)
    {
    }

    internal void LayerChanged(Node node)
    {
    }

    internal void Left(Node node)
    {
    }
}
