namespace Velbrand;

/// <summary>The counter of a store: what is for sale drops onto it side by side, and scrolls where there is too much of it.</summary>
internal static class Counter
{
    private const float Edge = 40, Shadow = 12, Height = 40, Fall = 0.1f, Apart = 0.06f;

    /// <param name="cells">Of one size, hanging on the upper left corner of the content.</param>
    /// <param name="content">What the window above it scrolls.</param>
    /// <param name="pitch">From one cell to the next.</param>
    public static void Lay(IReadOnlyList<Area> cells, Area content, float pitch)
    {
        if (cells.Count == 0)
            return;
        float window = content.Node.Parent!.Area!.Width, row = (cells.Count - 1) * pitch + cells[0].Width;
        content.Width = Math.Max(window, row + 2 * Edge);
        content.AnchoredPosition = Vector2.Zero;
        float left = Math.Max(Edge, (window - row + Shadow) / 2);
        for (int i = 0; i < cells.Count; i++)
        {
            Vector2 place = new(left + i * pitch, -Height);
            cells[i].AnchoredPosition = place + new Vector2(0, Height);
            cells[i].SlideTo(place, Fall).After(i * Apart).Ease(Ease.Linear);
        }
    }
}
