namespace Velbrand;

// The boss answers knives and mines with jumps: over the hero, backwards, or off the wall behind him.
public sealed partial class EnemyPatrol
{
    public void VantrelStabbedByPlayer()
    {
        MakeShootingFalse(false);
        RemoveModeIndicator();
        Do(new Evading(this));
        playerDetected = true;
        timeManager.RemoveAllTimers(Node);
        ResetAnimationTriggers();
        enemyBehaviour.DisableStatusForButtons(null);
        ShowBlocked();
        animator.Fire("KinfeStabJump");
    }

    /// <summary>Above the hero, the boss kicks him away; a wall stops that fall.</summary>
    public void KickPlayerDuringVantrelKnifeAttackFlip()
    {
        if (player is not { isEnemyStabbed: true } hero)
            return;
        SoundBlow();
        Vector3 from = hero.Node.Position + new Vector3(0, Knee, 0), to = from + new Vector3(Side * hero.bounds.Size.Y, 0, 0);
        Vector3 landing = hero.Node.Position;
        if (CheckForGroundOrBalconyLayer(from, to, Layers.Ground))
        {
            landing = new(enemyBehaviour.GetColliderPoint(from, to, Layers.Ground).X - Side * ShortOfVictim, landing.Y, hero.playerZvalue);
            hero.wallhit = true;
        }
        hero.FallDown(this, landing, propertiesComponent.kickDamage);
    }

    public void KnifeAttackJumpFinished() => JumpAttackFinished();

    public void VantrelJumpFinished() => JumpAttackFinished();

    public void VantrelWallJumpFinished() => JumpAttackFinished();

    public void VantrelBulletBlockAnimationFinished()
    {
        End<Evading>();
        TriggerVantrelDashAction();
    }

    /// <summary>The boss has landed, and goes on with the fight unless something else has got hold of him.</summary>
    public void JumpAttackFinished()
    {
        if (deed is not Evading leap)
            return;
        GoOn(leap);
        if (leap.ByDart)
            TriggerVantrelDashAction();
        else
            VantrelNextStateAfterAttack();
    }

    /// <summary>Leaps backwards, if there is room.</summary>
    /// <param name="triggerName">The clip; empty: the boss's usual leap.</param>
    public void MoveVantrel(bool isCufflinkMine, string triggerName)
    {
        const float way = 6, time = 1;
        Vector3 from = Node.Position + new Vector3(0, Knee, 0), to = from - new Vector3(Side * way, 0, 0), landing = Node.Position;
        bool isFree = !CheckForGroundOrBalconyLayer(from, to, Layers.Ground) && !CheckForGroundOrBalconyLayer(from, to, Layers.Clinging)
            && to.X >= leftPatrolEndPosition.X && to.X <= rightPatrolEndPosition.X;
        if (isFree)
            landing.X = to.X;
        if (isCufflinkMine)
            animator.Fire(triggerName);
        else if (!isFree || triggerName.Length > 0)
        {
            animator.Set("JumpAttackState", isFree ? 0 : 1);
            animator.Fire(isFree ? triggerName : "StabAttackJump");
        }
        else
            enemyBehaviour.SetEnemyAnimationState(AnimationState.MeleeJump);
        // After a leap off the wall the boss is back where he was, and the clip says when.
        if (isFree || isCufflinkMine)
            GoToPosition(landing, JumpAttackFinished, time);
    }
}
