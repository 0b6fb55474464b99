namespace Velbrand.Engine;

/// <summary>Knows which colliders touch, and tells the game what has changed.</summary>
internal sealed class Contacts(PhysicsSpace space)
{
    /// <summary>Solids keep a small distance and still touch.</summary>
    public const float Reach = 1.2f * Mover.Skin;

    private readonly Dictionary<(int, int), Touch> known = [];
    private readonly List<Touch> begun = [], ended = [];
    private readonly Stack<Touch> spare = [];
    private List<Touch> lasting = [], kept = [];
    private int step;

    /// <summary>Contacts that game code has changed since the last step end first, so that they can start again in this one.</summary>
    public void StartStep()
    {
        step++;
        Drop(static (touch, _) => touch.IsStale);
    }

    /// <summary>Notes all that the colliders of a body touch where they are now.</summary>
    public void Find(Body body)
    {
        foreach (Collider own in body.Colliders)
        {
            if (own.Life == 0)
                continue;
            Find(body, own, own.Home);
            if (own is VolumeCollider { Trigger: false })
                Find(body, own, space.Grid); // solid volumes land on flat ground
        }
    }

    private void Find(Body body, Collider own, Grid grid)
    {
        foreach (Collider other in grid.Near(own.Place.Grown(Reach), own.MeetsAtAll))
        {
            bool findsUs = other.Carrier is not null && other.Id < own.Id && ReferenceEquals(own.Home, grid);
            if (ReferenceEquals(other.Carrier, body) || findsUs || (own is VolumeCollider volume && !volume.Meets(other)))
                continue;
            if (other.Outline.Gap(own.Outline, out Vector2 normal) < (own.Pushes(other) ? Reach : 0))
                Note(own, other, normal);
        }
    }

    /// <summary>Two colliders touch in this step; the normal leads from the second to the first.</summary>
    public void Note(Collider one, Collider other, Vector2 normal)
    {
        if (one.Id > other.Id)
            (one, other, normal) = (other, one, -normal);

        if (!known.TryGetValue((one.Id, other.Id), out Touch? touch))
        {
            touch = spare.Count > 0 ? spare.Pop() : new();
            touch.Start(one, other, step);
            known.Add(touch.Key, touch);
            begun.Add(touch);
        }
        touch.See(normal, step);
    }

    public bool Knows(Collider one, Collider other) =>
        known.ContainsKey((Math.Min(one.Id, other.Id), Math.Max(one.Id, other.Id)));

    public void TellEnds()
    {
        Drop(static (touch, step) => touch.Seen != step);
        foreach (Touch touch in ended)
        {
            touch.Tell(Phase.End);
            touch.Forget();
            spare.Push(touch);
        }
        ended.Clear();
    }

    public void TellBegins()
    {
        if (begun.Count > 1)
            begun.Sort(static (one, other) => one.Key.CompareTo(other.Key)); // older ones are notified first
        foreach (Touch touch in begun)
        {
            touch.Tell(Phase.Begin);
            lasting.Add(touch);
        }
        begun.Clear();
    }

    public void TellStays()
    {
        foreach (Touch touch in lasting)
            if (touch.Begun != step)
                touch.Tell(Phase.Stay);
    }

    private void Drop(Func<Touch, int, bool> isOver)
    {
        foreach (Touch touch in lasting)
        {
            bool over = isOver(touch, step);
            (over ? ended : kept).Add(touch);
            if (over)
                known.Remove(touch.Key);
        }
        (lasting, kept) = (kept, lasting);
        kept.Clear();
    }
}
