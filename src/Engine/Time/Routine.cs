namespace Velbrand.Engine;

/// <summary>
/// A method that takes its time: it runs at once up to its first wait and goes on when that is over.
/// It belongs to the component that started it and ends when that component's object is hidden.
/// </summary>
public sealed class Routine : IDone, ISleeper
{
    private readonly World world;
    private readonly IEnumerator<Wait> steps;
    private List<Routine>? followers;
    private IDone? waitsFor;
    private Routine? called;

    internal Routine(World world, string name, IEnumerator<Wait> steps) => (this.world, Name, this.steps) = (world, name, steps);

    /// <summary>The name of the method.</summary>
    public string Name { get; }

    public bool IsDone { get; private set; }

    /// <summary>Ends the routine, and the one that it waits for unless others wait for that too. Harmless when it is over.</summary>
    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        if (called is { IsDone: false, followers: { } waiting } && waiting.Remove(this) && waiting.Count == 0)
            called.Stop();
        if (followers is null)
            return;
        foreach (Routine follower in followers)
            world.Delays.Add(follower, 0);
    }

    void ISleeper.Wake() => GoOn();

    internal void GoOn()
    {
        if (waitsFor is { IsDone: false })
        {
            world.Delays.Add(this, 0);
            return;
        }
        waitsFor = null;
        while (!IsDone)
        {
            if (!Advance())
            {
                Finish();
                return;
            }
            if (IsDone || Sleep(steps.Current))
                return;
        }
    }

    private bool Advance()
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception fault) when (World.IsReportable(fault))
        {
            Log.Write($"the routine {Name} broke off: {fault}");
            return false;
        }
    }

    /// <summary>Answers whether there is anything to wait for.</summary>
    private bool Sleep(in Wait wait)
    {
        switch (wait.What)
        {
            case Wait.Kind.EndOfFrame:
                world.EndOfFrame.Add(this);
                return true;
            case Wait.Kind.Done when wait.Work is null or { IsDone: true }:
                return false;
            case Wait.Kind.Done when wait.Work is Routine other:
                (other.followers ??= []).Add(this);
                called = other;
                return true;
            case Wait.Kind.Done:
                waitsFor = wait.Work;
                break;
        }
        world.Delays.Add(this, wait.Length);
        return true;
    }

    private void Finish()
    {
        IsDone = true;
        if (followers is null)
            return;
        foreach (Routine follower in followers)
            follower.GoOn();
    }
}
