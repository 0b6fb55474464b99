namespace Velbrand.Engine;

// Which part of the interface gets the events of a finger.
public sealed partial class Interface
{
    /// <summary>A finger that moves less than this many units still taps: a slow one drifts, and in a small window each pixel is more than a unit.</summary>
    private const float TapRoom = 24;

    private readonly List<Hold> holds = [];

    /// <summary>
    /// Whether a finger went down on the interface: it makes no gesture in the world until it is lifted, wherever it goes.
    /// Still true in the frame in which it is lifted.
    /// </summary>
    public bool Owns(int finger) => Find(finger) is { IsOwned: true };

    /// <summary>At the beginning of a frame: notes what each new finger lies on, before anybody asks.</summary>
    internal void Claim()
    {
        holds.RemoveAll(static h => h.IsLifted);
        for (int i = 0; i < World.Touches.Count; i++)
            if (World.Touches[i] is { Phase: TouchPhase.Began } finger && At(finger.Position) is { } node)
                holds.Add(new(finger, node));
    }

    /// <summary>Tells the widgets about this frame's fingers.</summary>
    internal void Dispatch()
    {
        for (int i = 0; i < World.Touches.Count; i++)
        {
            Finger finger = World.Touches[i];
            Hold? hold = Find(finger.Id);
            switch (finger.Phase)
            {
                case TouchPhase.Began:
                    Begin(hold);
                    break;
                case TouchPhase.Moved when hold is not null:
                    Move(hold, finger);
                    break;
                case TouchPhase.Ended or TouchPhase.Cancelled when hold is not null:
                    Move(hold, finger);
                    Lift(hold, finger);
                    break;
            }
        }
    }

    /// <summary>The wheel of the mouse was turned. What pages a scroll view stands behind it on the same node, and goes first.</summary>
    public void Wheel(Vector2 screenPoint, float notches)
    {
        for (Node? node = First(screenPoint, withWindows: true); node is not null; node = node.Parent)
            if (node.Components.FindLast(static c => c is IWheeled) is { IsRunning: true } turned)
            {
                World.Guard(turned, () => ((IWheeled)turned).Wheeled(notches));
                return;
            }
    }

    private void Begin(Hold? hold)
    {
        Node? node = hold is { Node.Gone: false } ? hold.Node : null;
        if (Focus is { } writing && !ReferenceEquals(node?.GetAbove<InputField>(), writing))
            Focus = null;
        if (node is null)
            return;
        IPressed? pressed = node.GetAbove<IPressed>();
        hold!.Pressed = IsSecondClick(hold, pressed) ? null : pressed;
        hold.Dragged = (node.GetAbove<IDragged>() as Component)?.Node;
        Tell(hold.Pressed, hold, static (pressed, press) => pressed.PressBegan(press));
    }

    private void Move(Hold hold, in Finger finger)
    {
        if (finger.Movement == default)
            return;
        if (!hold.IsDragging && hold.Dragged is not null && Vector2.Distance(finger.Position, hold.Start) > TapRoom * World.Screen.Scale)
        {
            hold.IsDragging = true;
            if (hold.Pressed is not IDragged)
                Release(hold, isTap: false);
            TellDragged(hold, static (dragged, press) => dragged.DragBegan(press));
        }
        // What it went before it was a drag counts too, or the content would lag behind the finger.
        if (hold.IsDragging || hold.Dragged is null)
            hold.Go(finger.Position);
        if (hold.IsDragging)
            TellDragged(hold, static (dragged, press) => dragged.Dragged(press));
    }

    private void Lift(Hold hold, in Finger finger)
    {
        hold.IsLifted = true;
        hold.Go(finger.Position);
        if (hold.IsDragging)
            TellDragged(hold, static (dragged, press) => dragged.DragEnded(press));
        // A screen that closes stays until the end of the frame; the other hand must not press anything on it.
        bool isOnIt = hold.Pressed is Component { Node.IsLeaving: false } pressed && At(finger.Position) is { } now
            && ReferenceEquals(now.GetAbove<IPressed>(), pressed);
        bool isTap = isOnIt && finger.Phase == TouchPhase.Ended && !hold.IsDragging;
        if (isTap)
            NoteTap(hold.Pressed, finger.Position);
        Release(hold, isTap);
    }

    private Hold? Find(int id)
    {
        foreach (Hold hold in holds)
            if (hold.Id == id)
                return hold;
        return null;
    }

    private void Release(Hold hold, bool isTap)
    {
        IPressed? pressed = hold.Pressed;
        hold.Pressed = null;
        Tell(pressed, hold, isTap
            ? static (pressed, press) => pressed.PressEnded(press, true)
            : static (pressed, press) => pressed.PressEnded(press, false));
    }

    private void TellDragged(Hold hold, Action<IDragged, Press> call)
    {
        List<Component>? all = hold.Dragged?.Components;
        for (int i = 0; i < all?.Count; i++)
            Tell(all[i] as IDragged, hold, call);
    }

    private void Tell<T>(T? listener, Hold hold, Action<T, Press> call) where T : class
    {
        if (listener is not Component { Gone: false } component)
            return;
        try
        {
            call(listener, new(hold.Id, hold.Point, hold.Moved, hold.Start));
        }
        catch (Exception fault) when (World.IsReportable(fault))
        {
            World.Report(component, fault);
        }
    }

    /// <summary>A finger that went down on something.</summary>
    private sealed class Hold(in Finger finger, Node node)
    {
        public int Id { get; } = finger.Id;

        public Vector2 Start { get; } = finger.Position;

        public bool IsKey { get; } = finger.IsKey;

        public Node Node => node;

        public bool IsOwned { get; } = node.Layer.Meets(Layer);

        public Vector2 Point { get; private set; } = finger.Position;

        public Vector2 Moved { get; private set; }

        public IPressed? Pressed { get; set; }

        /// <summary>All of its components hear of drags: a scroll view and what pages it.</summary>
        public Node? Dragged { get; set; }

        public bool IsDragging { get; set; }

        public bool IsLifted { get; set; }

        public void Go(Vector2 point) => (Moved, Point) = (point - Point, point);
    }
}
