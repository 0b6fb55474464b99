namespace Velbrand.Engine;

// Where a node is. The view is flat: turning about x and y shortens or mirrors, depth only decides what hides what.
public sealed partial class Node
{
    private Vector3 localPosition, localRotation, localScale = Vector3.One;

    // The place in the world, computed on the first read after a change.
    private Vector3 worldPosition, worldScale = Vector3.One;
    private float worldAngle, sin, cos = 1;
    private bool moved;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            MarkMoved();
        }
    }

    /// <summary>Degrees about the three axes, read back exactly as written.</summary>
    public Vector3 LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            MarkMoved();
        }
    }

    /// <summary>Size against the parent; a negative x mirrors the node and all below it.</summary>
    public Vector3 Scale
    {
        get => localScale;
        set
        {
            localScale = value;
            MarkMoved();
        }
    }

    public Vector3 Position
    {
        get
        {
            Settle();
            return worldPosition;
        }
        set => LocalPosition = parent is null ? value : parent.ToLocal(value);
    }

    /// <summary>Place in the plane of the game.</summary>
    public Vector2 Place
    {
        get
        {
            Settle();
            return new(worldPosition.X, worldPosition.Y);
        }
        set => LocalPosition = new(parent is null ? value : parent.ToLocal(value), localPosition.Z);
    }

    /// <summary>Degrees in the world. The last one is the turn that is seen on the screen, below a mirrored parent too.</summary>
    public Vector3 Rotation
    {
        get
        {
            Settle();
            Vector3 above = parent?.Rotation ?? Vector3.Zero;
            return new(Within(above.X + localRotation.X), Within(above.Y + localRotation.Y), worldAngle);
        }
        set
        {
            if (parent is null)
            {
                LocalRotation = value;
                return;
            }
            Vector3 above = parent.Rotation;
            LocalRotation = new(Within(value.X - above.X), Within(value.Y - above.Y), (value.Z - parent.worldAngle) * parent.Handedness);
        }
    }

    /// <summary>The turn in the plane, in degrees counter-clockwise on the screen.</summary>
    public float Angle
    {
        get
        {
            Settle();
            return worldAngle;
        }
        set
        {
            float local = parent is null ? value : (value - parent.Angle) * parent.Handedness;
            LocalRotation = localRotation with { Z = local };
        }
    }

    /// <summary>Size in the world with the signs of all mirrors above.</summary>
    public Vector3 WorldScale
    {
        get
        {
            Settle();
            return worldScale;
        }
    }

    /// <summary>Takes a point of the node to its place in the plane of the game.</summary>
    public Matrix3x2 Matrix
    {
        get
        {
            Settle();
            return new(cos * worldScale.X, sin * worldScale.X, -sin * worldScale.Y, cos * worldScale.Y, worldPosition.X, worldPosition.Y);
        }
    }

    /// <summary>1, or -1 where the world is seen mirrored.</summary>
    private float Handedness => worldScale.X * worldScale.Y < 0 ? -1 : 1;

    public Vector3 ToWorld(Vector3 point)
    {
        Settle();
        float x = point.X * worldScale.X, y = point.Y * worldScale.Y;
        return new(worldPosition.X + x * cos - y * sin, worldPosition.Y + x * sin + y * cos,
            worldPosition.Z + point.Z * worldScale.Z);
    }

    public Vector2 ToWorld(Vector2 point)
    {
        Settle();
        float x = point.X * worldScale.X, y = point.Y * worldScale.Y;
        return new(worldPosition.X + x * cos - y * sin, worldPosition.Y + x * sin + y * cos);
    }

    /// <summary>What is scaled to nothing has no inner places left: all are 0.</summary>
    public Vector3 ToLocal(Vector3 point)
    {
        Vector2 flat = ToLocal(new Vector2(point.X, point.Y));
        return new(flat, Divide(point.Z - worldPosition.Z, worldScale.Z));
    }

    public Vector2 ToLocal(Vector2 point)
    {
        Settle();
        float x = point.X - worldPosition.X, y = point.Y - worldPosition.Y;
        return new(Divide(x * cos + y * sin, worldScale.X), Divide(y * cos - x * sin, worldScale.Y));
    }

    internal void PlaceInWorld(Vector3 position, Vector3 rotation, Vector3 scale)
    {
        Vector3 above = parent?.WorldScale ?? Vector3.One;
        Rotation = rotation;
        // A half turn about y already mirrors; the scale keeps only what is left.
        localScale = new(Divide(scale.X, above.X * Flattened(localRotation.Y)), Divide(scale.Y, above.Y * Flattened(localRotation.X)),
            Divide(scale.Z, above.Z));
        Position = position;
    }

    /// <summary>Marks the places of this node and all below it as outdated. Below a marked node all are marked already.</summary>
    internal void MarkMoved()
    {
        if (moved)
            return;
        moved = true;
        if (Colliders is not null)
            foreach (Collider collider in Colliders)
                collider.MarkChanged();
        foreach (Node child in children)
            child.MarkMoved();
    }

    private void Settle()
    {
        if (moved)
            Recompute();
    }

    private void Recompute()
    {
        moved = false;
        Vector3 scale = localScale;
        if (localRotation.X != 0)
            scale.Y *= Flattened(localRotation.X);
        if (localRotation.Y != 0)
            scale.X *= Flattened(localRotation.Y);

        if (parent is null)
        {
            (worldPosition, worldScale) = (localPosition, scale);
            Turn(localRotation.Z);
            return;
        }
        // The same as ToWorld, written out: this is what moving figures spend their time with.
        parent.Settle();
        Vector3 from = localPosition * parent.worldScale;
        worldPosition = parent.worldPosition
            + new Vector3(from.X * parent.cos - from.Y * parent.sin, from.X * parent.sin + from.Y * parent.cos, from.Z);
        worldScale = parent.worldScale * scale;
        if (localRotation.Z == 0)
            (worldAngle, sin, cos) = (parent.worldAngle, parent.sin, parent.cos);
        else
            Turn(parent.worldAngle + localRotation.Z * parent.Handedness);
    }

    private void Turn(float angle)
    {
        if (angle != worldAngle)
            // Counted in half turns, a quarter turn is exact: a floor set upright has exact normals too.
            (sin, cos) = angle == 0 ? (0, 1) : float.SinCosPi(angle / 180);
        worldAngle = angle;
    }

    /// <summary>How wide something appears that is turned away from the viewer; a half turn mirrors exactly.</summary>
    private static float Flattened(float degrees) => degrees == 0 ? 1 : float.CosPi(degrees / 180);

    private static float Divide(float value, float by) => by == 0 ? 0 : value / by;

    /// <summary>0 to below 360, so that two half turns read as none.</summary>
    private static float Within(float degrees) => degrees is >= 0 and < 360 ? degrees : degrees - 360 * MathF.Floor(degrees / 360);
}
