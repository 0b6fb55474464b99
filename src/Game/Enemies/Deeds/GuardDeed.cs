namespace Velbrand;

/// <summary>
/// What has got hold of a guard, as a <see cref="Deed"/> has of the hero. It begins once and ends once: by itself, or cut off by a blow, by
/// the guard's death or by a retry. In <see cref="End"/> it gives back what it took from him.
/// </summary>
internal abstract class GuardDeed(EnemyPatrol guard)
{
    private Routine? steps;

    protected EnemyPatrol Guard { get; } = guard;

    public virtual void Begin()
    {
    }

    /// <summary>Called each frame. True when the guard does nothing else in it.</summary>
    public virtual bool Holds() => true;

    /// <summary>Starts a routine that ends with the deed.</summary>
    public void Run(IEnumerator<Wait> course) => steps = Guard.StartRoutine(course);

    public void Leave(bool isCutOff)
    {
        steps?.Stop();
        End(isCutOff);
    }

    /// <param name="isCutOff">Something else takes the guard over.</param>
    protected virtual void End(bool isCutOff)
    {
    }
}
