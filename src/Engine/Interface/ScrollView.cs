namespace Velbrand.Engine;

/// <summary>
/// A window onto something larger, which a finger drags: it stops at the edges and when the finger does. What lies outside the
/// window is neither seen nor touched.
/// </summary>
public sealed class ScrollView : Component, IDragged, IWheeled
{
    /// <summary>Part of the window that a notch of the wheel goes on.</summary>
    private const float Notch = 0.2f;

    private Vector2 lastSize;

    public Area? Content { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    public bool Draggable { get; set; } = true;

    /// <summary>
    /// Which part is seen: (0, 0) = left and lower end, (1, 1) = right and upper end. Code may go beyond the ends; a finger cannot.
    /// </summary>
    [Derived]
    public Vector2 Position
    {
        get
        {
            Vector2 hidden = Hidden, gone = LowerLeft;
            return new(hidden.X > 0 ? -gone.X / hidden.X : 0, hidden.Y > 0 ? -gone.Y / hidden.Y : 1);
        }
        set
        {
            if (Content is { } content)
                content.AnchoredPosition += -value * Vector2.Max(Hidden, Vector2.Zero) - LowerLeft;
        }
    }

    /// <summary>How much larger the content is than the window.</summary>
    private Vector2 Hidden => Content is { } content ? content.Size - Node.Area!.Size : Vector2.Zero;

    /// <summary>From the window's lower left corner to that of the content.</summary>
    private Vector2 LowerLeft
    {
        get
        {
            if (Content is not { } content)
                return Vector2.Zero;
            // It may hang on something between the two.
            Vector3 place = Node.ToLocal(content.Node.ToWorld(new Vector3(content.Corner, 0)));
            return new Vector2(place.X, place.Y) - Node.Area!.Corner;
        }
    }

    internal override void Joined()
    {
        Node.Window = this;
        if (Node.Area is null)
            Node.Add(new Area { IsMakeshift = true });
    }

    public void DragBegan(in Press press)
    {
    }

    public void Dragged(in Press press)
    {
        if (!Draggable || Content is not { } content)
            return;
        Vector2 way = content.FromScreen(press.Point) - content.FromScreen(press.Point - press.Moved);
        content.AnchoredPosition += new Vector2(Horizontal ? way.X : 0, Vertical ? way.Y : 0);
        Clamp();
    }

    public void DragEnded(in Press press)
    {
    }

    public void Wheeled(float notches)
    {
        if (!Draggable || Content is not { } content)
            return;
        Vector2 way = new Vector2(notches, -notches) * Notch * Node.Area!.Size;
        content.AnchoredPosition += Vertical ? new Vector2(0, way.Y) : new(Horizontal ? way.X : 0, 0);
        Clamp();
    }

    /// <summary>A list that got shorter must not leave an empty window.</summary>
    public override void LateFrame()
    {
        if (Content is not { } content || content.Size == lastSize)
            return;
        lastSize = content.Size;
        Clamp();
    }

    /// <summary>Content that is smaller than the window stays at its left and upper edge.</summary>
    private void Clamp()
    {
        Vector2 hidden = Hidden, now = LowerLeft;
        float x = hidden.X > 0 ? Math.Clamp(now.X, -hidden.X, 0) : 0;
        float y = hidden.Y > 0 ? Math.Clamp(now.Y, -hidden.Y, 0) : -hidden.Y;
        Content!.AnchoredPosition += new Vector2(Horizontal ? x - now.X : 0, Vertical ? y - now.Y : 0);
    }
}
