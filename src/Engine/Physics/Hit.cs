namespace Velbrand.Engine;

/// <summary>
/// What a query found, and where its probe was then. Distance 0 is a start inside; the normal then belongs to the nearest side.
/// </summary>
public readonly record struct Hit(Collider Collider, Vector2 Point, Vector2 Normal, float Distance)
{
    public Node Node => Collider.Node;
}
