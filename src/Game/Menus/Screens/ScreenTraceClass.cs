namespace Velbrand;

/// <summary>Where a screen comes from, so that it can be shown again.</summary>
public sealed class ScreenTraceClass
{
    /// <summary>Made from a template; else it waits hidden below the main canvas.</summary>
    public bool IsLoadFromResources;
    public string Path = "";
    public object? Data;
    public string Identifier = "";

    public ScreenTraceClass()
    {
    }

    public ScreenTraceClass(ScreenTraceClass other) =>
        (IsLoadFromResources, Path, Data, Identifier) = (other.IsLoadFromResources, other.Path, other.Data, other.Identifier);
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
