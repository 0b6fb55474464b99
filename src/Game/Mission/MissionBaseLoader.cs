namespace Velbrand;

/// <summary>Puts a mission together, one step after the other: hero, layout, wiring, what a resumed mission had reached, guards.</summary>
public sealed partial class MissionBaseLoader : Component
{
    /// <summary>The layout to show when the scene was opened by itself.</summary>
    public string levelname = "";
    /// <summary>The layout.</summary>
    public Node? levelObject;

    public Node? GetLevelTransfrom() => levelObject;
}
