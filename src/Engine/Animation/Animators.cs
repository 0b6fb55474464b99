namespace Velbrand.Engine;

/// <summary>Lets all animators take their step, in the order in which they came to life.</summary>
internal sealed class Animators(World world)
{
    internal World World => world;

    internal void Run()
    {
    }
}
