namespace Velbrand;

/// <summary>
/// What a figure of the tower is doing; <see cref="Deed"/> is the same for the hero of the missions. Everybody always does exactly one thing: it
/// begins once and ends once, finished or cut off, and then it gives back all that it took.
/// </summary>
internal abstract class TowerDeed(Component figure)
{
    private List<Routine>? routines;

    /// <summary>Ends what the figure did until now, and begins the next deed.</summary>
    public static void Change<T>(ref T deed, T next)
        where T : TowerDeed
    {
        T last = deed;
        deed = next;
        last.Leave();
        if (deed == next)
            next.Begin();
    }

    /// <summary>Takes what the deed needs.</summary>
    protected virtual void Begin()
    {
    }

    /// <summary>One physics step.</summary>
    public virtual void Step()
    {
    }

    /// <summary>Gives back what the deed took.</summary>
    protected virtual void End()
    {
    }

    /// <summary>Starts a routine that ends with the deed.</summary>
    protected Routine Run(IEnumerator<Wait> steps)
    {
        Routine routine = figure.StartRoutine(steps);
        (routines ??= []).Add(routine);
        return routine;
    }

    private void Leave()
    {
        foreach (Routine routine in routines ?? [])
            routine.Stop();
        End();
    }
}
