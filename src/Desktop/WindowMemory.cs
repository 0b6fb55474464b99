namespace Velbrand.Desktop;

/// <summary>How large the player likes the window, from one start to the next.</summary>
internal sealed class WindowMemory
{
    private const string WidthKey = "WindowWidth", HeightKey = "WindowHeight", WholeKey = "WholeScreen";

    private readonly Preferences kept = Preferences.Player;

    public WindowMemory()
    {
        Size = kept.Int(WidthKey) > 0 ? new(kept.Int(WidthKey), kept.Int(HeightKey)) : new(1280, 720);
        IsWhole = kept.Int(WholeKey) > 0;
    }

    /// <summary>Of the window, also while the game takes up the whole screen.</summary>
    public Vector2 Size { get; private set; }

    public bool IsWhole { get; private set; }

    public void Note(Vector2 size, bool isWhole)
    {
        IsWhole = isWhole;
        if (!isWhole)
            Size = size;
    }

    /// <summary>At the end, for the next start.</summary>
    public void Keep()
    {
        if (Size == new Vector2(kept.Int(WidthKey), kept.Int(HeightKey)) && IsWhole == kept.Int(WholeKey) > 0)
            return;
        kept.Set(WidthKey, (int)Size.X);
        kept.Set(HeightKey, (int)Size.Y);
        kept.Set(WholeKey, IsWhole ? 1 : 0);
    }
}
