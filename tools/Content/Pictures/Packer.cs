namespace Velbrand.Content;

/// <summary>Fills one page from the top: it keeps the lower edge of what lies there and puts the next picture as high as it can.</summary>
internal sealed class Packer(int size, int gap)
{
    private readonly List<(int X, int Y, int Width)> edge = [(gap, gap, size - gap)];

    /// <summary>How much of the page is in use.</summary>
    public int Width { get; private set; }
    public int Height { get; private set; }

    public (int X, int Y)? Place(int width, int height)
    {
        (width, height) = (width + gap, height + gap);
        (int best, int bestY) = (-1, int.MaxValue);
        for (int i = 0; i < edge.Count; i++)
            if (HeightUnder(i, width) is var y && y < bestY && y + height <= size)
                (best, bestY) = (i, y);
        if (best < 0)
            return null;
        int x = edge[best].X;
        Cover(best, x, bestY + height, width);
        (Width, Height) = (Math.Max(Width, x + width), Math.Max(Height, bestY + height));
        return (x, bestY);
    }

    /// <summary>The first free row for something of this width that starts at a step of the edge.</summary>
    private int HeightUnder(int step, int width)
    {
        if (edge[step].X + width > size)
            return int.MaxValue;
        int y = 0;
        for (int left = width; left > 0; left -= edge[step++].Width)
            y = Math.Max(y, edge[step].Y);
        return y;
    }

    private void Cover(int step, int x, int y, int width)
    {
        int end = x + width;
        while (step < edge.Count && edge[step].X + edge[step].Width <= end)
            edge.RemoveAt(step);
        if (step < edge.Count && edge[step].X < end)
            edge[step] = (end, edge[step].Y, edge[step].X + edge[step].Width - end);
        edge.Insert(step, (x, y, width));
    }
}
