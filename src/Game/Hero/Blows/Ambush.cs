namespace Velbrand;

/// <summary>
/// Behind a guard who has not noticed him, the hero is offered a quiet blow, and the world waits until he has struck, or has done anything else.
/// </summary>
internal sealed class Ambush(PlayerControl hero)
{
    private TimeManager? held;
    private EnemyPatrol? victim;

    public bool IsOn => held is not null;

    /// <summary>What the hero does from here lets the world go on in its own time: a bullet leaves first, and a big guard strikes back.</summary>
    private bool IsUnderWay => hero.deed is Leaping or Dashing or Shooting or Throwing or Hurling or Blow
        || hero.enemyToBeStabbed is { Gone: false, meleeAttackMode: true };

    private bool LiesInWait => hero is { deed: OnFoot { IsCarried: var isCarried }, onFire: false }
        && (hero.IsSneakWalking || hero.inStealthAttackPose || hero.inTrajectoryAnticipation || isCarried);

    /// <summary>The hero is still about to strike this guard.</summary>
    public bool IsFor(EnemyPatrol guard) => IsOn && LiesInWait && victim == guard;

    public void Begin(EnemyPatrol guard)
    {
        victim = guard;
        held = LevelManager.Instance?.timeManager;
        held?.Pause(this);
    }

    public void End()
    {
        held?.Resume(this);
        held = null;
    }

    /// <summary>Each physics step: whatever has taken the hero from his place, the world does not wait for him any more.</summary>
    public void Watch()
    {
        if (IsOn && !LiesInWait && !IsUnderWay)
            End();
    }
}
