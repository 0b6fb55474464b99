namespace Velbrand;

/// <summary>
/// What the hero does. He always does exactly one thing: it begins once and ends once, however it ends (done, or cut off by a hit, his
/// death, a film, a retry), and then it gives back all that it took.
/// </summary>
internal abstract class Deed(PlayerControl hero)
{
    private List<Routine>? routines;

    protected PlayerControl Hero { get; } = hero;

    /// <summary>Takes what it needs.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>Its routines end here, then it gives back what it took.</summary>
    /// <param name="isCutOff">Something else takes him over.</param>
    public void Leave(bool isCutOff)
    {
        foreach (Routine routine in routines ?? [])
            routine.Stop();
        End(isCutOff);
    }

    /// <summary>Gives back what it took.</summary>
    protected virtual void End(bool isCutOff)
    {
    }

    /// <summary>He has done it, and stands or does what follows from it.</summary>
    protected void Done(Deed? next = null) => Hero.GoOn(this, next);

    /// <summary>Steps that end with it.</summary>
    protected void Run(IEnumerator<Wait> steps) => (routines ??= []).Add(Hero.StartRoutine(steps));
}
