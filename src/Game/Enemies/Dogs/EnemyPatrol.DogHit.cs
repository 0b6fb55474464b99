namespace Velbrand;

// A dog does not fall from a blow: it jumps away. After being thrown off the hero, it lies still for a moment.
public sealed partial class EnemyPatrol
{
    /// <param name="wound">Without damage the dog was only frightened.</param>
    public void MoveToDogJumpState(Wound wound)
    {
        const float way = 5, wayFromDoor = 8, time = 0.2f;
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        Do(new JumpingAside(this));
        enemyBehaviour.SetEnemyAnimationState(AnimationState.Jump);
        LeapTo(wound.By == HitBy.Door ? wound.FromRight ? -wayFromDoor : wayFromDoor : Side * way, time);
        if (wound.Damage <= 0)
            return;
        UpdateHealth(wound.Damage);
        if (propertiesComponent.lives <= 0)
            Die(wound);
    }

    /// <summary>The end of the clip of that jump.</summary>
    public void DogJumpFinished()
    {
        UpdateTargetSpeed();
        if (isEnemyDied)
            return;
        enemyBehaviour.SetEnemyAnimationState(AnimationState.Idle);
        End<JumpingAside>();
        TargetHeroCharcter();
    }

    /// <summary>The hero has pushed the dog off, or a mine went up beneath it.</summary>
    public void DogHitInAttack(bool cufflinkMineHit)
    {
        const float way = 10, time = 0.5f, rest = 1.3f, restAfterMine = 3;
        // Something else may have killed the dog since the hero began to push: it does not die twice.
        if (isEnemyDied)
            return;
        Do(new Floored(this) { IsStill = true });
        enemyBehaviour.SetEnemyAnimationState(AnimationState.HitThrow);
        LeapTo(-Side * way, time);
        if (!cufflinkMineHit)
            UpdateHealth((GameManager.Instance.owDataHolder.masterValues?.enemyPunchDamage ?? 0) + (player?.GetStabAttackDamage() ?? 0));
        if (propertiesComponent.lives <= 0)
            Die(new() { By = HitBy.Kick, FromRight = player is { IsFacingRight: false }, Clip = "AttackHit" });
        else
            Soon(cufflinkMineHit ? restAfterMine : rest, StandBack);
    }

    /// <summary>The dog stays where a wall, an edge or the end of its patrol is in the way.</summary>
    private void LeapTo(float way, float time)
    {
        Vector3 from = Node.Position + new Vector3(0, 0.5f, 0), to = from + new Vector3(way, 0, 0);
        if (!CheckForGroundOrBalconyLayer(from, to, Layers.Ground) && !CheckForGroundOrBalconyLayer(from, to, Layers.Clinging)
            && to.X >= leftPatrolEndPosition.X && to.X <= rightPatrolEndPosition.X)
            GoToPosition(Node.Position with { X = to.X }, null, time);
    }
}
