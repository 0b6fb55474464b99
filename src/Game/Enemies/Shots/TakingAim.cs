namespace Velbrand;

/// <summary>
/// A shot in the turns of a fight: the guard raises his gun, the world waits for the hero, and the bullet leaves when the hero has acted.
/// The clip of the shot says when it is over.
/// </summary>
internal sealed class TakingAim(EnemyPatrol guard) : GuardDeed(guard)
{
    private const float BarkTime = 2;

    internal enum Stage
    {
        /// <summary>The guard raises his gun.</summary>
        Raised,
        /// <summary>The guard's aim is steady, and the world waits for the hero.</summary>
        Held,
        /// <summary>The bullet is gone.</summary>
        Fired,
    }

    public Stage Now { get; set; }

    /// <summary>
    /// The hero could act while the guard aimed at him, and the player could see it. Whoever raises his gun in the middle of an action has not warned
    /// him yet.
    /// </summary>
    public bool HasWarned { get; private set; }

    /// <summary>The barrel beside the hero that the guard shoots at instead.</summary>
    public Node? Barrel { get; private set; }

    /// <summary>Where the hero stood when the robotic arm began to punch at him; null for a shot.</summary>
    public Vector3? Punched { get; private set; }

    public bool IsPunch => Punched is not null;

    public override bool HoldsStill => true;

    public override bool MayHang => true;

    private string Clip => Guard.IsDog ? "Bark" : Guard.IsBoss ? Guard.isPaused ? "Jump" : "Attack" : IsPunch ? "MeleeHandAttack" : "ShootNew";

    /// <summary>A barrel beside the hero does more than a bullet.</summary>
    public void ChooseTarget(PlayerControl hero)
    {
        if (hero is { IsJumping: true, attackedInMidAir: true })
            Guard.playerPrevPosition.X = hero.jumpFinalPosition.X;
        else
            Guard.playerPrevPosition = hero.Node.Position;
        if (!Guard.IsBoss && !Guard.Kind.IsLivingDog && hero.nearExplosiveBarrel is { } near && !near.IsEnemyInRange()
            && near.GetParentGameObject() is { } barrel)
        {
            Barrel = barrel;
            Guard.playerShootPosition = new(barrel.Get<BoxCollider>()?.Bounds.Centre ?? barrel.Place, hero.Node.Position.Z);
            return;
        }
        Guard.CalculatePlayerShootPosition();
    }

    /// <summary>The guard raises his gun; a dog barks, and the man with the robotic arm punches a hero who is near.</summary>
    /// <returns>Whether the hero may still be in the air when his turn begins.</returns>
    public bool Raise(PlayerControl hero)
    {
        if (Guard.IsDog)
        {
            Bark(hero);
            Guard.enemyController.CheckAndAlertAllEnemiesInTheFloor(Guard);
            return false;
        }
        if (Guard.Kind.HasRobotArm && !hero.isPaused && Guard.CanSeePlayerInPrimaryScope())
        {
            Guard.animator.Fire("MeleeHandAttack");
            Punched = new(hero.bounds.Centre, hero.Node.Position.Z);
            return false;
        }
        if (Guard.IsBoss)
        {
            RaiseAsBoss(hero);
            return hero.IsJumping;
        }
        Guard.animator.Fire("ShootNew");
        Guard.RaiseArm(hero);
        return hero.IsJumping;
    }

    public override void Step()
    {
        HasWarned |= Guard.player is { HasDone: true } && Guard.enemyController.Turn.IsSeen;
        StayInPlay();
    }

    /// <summary>Another clip has begun. If it has cut off that of the shot, nothing reports the end of the shot any more.</summary>
    public override void NoticeClip()
    {
        if (Guard.animator.State != Clip && !Guard.animator.IsPending(Clip) && !(IsPunch && Now == Stage.Fired))
            Done();
    }

    /// <summary>The arm of a guard who is hit meanwhile does not fly on.</summary>
    protected override void End(bool isCutOff)
    {
        if (Guard.Wrist is { Active: true })
            Guard.ThessinHandPunchCompleted();
    }

    private void Bark(PlayerControl hero)
    {
        bool isAtWall = hero.InClingEffect;
        if (isAtWall && MathF.Abs(hero.Node.Position.X - Guard.Node.Position.X) > 1)
        {
            Guard.MoveToDogRunAndAttackState();
        }
        else if (isAtWall || hero.isPaused)
        {
            Guard.PausePreShoot();
            Guard.animator.On = true;
            Guard.enemyBehaviour.SetEnemyAnimationState(AnimationState.Bark);
        }
        else
        {
            Guard.animator.Set("BarkState", 0);
            Guard.animator.Fire("Bark");
            Guard.Later(BarkTime, Guard.PausePreShoot);
            Guard.CreateTargetTrajectoryPath();
        }
    }

    private void RaiseAsBoss(PlayerControl hero)
    {
        if (From is not HangingInAir { HasStruck: var hasStruck })
        {
            Guard.animator.Fire("Attack");
            return;
        }
        if (!Guard.WasShotDown)
            hero.ShowWords("uiShootHimDown");
        bool hangs = Guard.animator.State == "Jump" && Guard.animator.GetFloat("JumpState") <= 0;
        if (hangs && !hasStruck)
        {
            Guard.PausePreShoot();
            return;
        }
        if (hasStruck)
            Guard.animator.Reset("Jump");
        Guard.animator.Set("JumpState", 0);
        Guard.animator.Fire("Jump");
    }
}
