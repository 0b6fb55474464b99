namespace Velbrand.Engine;

/// <summary>
/// A box that reaches from one depth to another. Volumes are a world of their own: a trigger among them notices the others that share
/// its depths, and queries for flat things do not see them. A solid one only lands on flat solids, if its body falls.
/// </summary>
public sealed class VolumeCollider : Collider
{
    public VolumeCollider() => Size = Vector3.One;

    public Vector3 Size
    {
        get;
        set
        {
            field = value;
            var half = new Vector2(value.X / 2, value.Y / 2);
            Draw(0, -half, new(half.X, -half.Y), half, new(-half.X, half.Y));
        }
    }

    /// <summary>Its middle, seen from its object.</summary>
    public Vector3 Centre
    {
        get => new(Offset, field.Z);
        set
        {
            field = value;
            Offset = new(value.X, value.Y);
        }
    }

    internal override Grid Home => Space.Volumes;

    internal bool Meets(Collider other) => other is VolumeCollider volume
        ? (Trigger || volume.Trigger) && MathF.Abs(Depth - volume.Depth) <= (Thickness + volume.Thickness) / 2
        : Pushes(other);

    private float Depth => Node.Position.Z + Centre.Z * Node.WorldScale.Z;

    private float Thickness => MathF.Abs(Size.Z * Node.WorldScale.Z);
}
