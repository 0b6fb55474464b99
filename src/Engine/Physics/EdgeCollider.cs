namespace Velbrand.Engine;

/// <summary>A straight line between two points.</summary>
public sealed class EdgeCollider : Collider
{
    /// <summary>Thin, but not nothing: what has no thickness cannot be inside of anything.</summary>
    private const float Thickness = 0.01f;

    public Vector2 From { get; private set; }

    public Vector2 To { get; private set; }

    public EdgeCollider() => Set(default, Vector2.UnitX);

    public void Set(Vector2 from, Vector2 to)
    {
        (From, To) = (from, to);
        Draw(Thickness / 2, from, to);
    }
}
