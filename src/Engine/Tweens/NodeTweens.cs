namespace Velbrand.Engine;

/// <summary>
/// The ways to start a tween: <c>door.MoveTo(open, 0.5f).After(0.2f).Ease(Ease.Linear).Then(Opened)</c>. End values are absolute.
/// A new tween does not stop an older one on the same value; the later made writes last.
/// </summary>
public static class NodeTweens
{
    public static Tween MoveTo(this Node node, Vector3 position, float seconds) =>
        node.Tween(node, static n => Wide(n.Position), static (n, v) => n.Position = Narrow(v), Wide(position), seconds);

    /// <summary>Keeps its depth.</summary>
    public static Tween MoveTo(this Node node, Vector2 place, float seconds) =>
        node.Tween(node, static n => new(n.Place, 0, 0), static (n, v) => n.Place = new(v.X, v.Y), new(place, 0, 0), seconds);

    /// <summary>Moves against its parent.</summary>
    public static Tween MoveLocalTo(this Node node, Vector3 position, float seconds) =>
        node.Tween(node, static n => Wide(n.LocalPosition), static (n, v) => n.LocalPosition = Narrow(v), Wide(position), seconds);

    /// <summary>Turns the short way round.</summary>
    public static Tween TurnTo(this Node node, Vector3 rotation, float seconds) =>
        new ValueTween<Node>(node, node, static n => Wide(n.Rotation), static (n, v) => n.Rotation = Narrow(v), Wide(rotation), seconds, isTurn: true);

    /// <summary>Turns against its parent, the short way round.</summary>
    public static Tween TurnLocalTo(this Node node, Vector3 rotation, float seconds) =>
        new ValueTween<Node>(node, node, static n => Wide(n.LocalRotation), static (n, v) => n.LocalRotation = Narrow(v), Wide(rotation),
            seconds, isTurn: true);

    public static Tween ScaleTo(this Node node, Vector3 scale, float seconds) =>
        node.Tween(node, static n => Wide(n.Scale), static (n, v) => n.Scale = Narrow(v), Wide(scale), seconds);

    /// <summary>Goes through all points in a smooth line, the first of them being where it starts.</summary>
    public static Tween MoveAlong(this Node node, IReadOnlyList<Vector3> points, float seconds) =>
        node.Blend(0, 1, seconds, part => node.Position = Curve.At(points, part));

    /// <summary>Gives numbers from one to another to a method.</summary>
    public static Tween Blend(this Node node, float from, float to, float seconds, Action<float> show) =>
        node.Tween(show, _ => new(from), static (show, v) => show(v.X), new(to), seconds);

    public static Tween Blend(this Node node, Vector2 from, Vector2 to, float seconds, Action<Vector2> show) =>
        node.Tween(show, _ => new(from, 0, 0), static (show, v) => show(new(v.X, v.Y)), new(to, 0, 0), seconds);

    public static Tween Blend(this Node node, Vector3 from, Vector3 to, float seconds, Action<Vector3> show) =>
        node.Tween(show, _ => Wide(from), static (show, v) => show(Narrow(v)), Wide(to), seconds);

    public static Tween Blend(this Node node, Colour from, Colour to, float seconds, Action<Colour> show) =>
        node.Tween(show, _ => new(from.R, from.G, from.B, from.A), static (show, v) => show(new(v.X, v.Y, v.Z, v.W)),
            new(to.R, to.G, to.B, to.A), seconds);

    /// <summary>Moves any value of something that belongs to a node: up to four numbers, read when the tween begins.</summary>
    public static Tween Tween<T>(this Node node, T owner, Func<T, Vector4> read, Action<T, Vector4> write, Vector4 to, float seconds)
        where T : class => new ValueTween<T>(node, owner, read, write, to, seconds);

    private static Vector4 Wide(Vector3 value) => new(value, 0);

    private static Vector3 Narrow(Vector4 value) => new(value.X, value.Y, value.Z);
}
