namespace Velbrand.Engine;

/// <summary>What a camera does to the picture before it draws.</summary>
public enum Clearing
{
    Colour,
    /// <summary>Draws into the picture of the cameras before it: what they closed still hides what stands deeper.</summary>
    Nothing,
}

/// <summary>
/// Shows a part of the world. The view is flat: everything is seen as if it stood in the plane 0, whatever its depth, and the
/// camera's own distance from that plane is the zoom. Screen points count in pixels from the lower left corner.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>Half the visible height where the distance does not matter; 0 = it does.</summary>
    public float FlatSize { get; set; }

    /// <summary>Cameras with higher numbers draw later.</summary>
    public int Order { get; set; }

    /// <summary>Which objects it draws.</summary>
    public Layer Layers { get; set; } = Layer.Everything;

    public Clearing Clearing { get; set; }

    public Colour Background { get; set; } = Colour.Black;

    /// <summary>Screen effects, 0 to 1: each changes all that has been drawn when this camera is done.</summary>
    public float Grey { get; set; }

    /// <summary>Noise and scratches of an old film.</summary>
    public float Film { get; set; }

    public float Fisheye { get; set; }

    /// <summary>Where in the flat picture the player sees what the <see cref="Fisheye"/> shows him at these pixels: the effect bends the rim inwards.</summary>
    public Vector2 ThroughFisheye(Vector2 pixels)
    {
        Vector2 middle = Screen.Size / 2, away = pixels - middle;
        float rim = MathF.Max(away.Length() / middle.Length() - 0.5f, 0) * 2;
        return middle + away * (1 + 0.2f * Math.Min(Fisheye, 1) * rim * rim);
    }

    /// <summary>Half of the height that is visible in the plane 0.</summary>
    public float HalfHeight => FlatSize > 0 ? FlatSize : MathF.Max(0.01f, MathF.Abs(Node.Position.Z) * MathF.Tan(FieldOfView * MathF.PI / 360));

    public float HalfWidth => HalfHeight * Aspect;

    public float Aspect => Screen.Size.X / Screen.Size.Y;

    /// <summary>What it sees of the world.</summary>
    public Box View
    {
        get
        {
            Vector2 centre = Node.Place, half = new(HalfWidth, HalfHeight);
            return new(centre - half, centre + half);
        }
    }

    internal Screen Screen { get; set; } = null!;

    /// <summary>Its number among all cameras, as a mask.</summary>
    internal uint Bit { get; private set; }

    /// <summary>What it sees in this frame; nothing while it is off.</summary>
    internal Box Sight { get; private set; }

    internal void Aim(uint bit) => (Bit, Sight) = (bit, IsRunning ? View : new(new(float.PositiveInfinity), new(float.NegativeInfinity)));

    /// <summary>From a point of the world to pixels; the depth is carried along.</summary>
    public Vector3 ToScreen(Vector3 point) => Sized(ToViewport(point), Screen.Size);

    public Vector2 ToScreen(Vector2 point) => ToViewport(point) * Screen.Size;

    /// <summary>From pixels to the world; the depth is carried along.</summary>
    public Vector3 ToWorld(Vector3 pixels) => new(ToWorld(new Vector2(pixels.X, pixels.Y)), pixels.Z);

    public Vector2 ToWorld(Vector2 pixels) => FromViewport(pixels / Screen.Size);

    /// <summary>0 to 1 across the view, beyond that outside of it.</summary>
    public Vector3 ToViewport(Vector3 point) => new(ToViewport(new Vector2(point.X, point.Y)), point.Z);

    public Vector2 ToViewport(Vector2 point) => (point - Node.Place) / (2 * new Vector2(HalfWidth, HalfHeight)) + new Vector2(0.5f);

    public Vector2 FromViewport(Vector2 part) => Node.Place + (part - new Vector2(0.5f)) * 2 * new Vector2(HalfWidth, HalfHeight);

    internal override void Joined() => World.Screen.Add(this);

    private static Vector3 Sized(Vector3 part, Vector2 size) => new(part.X * size.X, part.Y * size.Y, part.Z);
}
