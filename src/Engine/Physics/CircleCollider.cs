/*
 * Draws one corner rounded by the radius, so uneven scaling keeps it round.
 */
namespace Velbrand.Engine;

public sealed class CircleCollider : Collider
{
    public CircleCollider() => Radius = 0.5f;

    public float Radius
    {
        get;
        set
        {
            field = value;
            Draw(value, Vector2.Zero);
        }
    }
}
