namespace Velbrand.Engine;

/// <summary>A convex polygon.</summary>
public sealed class PolygonCollider : Collider
{
    /// <summary>Its points, either way round.</summary>
    public Vector2[] Points
    {
        get;
        set
        {
            field = value;
            Draw(0, value);
        }
    } = [];
}
