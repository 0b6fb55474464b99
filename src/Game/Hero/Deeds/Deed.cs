namespace Velbrand;

/// <summary>
/// What the hero is doing. He always does exactly one thing: it begins once and ends once, however it ends (done, or cut off by a hit, his death,
/// a cut-scene, a retry), and then it gives back all that it took.
/// </summary>
internal abstract class Deed(PlayerControl hero)
{
    private List<Routine>? routines;
    private Tween? way;
    private string? clip;

    /// <summary>Set when the hero does this while he holds on: what he goes back to afterwards.</summary>
    public Deed? From { get; set; }

    /// <summary>The hero is being moved somewhere, without the stick.</summary>
    public bool IsCarried => way is { IsDone: false };

    protected PlayerControl Hero { get; } = hero;

    public virtual Allows Allows => Allows.Nothing;

    /// <summary>Takes what the deed needs.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>One physics step.</summary>
    public virtual void Step()
    {
    }

    /// <summary>The stick is held in a direction.</summary>
    public virtual void Push(JoyStickDirection direction)
    {
    }

    /// <summary>Moves the hero straight to a place. Nobody can reach him on the way.</summary>
    public void Carry(Vector3 goal, float seconds, Action? then = null) =>
        Hero.GoToPosition(goal, then is null ? null : new(then), seconds);

    /// <summary>This tween moves the hero, and ends with the deed.</summary>
    public void Take(Tween tween) => way = tween;

    /// <summary>Another clip has begun. If it has replaced the one whose end should finish the deed, nothing else reports that end.</summary>
    public void NoticeClip()
    {
        if (clip is not null && !Shows(Hero.Animator.State) && !Hero.Animator.IsPending(clip))
            Done();
    }

    /// <summary>
    /// Ends what the deed has started, then gives back what it took: the player's controls here, everything else in <see cref="End"/>.
    /// </summary>
    /// <param name="isCutOff">Something else takes the hero over.</param>
    public void Leave(bool isCutOff)
    {
        foreach (Routine routine in routines ?? [])
            routine.Stop();
        if (IsCarried)
        {
            way!.Destroy();
            Hero.makePlayerAccesssible();
        }
        Controls.LetGo(this);
        End(isCutOff);
        if (isCutOff)
            From?.Leave(isCutOff);
    }

    /// <summary>Whether this clip belongs to the deed.</summary>
    protected virtual bool Shows(string state) => state == clip;

    /// <summary>Gives back what the deed took.</summary>
    protected virtual void End(bool isCutOff)
    {
    }

    /// <summary>The hero no longer holds on to what he held.</summary>
    protected void LeaveHold()
    {
        Deed? hold = From;
        From = null;
        hold?.Leave(isCutOff: true);
    }

    /// <summary>The hero has finished, and stands or goes on to the next deed.</summary>
    protected void Done(Deed? next = null) => Hero.GoOn(this, next);

    /// <summary>Plays the clip whose end is the end of the deed.</summary>
    protected void Play(string state)
    {
        clip = state;
        Hero.Animator.Fire(state);
    }

    /// <summary>Starts a routine that ends with the deed.</summary>
    protected void Run(IEnumerator<Wait> steps) => (routines ??= []).Add(Hero.StartRoutine(steps));
}
