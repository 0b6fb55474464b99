namespace Velbrand;

/// <summary>
/// What has got hold of a guard. It begins once and ends once, however it ends: by itself, cut off by a blow, by his death or by a retry.
/// What it took from him it gives back then.
/// </summary>
internal abstract class GuardDeed(EnemyPatrol guard)
{
    private Routine? steps;

    protected EnemyPatrol Guard { get; } = guard;

    /// <summary>Takes what it needs.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>A frame passes. True when he does nothing else in it.</summary>
    public virtual bool Holds() => true;

    /// <summary>Steps that end with it.</summary>
    public void Run(IEnumerator<Wait> course) => steps = Guard.StartRoutine(course);

    public void Leave(bool isCutOff)
    {
        steps?.Stop();
        End(isCutOff);
    }

    /// <summary>Gives back what it took.</summary>
    protected virtual void End(bool isCutOff)
    {
    }
}
