namespace Velbrand.Engine;

public enum BodyKind
{
    /// <summary>Falls, collides and moves by its velocity.</summary>
    Dynamic,

    /// <summary>Moves by its velocity and lets nothing stop it.</summary>
    Kinematic,

    /// <summary>Stays where it is put.</summary>
    Static,
}

[Flags]
public enum Axes
{
    None = 0,
    X = 1,
    Y = 2,
    Rotation = 4,
    All = X | Y | Rotation,
}

/// <summary>Moves its object, with the colliders on it and on all objects below that have no body of their own.</summary>
public sealed class Body : Component
{
    internal readonly List<Collider> Colliders = [];

    // Relative to the parent, so that a platform carries the bodies on it.
    private Smooth place, turn;
    private Vector2 push;

    public BodyKind Kind { get; set; }

    /// <summary>Frozen axes have no velocity from the next step on; code may still write the place.</summary>
    public Axes Frozen { get; set; }

    public Vector2 Velocity { get; set; }

    /// <summary>Degrees a second, counter-clockwise.</summary>
    public float Spin { get; set; }

    public float GravityScale { get; set; } = 1;

    public float Mass { get; set; } = 1;

    /// <summary>Part of speed and spin that is lost in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Grip on what the body touches; 0 slides.</summary>
    public float Friction { get; set; }

    /// <summary>Part of the speed that comes back from a hit.</summary>
    public float Bounce { get; set; }

    /// <summary>
    /// For bullets and all that must not miss a thin thing: the body tells its contacts one by one along its path and flies on
    /// only if it still can. Nothing else runs into it.
    /// </summary>
    public bool Swept { get; set; }

    /// <summary>Pushes during the next step; a lasting force is added in every physics step.</summary>
    public void AddForce(Vector2 force) => push += force / Mass;

    /// <summary>Like <see cref="AddForce"/>, but the same for heavy and light bodies, as gravity is.</summary>
    public void AddAcceleration(Vector2 acceleration) => push += acceleration;

    /// <summary>Changes the velocity at once, the less the heavier the body is.</summary>
    public void AddImpulse(Vector2 impulse) => Velocity += impulse / Mass;

    /// <summary>Changes the spin at once, the less the heavier and larger the body is.</summary>
    public void AddSpinImpulse(float impulse) => Spin += float.RadiansToDegrees(impulse / (Mass * Inertia));

    /// <summary>Puts the body somewhere and brings it to rest.</summary>
    public void MoveTo(Vector2 place)
    {
        Node.Place = place;
        Velocity = Vector2.Zero;
    }

    /// <summary>How hard the body would be to turn if its mass were 1.</summary>
    private float Inertia
    {
        get
        {
            World.Physics.Settle();
            float most = 0;
            foreach (Collider collider in Colliders)
                if (!collider.Trigger)
                    most = MathF.Max(most, collider.Outline.Inertia);
            return most > 0 ? most : 1;
        }
    }

    internal override void Joined()
    {
        Node.Body = this;
        Node.MarkMoved();
        World.Physics.Add(this);
        StartMove();
    }

    internal override void Left()
    {
        if (!ReferenceEquals(Node.Body, this))
            return;
        Node.Body = null;
        foreach (Collider collider in Colliders)
            collider.MarkChanged();
    }

    /// <summary>The force of this step, as a change of velocity in a second.</summary>
    internal Vector2 TakePush()
    {
        Vector2 taken = push;
        push = default;
        return taken;
    }

    internal void Shift(Vector2 way)
    {
        way *= Freedom;
        if (way == Vector2.Zero)
            return;
        Node.Place += way;
        place.MoveOn(Here);
    }

    internal void Turn(float degrees)
    {
        Node.Angle += degrees;
        turn.MoveOn(Turned);
    }

    /// <summary>1 for each axis that may move, 0 for a frozen one.</summary>
    internal Vector2 Freedom => new((Frozen & Axes.X) != 0 ? 0 : 1, (Frozen & Axes.Y) != 0 ? 0 : 1);

    private Vector2 Here
    {
        get => new(Node.LocalPosition.X, Node.LocalPosition.Y);
        set => Node.LocalPosition = new(value, Node.LocalPosition.Z);
    }

    private Vector2 Turned
    {
        get => new(Node.LocalRotation.Z, 0);
        set => Node.LocalRotation = Node.LocalRotation with { Z = value.X };
    }

    /// <summary>Before a step: back from what was seen to where the body really is.</summary>
    internal void ReturnToExact() => ShowBetween(1);

    /// <summary>For reads between two steps.</summary>
    /// <param name="part">Of the way from the last place but one to the last.</param>
    internal void ShowBetween(float part)
    {
        Vector2 at = place.Show(Here, part), turned = turn.Show(Turned, part);
        if (at != Here)
            Here = at;
        if (turned != Turned)
            Turned = turned;
    }

    internal void StartMove()
    {
        place.Start(Here);
        turn.Start(Turned);
    }
}
