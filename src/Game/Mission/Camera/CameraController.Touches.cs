/*
 * Moves the overview each frame until the game begins: one finger pans or, if it first touched the
 * starting side, calls ZoomIn; two change the depth. When ZoomIn's move ends in Play, the state
 * becomes Gameplay and EachFrame stops calling LookAround.
 */
namespace Velbrand;

// The overview before the game begins: one finger moves it or starts the game, two zoom.
public sealed partial class CameraController
{
    private const float ZoomStep = 3;

    private Vector2 startTouchPosition;
    /// <summary>The picture goes with the finger, or against it.</summary>
    private float panDirection = 1;

    public void setReversePan() => panDirection = -1;

    public void resetPan() => panDirection = 1;

    private void LookAround()
    {
        Touches touches = World.Touches;
        // A finger still dragging during ZoomIn's move would start that move anew each frame.
        if (snap is { IsDone: false })
            return;
        if (touches.Count == 1)
            Drag(touches[0]);
        else if (touches.Count == 2)
            Pinch(touches[0], touches[1]);
    }

    private void Drag(Finger finger)
    {
        if (finger.Phase == TouchPhase.Began)
            startTouchPosition = finger.Position;
        else if (finger.Movement == default)
            return;
        else if (startTouchPosition.X < World.Screen.Size.X * touchPanRatio)
            ZoomIn();
        else
        {
            // Turns finger travel into world distance: with HalfHeight 50 and a screen 1000 high,
            // a movement of 10 shifts the camera by 1.
            Node.Place -= panDirection * 2 * lens.HalfHeight / World.Screen.Size.Y * finger.Movement;
            CheckForBounds(withHero: false);
        }
    }

    private void Pinch(Finger one, Finger other)
    {
        float before = Vector2.Distance(one.Position - one.Movement, other.Position - other.Movement);
        // Only the sign counts: fingers that spread by any amount add 3, say from -150 to -147,
        // which is closer.
        float depth = Node.Position.Z + ZoomStep * MathF.Sign(Vector2.Distance(one.Position, other.Position) - before);
        Node.Position = Node.Position with { Z = MathF.Min(MathF.Max(depth, minZoomDistance), maxZoomDistance) };
    }
}
