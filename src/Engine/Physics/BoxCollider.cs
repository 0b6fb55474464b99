/*
 * Draws a box with sharp corners around the offset from its size.
 */
namespace Velbrand.Engine;

public sealed class BoxCollider : Collider
{
    public BoxCollider() => Size = Vector2.One;

    public Vector2 Size
    {
        get;
        set
        {
            field = value;
            Vector2 half = value / 2;
            // Counter-clockwise; one negative side turns that round, and Draw reverses it.
            Draw(0, -half, new(half.X, -half.Y), half, new(-half.X, half.Y));
        }
    }
}
