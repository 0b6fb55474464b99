namespace Velbrand.Engine;

/// <summary>
/// Sets its children in a row, in their order, as soon as one of them comes, goes, changes its size or its place.
/// Hidden children and those that their <see cref="LayoutElement"/> excludes are left out.
/// </summary>
public sealed class LayoutGroup : Component
{
    private bool isBusy;

    /// <summary>From the top down instead of from left to right.</summary>
    public bool Vertical
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    public float Spacing
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    /// <summary>Free edge on all sides.</summary>
    public float Padding
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    /// <summary>Where the row stands when there is room left.</summary>
    public Spot Align
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    /// <summary>Makes the own rectangle as long as the row: the content of a scroll view.</summary>
    public bool Fits
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    internal override void Joined()
    {
        Node.Row = this;
        if (Node.Area is null)
            Node.Add(new Area { IsMakeshift = true });
        Arrange();
    }

    public override void Enabled() => Arrange();

    internal void Arrange()
    {
        if (isBusy || Node is null || !On || IsLeaving || Node.IsLeaving)
            return;
        isBusy = true;
        float length = RowLength();
        Area area = Node.Area!;
        if (Fits && Vertical)
            area.Height = length;
        else if (Fits)
            area.Width = length;

        Vector2 size = area.Size, align = Align.Part();
        float free = Along(size) - length;
        float at = Padding + free * (Vertical ? 1 - align.Y : align.X);
        foreach (Node child in Node.ChildList)
        {
            if (!Counts(child))
                continue;
            Vector2 own = SizeOf(child);
            float across = Vertical
                ? Padding + (size.X - 2 * Padding - own.X) * align.X
                : Padding + (size.Y - 2 * Padding - own.Y) * (1 - align.Y);
            child.Area!.PutInRow(Vertical ? new(across, at) : new(at, across), own);
            at += Along(own) + Spacing;
        }
        isBusy = false;
    }

    private float RowLength()
    {
        float length = 0;
        int count = 0;
        foreach (Node child in Node.ChildList)
            if (Counts(child))
            {
                length += Along(SizeOf(child));
                count++;
            }
        return length + 2 * Padding + Math.Max(0, count - 1) * Spacing;
    }

    private float Along(Vector2 size) => Vertical ? size.Y : size.X;

    private static bool Counts(Node child) =>
        child is { Active: true, Gone: false, Area: not null } && child.Get<LayoutElement>() is not { On: true, Ignored: true };

    private static Vector2 SizeOf(Node child)
    {
        Vector2 size = child.Area!.Size;
        if (child.Get<LayoutElement>() is not { On: true } element)
            return size;
        return new(element.PreferredWidth ?? size.X, element.PreferredHeight ?? size.Y);
    }
}
