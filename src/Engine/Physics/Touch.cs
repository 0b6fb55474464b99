namespace Velbrand.Engine;

internal enum Phase
{
    Begin,
    Stay,
    End,
}

/// <summary>A contact from its begin to its end. The older collider comes first and is notified first.</summary>
internal sealed class Touch
{
    private Collider one = null!, other = null!;
    private int oneLife, otherLife;
    private bool solid, oneKnows, otherKnows;
    private Vector2 point, normal;

    public (int, int) Key => (one.Id, other.Id);

    public int Begun { get; private set; }

    public int Seen { get; private set; }

    /// <summary>Whether game code has changed what they are, or taken one out of play, even if it is back by now.</summary>
    public bool IsStale => one.Life != oneLife || other.Life != otherLife || one.Pushes(other) != solid;

    public void Start(Collider one, Collider other, int step)
    {
        (this.one, this.other) = (one, other);
        (oneLife, otherLife, solid) = (one.Life, other.Life, one.Pushes(other));
        (oneKnows, otherKnows) = (false, false);
        Begun = step;
    }

    /// <summary>The touch is over and its object is reused. Drops the colliders, which may be destroyed already.</summary>
    public void Forget() => one = other = null!;

    public void See(Vector2 normal, int step)
    {
        Seen = step;
        if (solid)
            (this.normal, point) = (normal, other.Outline.LeaningPoint(one.Outline, normal, one.Place.Centre, out _));
        else
            (this.normal, point) = (default, default);
    }

    public void Tell(Phase phase)
    {
        if (phase != Phase.End && IsStale)
            return; // a handler was faster
        Tell(phase, one, other, normal, ref oneKnows);
        Tell(phase, other, one, -normal, ref otherKnows);
    }

    /// <summary>Only a collider that was notified of the beginning is notified of the rest.</summary>
    private void Tell(Phase phase, Collider own, Collider against, Vector2 normal, ref bool knows)
    {
        if (phase == Phase.Begin)
            knows = own.Node.IsPresent;
        if (!knows)
            return;
        Contact contact = new(solid, own, against, point, normal);
        Tell(phase, own.Node, contact);
        if (own.Carrier is { } body && !ReferenceEquals(body.Node, own.Node))
            Tell(phase, body.Node, contact);
    }

    private static void Tell(Phase phase, Node node, in Contact contact)
    {
        Calls wanted = phase == Phase.Stay ? Calls.TouchStayed : Calls.Touch;
        List<Component> components = node.Components;
        int count = components.Count;
        // Any call may hide the node or ask it to go.
        for (int i = 0; i < count && node.IsPresent; i++)
            if ((components[i].Wants & wanted) != 0)
                components[i].Tell(phase, contact);
    }
}
