namespace Velbrand.Engine;

/// <summary>How the player likes the window, from one start to the next.</summary>
public sealed class WindowMemory
{
    private const string WidthKey = "WindowWidth", HeightKey = "WindowHeight", WholeKey = "WholeScreen", MaximisedKey = "WindowMaximised";

    private readonly Preferences kept = Preferences.Player;

    /// <param name="room">What the display has for a window; without end where that is unknown.</param>
    public WindowMemory(Vector2 room)
    {
        Size = kept.Int(WidthKey) > 0 ? new(kept.Int(WidthKey), kept.Int(HeightKey)) : FirstSize(room);
        IsWhole = kept.Int(WholeKey) > 0;
        IsMaximised = kept.Int(MaximisedKey) > 0;
    }

    /// <summary>That the player gave it, which it gets back after the whole screen or when it is no longer maximised.</summary>
    public Vector2 Size { get; private set; }

    public bool IsWhole { get; private set; }

    public bool IsMaximised { get; private set; }

    public void Note(Vector2 size, bool isWhole, bool isMaximised)
    {
        IsWhole = isWhole;
        if (isWhole)
            return;
        IsMaximised = isMaximised;
        if (!isMaximised)
            Size = size;
    }

    /// <summary>Two thirds of a large display: on a dense one nobody could read the texts in a small window.</summary>
    private static Vector2 FirstSize(Vector2 room)
    {
        float part = MathF.Min(room.X / 1920, room.Y / 1080);
        return new Vector2(1280, 720) * (float.IsFinite(part) ? MathF.Max(part, 1) : 1);
    }

    /// <summary>At the end, for the next start.</summary>
    public void Keep()
    {
        Set(WidthKey, (int)Size.X);
        Set(HeightKey, (int)Size.Y);
        Set(WholeKey, IsWhole ? 1 : 0);
        Set(MaximisedKey, IsMaximised ? 1 : 0);
    }

    private void Set(string key, int value)
    {
        if (kept.Int(key) != value)
            kept.Set(key, value);
    }
}
