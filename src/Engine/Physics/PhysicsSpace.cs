namespace Velbrand.Engine;

/// <summary>All that can be touched. Time passes only in steps; queries answer for the very moment.</summary>
public sealed partial class PhysicsSpace
{
    private readonly List<Body> bodies = [];
    private readonly Contacts contacts;
    private readonly Mover mover;
    private List<Collider> changed = [], settling = [];
    private int numbers;

    internal PhysicsSpace(World world)
    {
        World = world;
        contacts = new(this);
        mover = new(this, contacts);
    }

    public Vector2 Gravity { get; set; } = new(0, -9.81f);

    /// <summary>What the layers of two colliders mean to each other.</summary>
    public LayerPairs Pairs { get; } = new();

    internal World World { get; }

    internal Grid Grid { get; } = new();

    /// <summary>Where the volumes are, which flat things never meet.</summary>
    internal Grid Volumes { get; } = new();

    /// <summary>Before the physics-step calls: bodies stand at their exact places again.</summary>
    internal void BeginStep()
    {
        foreach (Body body in bodies)
            body.ReturnToExact();
    }

    /// <summary>Moves the bodies, then tells the contacts: all ends, all begins, the stays of what touched before.</summary>
    internal void Step()
    {
        Settle();
        contacts.StartStep();
        bodies.RemoveAll(static body => body.Gone || !ReferenceEquals(body.Node.Body, body));
        int count = bodies.Count; // bodies that game code adds join at the next step

        for (int i = 0; i < count; i++)
            if (!bodies[i].Swept)
                Move(bodies[i]);
        Settle();
        for (int i = 0; i < count; i++)
            contacts.Find(bodies[i]);

        contacts.TellEnds();
        contacts.TellBegins();
        for (int i = 0; i < count; i++)
            if (bodies[i].Swept)
                Move(bodies[i]);
        contacts.TellStays();
    }

    private void Move(Body body)
    {
        body.StartMove();
        if (body.IsPresent)
            mover.Move(body);
    }

    /// <summary>For the rest of the frame moving bodies stand between their last two places.</summary>
    internal void ShowBetweenSteps(float part)
    {
        if (World.Time.Delta == 0)
            return;
        foreach (Body body in bodies)
            body.ShowBetween(part);
    }

    internal void Add(Body body) => bodies.Add(body);

    internal int NextNumber() => ++numbers;

    internal void Changed(Collider collider) => changed.Add(collider);

    /// <summary>Takes over all that has changed since the last time.</summary>
    internal void Settle()
    {
        if (changed.Count == 0)
            return;
        (changed, settling) = (settling, changed);
        foreach (Collider collider in settling)
            collider.Refresh();
        settling.Clear();
    }
}
