/*
 * Finds the largest size at which the text fits its room, then gives each line its place. Set
 * calls LargestThatFits and then Place; every try in between breaks the lines anew and overwrites
 * the lines and Extent, so these belong to the last size tried.
 */
namespace Velbrand.Engine;

// Where lines end and where they stand.
public sealed partial class TextBlock
{
    private float LargestThatFits()
    {
        // Fits comes first even for a text that never shrinks, because it also fills the lines.
        if (Fits(style.Size) || style.MinSize <= 0 || style.MinSize >= style.Size)
            return style.Size;
        float small = style.MinSize, large = style.Size;
        // From 40 down to 20 this takes six halvings, until the gap of 0.3125 is below 0.4.
        while (large - small > style.Size * 0.01f)
        {
            float middle = (small + large) / 2;
            if (Fits(middle))
                small = middle;
            else
                large = middle;
        }
        // The last try may have been a size too large, so the lines are broken again for the one
        // returned.
        Fits(small);
        return small;
    }

    /// <summary>Breaks the lines for a size; answers whether they stay in their room.</summary>
    private bool Fits(float size) => Fits(size, insidePhrases: false) || Fits(size, insidePhrases: true);

    private bool Fits(float size, bool insidePhrases)
    {
        const float nearly = 0.01f;
        float width = room.X > 0 ? room.X + nearly : float.PositiveInfinity, height = room.Y > 0 ? room.Y + nearly : float.PositiveInfinity;
        BreakLines(size, style.Wrap ? width : float.PositiveInfinity, insidePhrases, out bool cutsWords);
        float widest = 0;
        foreach (Line line in lines)
            widest = MathF.Max(widest, line.Width);
        Extent = new(widest, lines.Count * Typeface.LineHeight * size);
        // A single line is as high as its letters look, whatever room it has.
        return !cutsWords && widest <= width && (lines.Count == 1 || Extent.Y <= height);
    }

    private void BreakLines(float size, float width, bool insidePhrases, out bool cutsWords)
    {
        lines.Clear();
        cutsWords = false;
        int start = 0, breakAt = 0;
        float x = 0, seen = 0, seenAtBreak = 0;
        for (int i = 0; i < letters.Count; i++)
        {
            Letter letter = letters[i];
            float end = x + letter.Advance * size;
            bool isSeen = letter.Break is Break.Never or Break.After or Break.InPhrase;
            // A line keeps at least one letter, however narrow the room, or the loop would not get
            // on.
            if (end > width && isSeen && i > start)
            {
                // Back to the last place where a line may end, or into the word where there is none.
                cutsWords |= breakAt == start;
                (int to, float lineWidth) = breakAt > start ? (breakAt, seenAtBreak) : (i, seen);
                lines.Add(new(start, to, lineWidth));
                i = to - 1;
                (start, breakAt, x, seen) = (to, to, 0, 0);
                continue;
            }
            if (isSeen)
                seen = end;
            // With letters and blank 5 wide and a room of 20, "ab cd" breaks before "c", and the
            // first line is 10 wide without its blank.
            if (letter.Break != Break.Never && (insidePhrases || letter.Break != Break.InPhrase))
                (breakAt, seenAtBreak) = (i + 1, seen);
            x = end + style.Spacing;
            if (letter.Break == Break.Always)
            {
                lines.Add(new(start, i + 1, seen));
                (start, breakAt, x, seen) = (i + 1, i + 1, 0, 0);
            }
        }
        // Blanks at the very end do count here, so that End stands behind them.
        lines.Add(new(start, letters.Count, MathF.Max(0, x - style.Spacing)));
    }

    private void Place()
    {
        float height = Typeface.LineHeight * Size, top = (room.Y - Extent.Y) * style.Align.Y;
        for (int i = 0; i < lines.Count; i++)
            lines[i] = lines[i] with { At = new((room.X - lines[i].Width) * style.Align.X, top + i * height + typeface.Ascent * Size) };
        // There is a last line even for an empty text.
        End = lines[^1].At + new Vector2(lines[^1].Width, 0);
    }
}
