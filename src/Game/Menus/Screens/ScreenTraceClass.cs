namespace Velbrand;

/// <summary>Where a screen comes from, so that it can be shown again.</summary>
public sealed class ScreenTraceClass
{
    /// <summary>Made from a template; else it waits hidden below the main canvas.</summary>
    public bool IsLoadFromResources;
    public string Path = "";
    public object? Data;
    public string Identifier = "";

    /// <summary>The screen itself as soon as it has been opened: others may bear its name.</summary>
    public Node? Screen;

    public ScreenTraceClass()
    {
    }

    public ScreenTraceClass(ScreenTraceClass other) =>
        (IsLoadFromResources, Path, Data, Identifier, Screen) = (other.IsLoadFromResources, other.Path, other.Data, other.Identifier, other.Screen);
}

/// <summary>From where a screen comes in.</summary>
public enum EScreenAnimation
{
    None = -1,
    Right,
    RightReverse,
    Left,
    LeftReverse,
    Top,
    TopReverse,
    Bottom,
    BottomReverse,
}
