namespace Velbrand.Engine;

/// <summary>Stands or lies along the longer side of its size.</summary>
public sealed class CapsuleCollider : Collider
{
    public CapsuleCollider() => Size = new(1, 2);

    public Vector2 Size
    {
        get;
        set
        {
            field = value;
            float radius = MathF.Min(value.X, value.Y) / 2;
            Vector2 end = value / 2 - new Vector2(radius);
            Draw(radius, -end, end);
        }
    }
}
