namespace Velbrand;

/// <summary>
/// What has got hold of a guard, as a <see cref="Deed"/> has of the hero. The guard always does exactly one thing: it begins once and ends
/// once, however it ends (done, or cut off by a blow, the guard's death or a retry), and then it gives back all that it took.
/// </summary>
internal abstract class GuardDeed(EnemyPatrol guard)
{
    private List<Routine>? routines;
    private string? clip;
    private List<OnCompletion>? calls;

    /// <summary>The guard looks out for the hero meanwhile. Who sleeps or is dead does not.</summary>
    public virtual bool Sees => true;

    /// <summary>The guard does not walk.</summary>
    public virtual bool Stands => true;

    /// <summary>What the guard is about from now on, as the rules call it. None: still what he was about before.</summary>
    public virtual EnemyState? State => null;

    /// <summary>The boss can do this while he hangs in the air.</summary>
    public virtual bool MayHang => false;

    /// <summary>What the boss goes on with afterwards: he has done this while he hangs in the air.</summary>
    public HangingInAir? From { get; set; }

    protected EnemyPatrol Guard { get; } = guard;

    /// <summary>Takes what it needs.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>One frame.</summary>
    public virtual void Step()
    {
    }

    public virtual void PhysicsStep()
    {
    }

    /// <summary>Another clip has begun. If the one that <see cref="Play"/> began is over, so is the deed.</summary>
    public virtual void NoticeClip()
    {
        if (clip is not null && Guard.animator.State != clip && !Guard.animator.IsPending(clip))
            Done();
    }

    /// <summary>What the deed has set going ends here. Then it gives back what it took.</summary>
    /// <param name="isCutOff">Something else takes the guard over.</param>
    public void Leave(bool isCutOff)
    {
        foreach (Routine routine in routines ?? [])
            routine.Stop();
        foreach (OnCompletion call in calls ?? [])
            Guard.timeManager.RemoveTimer(call);
        End(isCutOff);
    }

    /// <summary>The hero is offered what he can do to the guard, and sees how far the guard looks.</summary>
    protected void StayInPlay()
    {
        Guard.CheckAndEnablePlayerSelectedWeapon();
        if (!Guard.IsDog)
            Guard.ScopeControls();
    }

    protected void GoAbout()
    {
        if (!Guard.IsFree)
        {
            Guard.OfferWhileHeld();
            return;
        }
        Guard.RecoverAim();
        Act();
    }

    /// <summary>A frame in which nothing holds the guard up.</summary>
    protected virtual void Act() => Guard.Watch();

    /// <summary>Plays the clip that says when the guard is done.</summary>
    protected void Play(string state)
    {
        clip = state;
        Guard.animator.Fire(state);
    }

    /// <summary>Starts a routine that ends with the deed.</summary>
    public void Run(IEnumerator<Wait> steps) => (routines ??= []).Add(Guard.StartRoutine(steps));

    /// <summary>Calls back after some seconds, if the deed still lasts. The logic pause holds it.</summary>
    protected void Soon(float seconds, OnCompletion call)
    {
        (calls ??= []).Add(call);
        Guard.timeManager.AddTimer(seconds, call, Guard.Node);
    }

    /// <summary>Gives back what the deed took.</summary>
    protected virtual void End(bool isCutOff)
    {
    }

    /// <summary>The guard has done it, and goes about his work or does what follows from it.</summary>
    protected void Done(GuardDeed? next = null) => Guard.GoOn(this, next);
}
