namespace Velbrand.Engine;

// Between the rectangle and the screen.
public sealed partial class Area
{
    /// <summary>The root that this rectangle belongs to.</summary>
    public Canvas? Canvas => Node.GetAbove<Canvas>();

    /// <summary>A screen point, in pixels from the lower left corner, as seen from the pivot.</summary>
    public Vector2 FromScreen(Vector2 point)
    {
        Vector3 local = Node.ToLocal(new Vector3(World.Interface.InCanvas(point, Canvas), 0));
        return new(local.X, local.Y);
    }

    /// <summary>Where on the screen a point lies that is seen from the pivot.</summary>
    public Vector2 ToScreen(Vector2 local) => World.Interface.OnScreen(Node.ToWorld(local), Canvas);

    /// <summary>The middle of the rectangle on the screen.</summary>
    public Vector2 ScreenMiddle => ToScreen(corner + size / 2);

    public bool Contains(Vector2 screenPoint) => Holds(FromScreen(screenPoint));

    /// <summary>Whether a point seen from the pivot lies inside.</summary>
    internal bool Holds(Vector2 local)
    {
        Vector2 from = local - corner;
        return from.X >= 0 && from.Y >= 0 && from.X <= size.X && from.Y <= size.Y;
    }
}
