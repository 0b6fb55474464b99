namespace Velbrand.Engine;

/// <summary>A tree of objects read from a document: a scene, a template, a screen, a level.</summary>
public sealed class Blueprint
{
    internal void BuildScene(World world)
    {
    }
}
