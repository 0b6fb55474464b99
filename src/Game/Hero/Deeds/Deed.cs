namespace Velbrand;

/// <summary>What the hero is doing.</summary>
internal abstract class Deed(PlayerControl hero) : AnyDeed(hero)
{
    private Tween? way;
    private string? clip;

    /// <summary>The hero is being moved somewhere, without the stick.</summary>
    public bool IsCarried => way is { IsDone: false };

    protected PlayerControl Hero { get; } = hero;

    public virtual Allows Allows => Allows.Nothing;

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

    /// <summary>The player's controls, and the hero himself.</summary>
    protected override void Release()
    {
        if (IsCarried)
        {
            way!.Destroy();
            Hero.makePlayerAccesssible();
        }
        Controls.LetGo(this);
    }

    /// <summary>Whether this clip belongs to the deed.</summary>
    protected virtual bool Shows(string state) => state == clip;

    /// <summary>The hero no longer holds on to what he held.</summary>
    protected void LeaveHold()
    {
        AnyDeed? hold = From;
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
}
