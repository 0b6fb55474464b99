namespace Velbrand.Engine;

/// <summary>Values on their way from one to another.</summary>
public sealed class Tweens
{
    internal Tweens(World world) => World = world;

    internal World World { get; }

    internal void Run()
    {
    }
}
