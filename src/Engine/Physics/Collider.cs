namespace Velbrand.Engine;

/// <summary>
/// A shape on an object. Trigger colliders notice and are noticed; solid ones push. Whatever is written to a collider or its object
/// counts at once, for queries too.
/// </summary>
public abstract class Collider : Component
{
    private Vector2[] drawn = [], corners = [];
    private float drawnRadius, radius;
    private bool isStale;

    public bool Trigger { get; set; }

    public Vector2 Offset
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    }

    /// <summary>The box around the turned, scaled and mirrored shape; right at any moment, also while switched off.</summary>
    public Box Bounds
    {
        get
        {
            Space.Settle();
            return Place;
        }
    }

    /// <summary>The body that moves this collider: on its own object or the nearest above.</summary>
    public Body? Body
    {
        get
        {
            Space.Settle();
            return Carrier;
        }
    }

    /// <summary>The body as it was when everything was settled the last time.</summary>
    internal Body? Carrier { get; private set; }

    internal PhysicsSpace Space { get; private set; } = null!;

    /// <summary>The older of two colliders has the lower number.</summary>
    internal int Id { get; private set; }

    /// <summary>
    /// 0 while out of play, else a number of its own for each time the collider came into play or changed its layer. A contact
    /// belongs to two lives: a collider that was hidden and shown again, however quickly, reports its touches again.
    /// </summary>
    internal int Life { get; private set; }

    /// <summary>The bounds as they were when everything was settled the last time.</summary>
    internal Box Place { get; private set; }

    internal Layer Layer { get; private set; }

    internal Layer SolidWith => Space.Pairs.SolidWith(Layer);

    internal Layer MeetsAtAll => Space.Pairs.MeetsAtAll(Layer);

    internal bool Pushes(Collider other) => !Trigger && !other.Trigger && SolidWith.Meets(other.Layer);

    /// <summary>The shape in the world, as it was settled the last time.</summary>
    internal Outline Outline => new(corners, radius);

    /// <summary>Where it is looked for.</summary>
    internal virtual Grid Home => Space.Grid;

    /// <summary>Bookkeeping of the <see cref="Grid"/>.</summary>
    internal Cells Cells;
    internal int Search;

    /// <summary>Whether the two overlap right now, or lean on each other.</summary>
    public bool Touches(Collider other)
    {
        Space.Settle();
        return Life != 0 && other.Life != 0 && Outline.Gap(other.Outline, out _) <= (Pushes(other) ? Contacts.Reach : 0);
    }

    /// <summary>Hidden, switched off or about to go: from now on nothing finds it, even if it comes back at once.</summary>
    internal override void PresenceChanged()
    {
        base.PresenceChanged();
        if (!IsPresent)
            LeavePlay();
        MarkChanged();
    }

    internal override void Joined()
    {
        Space = World.Physics;
        Id = Space.NextNumber();
        (Node.Colliders ??= []).Add(this);
        MarkChanged();
    }

    internal override void Left()
    {
        LeavePlay();
        Node.Colliders!.Remove(this);
        Carrier?.Colliders.Remove(this);
    }

    /// <summary>The collider or its object is somewhere else, has another shape, or may have come into play.</summary>
    internal void MarkChanged()
    {
        if (isStale || Node is null)
            return;
        isStale = true;
        Space.Changed(this);
    }

    internal void LayerChanged()
    {
        if (Life != 0)
            Life = Space.NextNumber();
        Layer = Node.Layer;
    }

    private void LeavePlay()
    {
        Life = 0;
        Home.Remove(this);
    }

    /// <summary>Takes over everything that has changed.</summary>
    internal void Refresh()
    {
        isStale = false;
        if (Gone || drawn.Length == 0)
            return;

        Vector3 scale = Node.WorldScale;
        bool mirrored = scale.X * scale.Y < 0;
        for (int i = 0; i < drawn.Length; i++)
            corners[mirrored ? drawn.Length - 1 - i : i] = Node.ToWorld(Offset + drawn[i]);
        radius = drawnRadius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Y));
        Place = Outline.Bounds;
        Layer = Node.Layer;
        FindBody();

        bool hasSize = Place.Size is { X: > 0, Y: > 0 }; // icons grow from scale 0
        if (!hasSize || !IsPresent)
        {
            LeavePlay();
            return;
        }
        if (Life == 0)
            Life = Space.NextNumber();
        Home.Place(this);
    }

    private void FindBody()
    {
        Node? at = Node;
        while (at is not null && at.Body is null)
            at = at.Parent;
        if (ReferenceEquals(at?.Body, Carrier))
            return;
        Carrier?.Colliders.Remove(this);
        Carrier = at?.Body;
        Carrier?.Colliders.Add(this);
    }

    /// <summary>Sets the shape: its rounding, and the corners of a convex outline, either way round.</summary>
    private protected void Draw(float radius, params ReadOnlySpan<Vector2> corners)
    {
        if (drawn.Length != corners.Length)
            (drawn, this.corners) = (new Vector2[corners.Length], new Vector2[corners.Length]);
        corners.CopyTo(drawn);
        drawnRadius = radius;

        float area = 0;
        for (int i = 0; i < drawn.Length; i++)
        {
            Vector2 corner = drawn[i], next = drawn[(i + 1) % drawn.Length];
            area += corner.X * next.Y - corner.Y * next.X;
        }
        if (area < 0)
            Array.Reverse(drawn);
        MarkChanged();
    }
}
