namespace Velbrand;

/// <summary>After a blow with his fist the hero needs a moment. Big guards survive one from behind, and hold him.</summary>
internal sealed class Recovering(PlayerControl hero) : Deed(hero)
{
    private const float Rest = 1.5f;

    /// <summary>The guard who holds the hero until he has turned round.</summary>
    public EnemyPatrol? Opponent { get; init; }

    public bool IsFromBehind { get; init; }

    public override Allows Allows => Allows.KnockDown;

    public override void Begin()
    {
        if (!IsFromBehind)
        {
            Hero.Animator.Fire(PlayerControl.JumpEnd);
            Hero.Animator.Set(PlayerControl.JumpEndState, 0);
            Hero.Sounds.Play("sfx_hero_land");
            Hero.skeletonRenderer?.Order = PlayerControl.UsualOrder;
            Hero.TellJumpEnd();
        }
        else if (Opponent is null)
            Hero.SetIdleState();
        if (Opponent is null)
            Run(Breathe());
        else
            Hero.HandlePlayersTurnCompletion();
    }

    /// <summary>The guard has answered, or cannot any more.</summary>
    public override void Step()
    {
        if (Opponent is { meleeAttackMode: false })
            Done();
    }

    public void GetAway() => Done();

    protected override void End(bool isCutOff)
    {
        Hero.enemyToBeStabbed = null;
        if (Opponent is null)
            Hero.HandlePlayersTurnCompletion();
    }

    private IEnumerator<Wait> Breathe()
    {
        yield return Rest;
        Done();
    }
}
