namespace Velbrand;

/// <summary>
/// What somebody is doing. He always does exactly one thing: it begins once and ends once, however it ends (done, or cut off by a hit, his death, a
/// film or a retry), and then it gives back all that it took.
/// </summary>
internal abstract class AnyDeed(Component figure)
{
    private List<Routine>? routines;

    /// <summary>Set when he does this while he holds on to something: what he goes back to afterwards.</summary>
    public AnyDeed? From { get; set; }

    /// <summary>Ends what he did until now, and begins the next deed.</summary>
    /// <param name="isCutOff">He has not finished that.</param>
    public static void Change<T>(ref T deed, T next, bool isCutOff)
        where T : AnyDeed
    {
        T last = deed;
        deed = next;
        if (next.From != last)
            last.Leave(isCutOff);
        if (deed == next && last.From != next)
            next.Enter();
    }

    /// <summary>Takes what the deed needs.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>One step: of the physics, or for guards one frame.</summary>
    public virtual void Step()
    {
    }

    /// <summary>Starts a routine that ends with the deed.</summary>
    public Routine Run(IEnumerator<Wait> steps)
    {
        Routine routine = figure.StartRoutine(steps);
        (routines ??= []).Add(routine);
        return routine;
    }

    /// <summary>Ends what the deed has started, then gives back what it took.</summary>
    /// <param name="isCutOff">Something else takes him over.</param>
    public void Leave(bool isCutOff)
    {
        foreach (Routine routine in routines ?? [])
            routine.Stop();
        Release();
        End(isCutOff);
        if (isCutOff)
            From?.Leave(isCutOff);
    }

    /// <summary>The deed takes over.</summary>
    protected virtual void Enter() => Begin();

    /// <summary>Gives back what any deed of this figure may have taken.</summary>
    protected virtual void Release()
    {
    }

    /// <summary>Gives back what the deed took.</summary>
    protected virtual void End(bool isCutOff)
    {
    }
}
