namespace Velbrand.Engine;

/// <summary>
/// The rectangle that a widget takes up inside that of its parent, in units of a 1920 x 1080 screen, y pointing up.
/// Everything may be written and read at any time: a value read right after a change is the new one, drawn or not.
/// Documents say <see cref="Spot"/>, <see cref="At"/> and <see cref="Size"/>; code may also set each part by itself.
/// </summary>
public sealed partial class Area : Component
{
    private Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    private Vector2 anchored, extra = new(100);

    // What follows from them: the size, its lower left corner seen from the pivot, and where the node was put.
    private Vector2 size = new(100), corner = new(-50), placed;

    /// <summary>Where the rectangle's lower left anchor lies in the parent, 0 to 1.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Change(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Change(ref anchorMax, value);
    }

    /// <summary>The point of the rectangle that is placed, and about which it turns and grows, 0 to 1.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Change(ref pivot, value);
    }

    /// <summary>Way from the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            TakeOverMove();
            return anchored;
        }
        set => Change(ref anchored, value);
    }

    /// <summary>How much larger the rectangle is than the space between its anchors; its size where they are one point.</summary>
    public Vector2 ExtraSize
    {
        get => extra;
        set
        {
            HasOwnSize = true;
            Change(ref extra, value);
        }
    }

    /// <summary>The real size, whatever the anchors are.</summary>
    [Derived]
    public Vector2 Size
    {
        get => size;
        set => ExtraSize = value - (anchorMax - anchorMin) * ParentSize;
    }

    [Derived]
    public float Width
    {
        get => size.X;
        set => Size = size with { X = value };
    }

    [Derived]
    public float Height
    {
        get => size.Y;
        set => Size = size with { Y = value };
    }

    /// <summary>Way from the lower left anchor to the lower left corner.</summary>
    [Derived]
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - extra * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>Way from the upper right anchor to the upper right corner.</summary>
    [Derived]
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + extra * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>Hangs a point of the rectangle on the same point of its parent.</summary>
    public Spot Spot
    {
        set
        {
            TakeOverMove();
            anchorMin = anchorMax = pivot = value.Part();
            Place();
        }
    }

    /// <summary>How far right of and below that point it hangs.</summary>
    [Derived]
    public Vector2 At
    {
        get => AnchoredPosition * new Vector2(1, -1);
        set => AnchoredPosition = value * new Vector2(1, -1);
    }

    /// <summary>Fills the parent but for a margin of this width.</summary>
    public float Margin
    {
        set
        {
            (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
            SetOffsets(new(value), new(-value));
        }
    }

    /// <summary>The lower left corner, seen from the pivot.</summary>
    public Vector2 Corner => corner;

    /// <summary>The size was set explicitly, so a picture does not change it.</summary>
    internal bool HasOwnSize { get; private set; }

    /// <summary>Made for a widget that came without one.</summary>
    internal bool IsMakeshift { get; init; }

    /// <summary>Values may be given before the area belongs to a node.</summary>
    private bool HasNode => Node is not null;

    private Area? Above => HasNode ? Node.Parent?.Area : null;

    private Vector2 ParentSize => Above?.size ?? Vector2.Zero;

    private Vector2 Anchor => (Above?.corner ?? Vector2.Zero) + (anchorMin + (anchorMax - anchorMin) * pivot) * ParentSize;

    internal override void Joined()
    {
        if (Node.Area is { } other)
        {
            if (!other.IsMakeshift)
                throw new InvalidOperationException($"{Node.Path} has an area already");
            Node.Components.Remove(other);
            extra = other.extra;
        }
        Node.Area = this;
        if (Node.Layer == Layer.Default)
            Node.Layer = Interface.Layer;
        Place();
        PlaceChildren();
        Node.Parent?.Row?.Arrange();
    }

    /// <summary>The node hangs below another one.</summary>
    /// <param name="keptPlace">It was kept where it was; else it goes where its anchors say.</param>
    internal void Rehang(bool keptPlace)
    {
        if (keptPlace)
        {
            placed = NodePlace;
            anchored = placed - Anchor;
        }
        Place();
    }

    /// <summary>Proposes a size, which counts until one is set explicitly.</summary>
    internal void Suggest(Vector2 natural)
    {
        if (!HasOwnSize)
            Change(ref extra, natural);
    }

    /// <summary>Puts the rectangle into a row: its upper left corner so far right of and below that of the parent.</summary>
    internal void PutInRow(Vector2 at, Vector2 newSize)
    {
        TakeOverMove();
        Vector2 hung = at * new Vector2(1, -1) + newSize * (pivot - Vector2.UnitY);
        if (anchorMin == Vector2.UnitY && anchorMax == Vector2.UnitY && anchored == hung && extra == newSize)
            return;
        anchorMin = anchorMax = Vector2.UnitY;
        (anchored, extra) = (hung, newSize);
        Place();
    }

    private Vector2 NodePlace => new(Node.LocalPosition.X, Node.LocalPosition.Y);

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        HasOwnSize = true;
        TakeOverMove();
        extra = max - min;
        anchored = min + extra * pivot;
        Place();
    }

    private void Change(ref Vector2 part, Vector2 value)
    {
        TakeOverMove();
        if (part == value)
            return;
        part = value;
        Place();
    }

    /// <summary>The node itself may have been moved, by a tween or by code.</summary>
    private void TakeOverMove()
    {
        if (!HasNode)
            return;
        Vector2 now = NodePlace;
        if (now == placed)
            return;
        anchored += now - placed;
        placed = now;
    }

    /// <summary>Works out size and place, and passes on what that changes below and beside it.</summary>
    private void Place()
    {
        TakeOverMove();
        Vector2 place = Anchor + anchored;
        if (place != placed && HasNode)
        {
            placed = place;
            Node.LocalPosition = new(place, Node.LocalPosition.Z);
        }
        Vector2 newSize = extra + (anchorMax - anchorMin) * ParentSize, newCorner = -pivot * newSize;
        if (newSize == size && newCorner == corner)
            return;
        (size, corner) = (newSize, newCorner);
        if (!HasNode)
            return;
        PlaceChildren();
        Node.Row?.Arrange();
        Node.Parent?.Row?.Arrange();
    }

    private void PlaceChildren()
    {
        foreach (Node child in Node.ChildList)
            child.Area?.Place();
    }
}
