namespace Velbrand;

/// <summary>Lifts a copy of something out of a list, to be dropped where it belongs. A finger that goes along the list scrolls it.</summary>
public sealed class Dragable : Component, IDragged
{
    /// <summary>The thing whose copy the finger carries.</summary>
    public Node controller = null!;
    /// <summary>The thing's place in a row that closes while it is away.</summary>
    public LayoutElement? layoutElement;
    /// <summary>The tag of the things on which the copy can be dropped.</summary>
    public string tagName = "";
    /// <summary>The copy under the finger.</summary>
    public Node? dragableObject;
    /// <summary>The list goes from side to side, so whatever goes up or down carries something away.</summary>
    public bool horizontalScroll;
    /// <summary>The copy's parent; null: the copy hangs beside the list.</summary>
    public Node? ParentTransform;
    public ScrollView? scrollRect;
    /// <summary>The finger scrolls the list, and carries nothing.</summary>
    public bool alloScroll;
    /// <summary>The original disappears from the list while its copy is carried.</summary>
    public bool removeFromScroll;
    /// <summary>A thing to whose size the copy shrinks on the way to it.</summary>
    public Node? thresholdObject;
    /// <summary>Degrees within which a finger still goes along the list.</summary>
    public float threshold = 45;
    public Vector2 startPos;
    public float destinationThreshold;

    private readonly List<Node> below = [];
    private bool isDecided;

    public event Action<Node>? OnobjectDetected;

    public event Action<bool>? OnObjectUnDetected;

    public override void FirstFrame() => scrollRect ??= Node.Parent?.GetAbove<ScrollView>();

    public override void Disabled() => PutBack();

    public void InitializeDrag(LayoutElement? element, Node copied) => (layoutElement, controller) = (element, copied);

    public void DragBegan(in Press press) => isDecided = false;

    public void Dragged(in Press press)
    {
        if (!isDecided)
        {
            isDecided = true;
            alloScroll = !On || IsAlongList(press.Point - press.Start);
            if (alloScroll)
                scrollRect?.DragBegan(press);
            else
                Lift(press.Start);
        }
        if (alloScroll)
            scrollRect?.Dragged(press);
        else if (dragableObject is { } copy)
            Carry(copy, press.Point);
    }

    public void DragEnded(in Press press)
    {
        if (alloScroll)
            scrollRect?.DragEnded(press);
        if (dragableObject is null)
            return;
        PutBack();
        if (FindTaker(press.Point) is { } taker)
            OnobjectDetected?.Invoke(taker);
        else
            OnObjectUnDetected?.Invoke(true);
    }

    private bool IsAlongList(Vector2 way)
    {
        float fromSide = MathF.Abs(MathF.Atan2(way.Y, way.X)) * 180 / MathF.PI, half = threshold / 2;
        return horizontalScroll ? fromSide <= half || fromSide >= 180 - half : MathF.Abs(fromSide - 90) <= half;
    }

    private void Lift(Vector2 from)
    {
        // A second finger may lift what the first one carries.
        PutBack();
        dragableObject = controller.Copy(ParentTransform ?? Node.Parent?.Parent?.Parent);
        layoutElement?.Ignored = true;
        if (removeFromScroll)
            controller.Scale = Vector3.Zero;
        startPos = from;
        if (thresholdObject?.Area is { } end)
            destinationThreshold = Vector2.Distance(from, end.ScreenMiddle);
    }

    private void Carry(Node copy, Vector2 to)
    {
        if (thresholdObject is { } end && destinationThreshold > 0)
        {
            float gone = MathF.Min(Vector2.Distance(startPos, to) / destinationThreshold, 1);
            copy.Scale = new(1 - gone * (1 - end.Scale.X));
        }
        copy.Position += new Vector3(to - copy.Area!.ScreenMiddle, 0);
    }

    private void PutBack()
    {
        dragableObject?.Destroy();
        dragableObject = null;
        layoutElement?.Ignored = false;
        if (removeFromScroll)
            controller.Scale = Vector3.One;
    }

    /// <summary>The topmost thing at that point that has the tag, or whose parent has it.</summary>
    private Node? FindTaker(Vector2 point)
    {
        below.Clear();
        World.Interface.AllAt(point, below);
        foreach (Node hit in below)
            for (Node? at = hit; at is not null; at = at.Parent)
                if (at.Tag == tagName)
                    return at;
        return null;
    }
}
