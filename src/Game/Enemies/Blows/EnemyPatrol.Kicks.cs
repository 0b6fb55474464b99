namespace Velbrand;

// The guard kicks a hero who comes too close. From the order until the hero is up again: KickPlayer, OnEnemyKicked at the contact, EnemyKickFinished,
// and MeleeKickFinished when the hero stands.
public sealed partial class EnemyPatrol
{
    private const float RushTime = 0.5f, RushGap = 3, DogGap = 3;

    /// <param name="pushPlayer">Heavy guards push instead.</param>
    public void KickPlayer(bool pushPlayer)
    {
        if (player is not { } hero || !CanKick(hero))
            return;
        PrepareForBlow();
        if (IsDog)
            enemyBehaviour.SetEnemyAnimationState(AnimationState.JumpAndAttack);
        else if (IsBoss)
            KickAsBoss(hero);
        else
        {
            if (enemyBehaviour.IsEnemyHadrikType())
                animator.Set("KickState", pushPlayer ? 0 : 1);
            enemyBehaviour.SetEnemyAnimationState(AnimationState.Kick);
        }
        hero.Brace(this);
        BeginBlow(hero);
    }

    /// <summary>Called by the clip of a kick: the guard's foot hits the hero.</summary>
    public void OnEnemyKicked()
    {
        if (player is not { } hero)
            return;
        if (IsBoss)
            SoundBlow();
        Vector3 end = IsDog ? JumpAt(hero) : MovePlayerWhenKicked();
        CheckAndUpdatePositionOnNormalPath();
        hero.FallDown(this, end, propertiesComponent.kickDamage);
    }

    /// <summary>The end of that clip.</summary>
    public void EnemyKickFinished()
    {
        End<StrikingHero>();
        TargetHeroCharcter();
        if (player is not { } hero)
            return;
        if (IsDog)
        {
            // The dog was thrown off meanwhile, or its victim stands again: it has nobody to bite.
            if (enemyFallDown)
                return;
            if (hero is not { fallDown: true, getUpAnimCalled: false })
            {
                End<Biting>();
                SetEnemyState(EnemyState.Alert);
                return;
            }
            hero.InDogAttack = true;
            DogAttackStateCompleted();
        }
        else if (currentState is EnemyState.Search or EnemyState.SearchAware)
        {
            enemyBehaviour.SetEnemyAnimationState(AnimationState.IdleWithGun);
        }
        else if (!CanSeePlayerInSecondaryScope() || !CanDetectPlayer())
        {
            Do(new Hurrying(this));
            enemyBehaviour.EnableOrDisableTurnIndicator(false);
            MoveEnemyToForceAlertedState(true);
        }
        else
        {
            if (Kind.HasRobotArm && !hero.isDead && propertiesComponent.playerDamage >= hero.GetPlayerLifes())
                PerformThessinJumpMeleeAttackOnPlayer();
            else
                SetEnemyState(EnemyState.Alert);
            playerDetected = true;
        }
    }

    /// <summary>The hero stands again.</summary>
    public void MeleeKickFinished() => CheckAndEnablePlayerSelectedWeapon();

    /// <summary>The boss answers a blow and jumps away.</summary>
    public void PunchPlayer(bool damagePlayer, string? triggerName = null, bool isCufflinkMine = false)
    {
        DropShot();
        RemoveModeIndicator();
        Do(new Evading(this));
        timeManager.RemoveAllTimers(Node);
        ResetAnimationTriggers();
        playerDetected = true;
        enemyBehaviour.DisableStatusForButtons(null);
        MoveVantrel(isCufflinkMine, triggerName ?? "");
        if (!damagePlayer)
            return;
        SoundBlow();
        player?.CheckAndDie(new(propertiesComponent.kickDamage) { From = Node, IgnoresArmour = true });
    }

    /// <summary>The boss's rush: his blade goes through the hero.</summary>
    public void SplitPlayer()
    {
        SoundBlow();
        player?.SpiltPlayer(Node, id);
    }

    private void SoundSwing() => Sound.Play(vantrelPhysicalSource, "sfx_vantrel_attack_swing", Sound.AnyPitch);

    /// <summary>The boss's foot or blade meets the hero.</summary>
    private static void SoundBlow() => Sound.Play("sfx_vantrel_attack_hit", Sound.AnyPitch);

    private bool CanKick(PlayerControl hero) =>
        !isEnemySpawned && !enemykickedPlayer && isPlayerVisible && !shooting && !enemyFallDown && !inAttack
        && !(stabIndex == StabIndex.FromBehind && isStabButtonEnabled()) && hero.CanBeKnockedDown;

    private void PrepareForBlow()
    {
        timeManager.RemoveAllTimers(Node);
        ResetAnimationTriggers();
        DisableHandsWithDelay(false);
        DestoryTrajectoryPath();
        // The guard may notice the hero while the world waits for him.
        animator.On = true;
    }

    /// <summary>Until the blow is over the player has no controls, and the guard sees nothing else.</summary>
    private void BeginBlow(PlayerControl hero)
    {
        playerDetected = true;
        hero.IsPlayerInCombatMode = true;
        Do(new StrikingHero(this));
        enemyBehaviour.DisableStatusForButtons(stabButton);
    }

    private void KickAsBoss(PlayerControl hero)
    {
        SoundSwing();
        Cry(enemyBehaviour.GetVantrelAttackSound());
        if (propertiesComponent.playerDamage < hero.GetPlayerLifes())
        {
            animator.Set("KickState", World.Current.Random.Next(3));
            animator.Fire("MeleeKick");
            return;
        }
        animator.Fire("MeleeMove1");
        Node.MoveTo(Node.Position with { X = hero.Node.Position.X - Side * RushGap }, RushTime);
    }

    /// <summary>A dog lands where the hero was, and holds him before its mouth.</summary>
    private Vector3 JumpAt(PlayerControl hero)
    {
        Node.Place = hero.Node.Place;
        HoldHero(hero);
        return hero.Node.Position;
    }
}
