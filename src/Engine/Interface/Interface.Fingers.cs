namespace Velbrand.Engine;

// Who is told about a finger.
public sealed partial class Interface
{
    /// <summary>A finger that moves less than this many units still taps.</summary>
    private const float TapRoom = 12;

    private readonly List<Finger> fingers = [];

    /// <summary>
    /// Whether a finger went down on the interface: it makes no gesture in the world until it is lifted, wherever it goes.
    /// Still true in the frame in which it is lifted.
    /// </summary>
    public bool Owns(int finger) => Find(finger) is { IsOwned: true };

    /// <summary>Gives this frame's touches to the widgets under them.</summary>
    internal void Dispatch()
    {
        ForgetLifted();
        for (int i = 0; i < World.Touches.Count; i++)
        {
            var touch = World.Touches[i];
            if (touch.Phase == TouchPhase.Began)
                Down(touch.Id, touch.Position);
            else if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
                Lift(touch.Id, touch.Position, touch.Phase == TouchPhase.Cancelled);
            else
                Move(touch.Id, touch.Position);
        }
    }

    internal void Down(int id, Vector2 point)
    {
        Node? node = At(point);
        if (Focus is { } writing && !ReferenceEquals(node?.GetAbove<InputField>(), writing))
            Focus = null;
        if (node is null)
            return;
        var finger = new Finger(id, point, node, node.Layer.Meets(Layer));
        fingers.Add(finger);
        finger.Pressed = node.GetAbove<IPressed>();
        finger.Dragged = node.GetAbove<IDragged>();
        Tell(finger.Pressed, finger, static (pressed, press) => pressed.PressBegan(press));
    }

    internal void Move(int id, Vector2 point)
    {
        if (Find(id) is not { IsLifted: false } finger || point == finger.Point)
            return;
        if (!finger.IsDragging && finger.Dragged is not null
            && Vector2.Distance(point, finger.Start) > TapRoom * (finger.Node.Gone ? 1 : finger.Node.WorldScale.Y))
        {
            finger.IsDragging = true;
            if (!ReferenceEquals(finger.Pressed, finger.Dragged))
                Release(finger, isTap: false);
            Tell(finger.Dragged, finger, static (dragged, press) => dragged.DragBegan(press));
        }
        finger.Go(point);
        if (finger.IsDragging)
            Tell(finger.Dragged, finger, static (dragged, press) => dragged.Dragged(press));
    }

    /// <param name="id">Which finger.</param>
    /// <param name="point">Where it was lifted.</param>
    /// <param name="isCancelled">The system took it away: nothing was tapped.</param>
    internal void Lift(int id, Vector2 point, bool isCancelled = false)
    {
        Move(id, point);
        if (Find(id) is not { IsLifted: false } finger)
            return;
        finger.IsLifted = true;
        finger.Go(point);
        if (finger.IsDragging)
            Tell(finger.Dragged, finger, static (dragged, press) => dragged.DragEnded(press));
        bool isOnIt = finger.Pressed is Component pressed && !pressed.Gone && At(point) is { } now
            && ReferenceEquals(now.GetAbove<IPressed>(), pressed);
        Release(finger, isOnIt && !isCancelled && !finger.IsDragging);
    }

    private void ForgetLifted() => fingers.RemoveAll(static f => f.IsLifted);

    private Finger? Find(int id)
    {
        foreach (Finger finger in fingers)
            if (finger.Id == id)
                return finger;
        return null;
    }

    private void Release(Finger finger, bool isTap)
    {
        IPressed? pressed = finger.Pressed;
        finger.Pressed = null;
        Tell(pressed, finger, isTap
            ? static (pressed, press) => pressed.PressEnded(press, true)
            : static (pressed, press) => pressed.PressEnded(press, false));
    }

    private void Tell<T>(T? listener, Finger finger, Action<T, Press> call) where T : class
    {
        if (listener is not Component { Gone: false } component)
            return;
        try
        {
            call(listener, new(finger.Id, finger.Point, finger.Moved, finger.Start));
        }
        catch (Exception fault) when (World.IsReportable(fault))
        {
            World.Report(component, fault);
        }
    }

    private sealed class Finger(int id, Vector2 start, Node node, bool isOwned)
    {
        public int Id => id;

        public Vector2 Start { get; } = start;

        public Node Node => node;

        public bool IsOwned => isOwned;

        public Vector2 Point { get; private set; } = start;

        public Vector2 Moved { get; private set; }

        public IPressed? Pressed { get; set; }

        public IDragged? Dragged { get; set; }

        public bool IsDragging { get; set; }

        public bool IsLifted { get; set; }

        public void Go(Vector2 point) => (Moved, Point) = (point - Point, point);
    }
}
