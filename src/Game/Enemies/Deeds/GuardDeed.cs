namespace Velbrand;

/// <summary>What a guard is doing.</summary>
internal abstract class GuardDeed(EnemyPatrol guard) : AnyDeed(guard)
{
    private string? clip;
    private List<OnCompletion>? calls;

    /// <summary>The guard looks out for the hero meanwhile. False for one who sleeps or is dead.</summary>
    public virtual bool Sees => true;

    /// <summary>The guard stands still.</summary>
    public virtual bool Stands => true;

    /// <summary>The guard is busy: until the deed is over he neither walks nor deals with anything he notices.</summary>
    public virtual bool HoldsStill => false;

    /// <summary>The guard's state from now on, as the rules call it. Null keeps the one before.</summary>
    public virtual EnemyState? State => null;

    /// <summary>The boss can do this while he hangs in the air.</summary>
    public virtual bool MayHang => false;

    protected EnemyPatrol Guard { get; } = guard;

    public virtual void PhysicsStep()
    {
    }

    /// <summary>Another clip has begun. If the one that <see cref="EndWith"/> named is over, the deed is over too.</summary>
    public virtual void NoticeClip()
    {
        if (clip is not null && Guard.animator.State != clip && !Guard.animator.IsPending(clip))
            Done();
    }

    protected override void Enter()
    {
        Guard.about = State ?? Guard.about;
        Begin();
    }

    protected override void Release()
    {
        foreach (OnCompletion call in calls ?? [])
            Guard.timeManager.RemoveTimer(call);
    }

    /// <summary>Offers the hero what he can do to the guard, and shows how far the guard looks.</summary>
    protected void StayInPlay()
    {
        Guard.CheckAndEnablePlayerSelectedWeapon();
        if (!Guard.IsDog)
            Guard.ScopeControls();
    }

    protected void GoAbout()
    {
        if (!Guard.IsFree)
            return;
        Guard.RecoverAim();
        Act();
    }

    /// <summary>A frame in which nothing holds up the guard.</summary>
    protected virtual void Act() => Guard.Watch();

    /// <summary>Plays the clip whose end is the end of the deed.</summary>
    protected void Play(string state)
    {
        EndWith(state);
        Guard.animator.Fire(state);
    }

    /// <summary>The end of this clip is the end of the deed.</summary>
    protected void EndWith(string state) => clip = state;

    /// <summary>Calls back after some seconds, if the deed is still running. The logic pause holds it.</summary>
    protected void Soon(float seconds, OnCompletion call)
    {
        (calls ??= []).Add(call);
        Guard.timeManager.AddTimer(seconds, call, Guard.Node);
    }

    /// <summary>The guard has finished, and goes back to work or on to the next deed.</summary>
    protected void Done(GuardDeed? next = null) => Guard.GoOn(this, next);
}
