namespace Velbrand.Engine;

/// <summary>Everything that is due later: waiting routines, delayed calls, delayed ends.</summary>
internal sealed class Delays(World world)
{
    private readonly Sleepers sleepers = new(world.Time);

    public void Add(ISleeper sleeper, float seconds) => sleepers.Add(sleeper, seconds);

    public void WakeDue() => sleepers.WakeDue();

    public void Call(Component owner, Action call, float seconds) => Add(new Call(owner, call), seconds);

    public void Cancel(Component owner, Action? call) =>
        sleepers.Remove(s => s is Call c && ReferenceEquals(c.Owner, owner) && (call is null || c.Method == call));

    public bool Awaits(Component owner, Action call) => sleepers.Any(s => s is Call c && ReferenceEquals(c.Owner, owner) && c.Method == call);

    public void Destroy(Node node, float seconds) => Add(new End(node), seconds);
}

/// <summary>A named call: neither switches nor hiding stop it, only the end of its component.</summary>
internal sealed class Call(Component owner, Action method) : ISleeper
{
    public Component Owner => owner;

    public Action Method => method;

    public void Wake()
    {
        if (!owner.Gone)
            owner.World.Guard(owner, method);
    }
}

internal sealed class End(Node node) : ISleeper
{
    public void Wake() => node.Destroy();
}
