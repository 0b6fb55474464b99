namespace Velbrand;

/// <summary>
/// What the hero does. He always does exactly one thing: it begins once and ends once, however it ends (done, or cut off by a hit, his
/// death, a film, a retry), and then it gives back all that it took.
/// </summary>
internal abstract class Deed(PlayerControl hero)
{
    private List<Routine>? routines;
    private Tween? way;
    private string? clip;

    /// <summary>What he goes on with afterwards: he does this while he holds on.</summary>
    public Deed? From { get; set; }

    /// <summary>He is on his way to somewhere, without the stick.</summary>
    public bool IsCarried => way is { IsDone: false };

    protected PlayerControl Hero { get; } = hero;

    public virtual Allows Allows => Allows.Nothing;

    /// <summary>Takes what it needs.</summary>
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

    /// <summary>Moves him straight to a place. Nobody reaches him on the way.</summary>
    public void Carry(Vector3 goal, float seconds, Action? then = null) =>
        Hero.GoToPosition(goal, then is null ? null : new(then), seconds);

    /// <summary>This moves him, and ends with the deed.</summary>
    public void Take(Tween tween) => way = tween;

    /// <summary>Another clip has begun. If the one that should say that he is done is over, nobody says so any more.</summary>
    public void NoticeClip()
    {
        if (clip is not null && !Shows(Hero.Animator.State) && !Hero.Animator.IsPending(clip))
            Done();
    }

    /// <summary>What it has set going ends here. Then it gives back what it took: the player's controls here, all else in <see cref="End"/>.</summary>
    /// <param name="isCutOff">Something else takes him over.</param>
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

    /// <summary>Whether this clip belongs to it.</summary>
    protected virtual bool Shows(string state) => state == clip;

    /// <summary>Gives back what it took.</summary>
    protected virtual void End(bool isCutOff)
    {
    }

    /// <summary>He no longer holds on to that.</summary>
    protected void LeaveHold()
    {
        Deed? hold = From;
        From = null;
        hold?.Leave(isCutOff: true);
    }

    /// <summary>He has done it, and stands or does what follows from it.</summary>
    protected void Done(Deed? next = null) => Hero.GoOn(this, next);

    /// <summary>Plays the clip that says when he is done.</summary>
    protected void Play(string state)
    {
        clip = state;
        Hero.Animator.Fire(state);
    }

    /// <summary>Steps that end with it.</summary>
    protected void Run(IEnumerator<Wait> steps) => (routines ??= []).Add(Hero.StartRoutine(steps));
}
