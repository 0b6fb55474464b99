namespace Velbrand;

/// <summary>
/// The guard has been knocked down. He slides, lies, and rises again after some turns of the fight, or after some seconds if it was a mine.
/// </summary>
internal sealed class Floored(EnemyPatrol guard) : Toppling(guard)
{
    private const float StabReach = 25;

    public override EnemyState? State => EnemyState.FallDown;

    /// <summary>Turns of the hero until the guard rises.</summary>
    public int Turns { get; set; }

    /// <summary>The guard neither falls nor rises.</summary>
    public bool IsStill { get; set; }

    public bool ByMine { get; set; }

    /// <summary>The hero's knife has met the guard on the floor, and did not kill him.</summary>
    public bool WasStabbed { get; set; }

    /// <summary>After a knife the guard does not wait for the end of his fall, if the hero has leapt away.</summary>
    public bool RisesEarly { get; set; }

    /// <summary>The boss was shot down.</summary>
    public bool FromAir { get; init; }

    public bool HitsWall { get; set; }

    public bool SlidesLeft { get; set; }

    public override void Begin() => Guard.MoveHealthBar(isDown: true);

    public override void Step()
    {
        if (Falls)
            return;
        StayInPlay();
        if (Guard.player is { } hero && Vector3.Distance(hero.Node.Position, Guard.Node.Position) > StabReach)
            Guard.enemyBehaviour.SetVisibilityStatusForStabButton(false);
    }

    public void Rise()
    {
        IsStill = WasStabbed = RisesEarly = false;
        Guard.stabIndex = StabIndex.None;
        Guard.enemyBehaviour.SetVisibilityStatusForStabButton(false);
        Guard.ResetAnimationTriggers();
        Guard.animator.Set("GetUpState", Guard.fallDownDirection);
        Guard.Pose(AnimationState.StandBack);
        Guard.EnableOrDisableVisionCone(true);
        Guard.MoveHealthBar(isDown: false);
    }

    protected override void End(bool isCutOff)
    {
        base.End(isCutOff);
        Guard.MoveHealthBar(isDown: false);
    }
}
