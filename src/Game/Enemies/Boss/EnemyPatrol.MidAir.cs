namespace Velbrand;

// The boss hangs in the air and the hero comes to him there.
public sealed partial class EnemyPatrol
{
    /// <summary>The hero has jumped into the boss.</summary>
    public void AttackPlayerInMidAir() => StrikeInMidAir(afterShot: false);

    /// <summary>The hero hangs in the air after a shot of his own.</summary>
    public void AttackPlayerInMidAirAfterZuvekShoot() => StrikeInMidAir(afterShot: true);

    /// <summary>The end of the clip of the boss's blow, or of a hit he took in the air: he drops or hangs on.</summary>
    public void VantrelMidAirAttackCompleted()
    {
        timeManager.RemoveAllTimers(Node);
        DestoryTrajectoryPath();
        MakeShootingFalse(false);
        if (deed is StrikingInAir { HangsOn: true })
        {
            // A boss who has lost sight of the hero comes down.
            var hanging = new HangingInAir(this) { HasStruck = playerDetected && isPlayerVisible };
            GoOn(deed, hanging);
            ResetDashParameters();
            VantrelNextStateAfterAttack();
            hanging.HasStruck = false;
            return;
        }
        if (deed is not Airborne)
            Do(new Flying(this));
        ((Airborne)deed).Drop();
    }

    /// <summary>The boss has lost sight of the hero in the air.</summary>
    public void EndPauseState()
    {
        VantrelMidAirAttackCompleted();
        PutBoxBack();
    }

    /// <summary>The clip of a hit in the air ends on the floor.</summary>
    public void VantrelMidAirDamageCompleted()
    {
        Wound wound = (deed as ShotDown)?.Wound ?? default;
        Do(new Floored(this, wound) { FromAir = !enemyBehaviour.CanTriggerVantrelSequence(), IsStill = true });
        if (!enemyBehaviour.CanTriggerVantrelSequence())
        {
            if (propertiesComponent.lives <= 0)
            {
                enemyBehaviour.DieOfFall(wound);
                return;
            }
        }
        animator.Set("GetUpState", 2);
        animator.Fire("StandBack");
    }

    private void StrikeInMidAir(bool afterShot)
    {
        if (player is not { } hero)
            return;
        if (hero.weaponType == WeaponType.ShoeKnife)
        {
            hero.UpdateAmmoCount(1, Constants.SHOE_KNIFE);
            Wound wound = hero.WoundWithShoe(HitBy.Kick);
            UpdateHealth(wound.Damage);
            // At their first meeting the boss flees instead, once he is down.
            if (propertiesComponent.lives <= 0 && !enemyBehaviour.CanTriggerVantrelSequence())
            {
                CheckandEndPlayerMidAirStateAfterVantrelDeath();
                Die(wound);
                return;
            }
        }
        Do(new StrikingInAir(this, afterShot));
        animator.On = true;
        TargetHeroCharcter();
        PutBoxBack();
        if (afterShot)
            animator.Reset("Jump");
        enemyBehaviour.SetEnemyAnimationState(AnimationState.MidAirAttack);
        SoundSwing();
        SoundBlow();
        Hurt(hero, propertiesComponent.kickDamage);
        hero.attackedInMidAir = true;
        if (!afterShot)
            return;
        if (!hero.isDead)
            hero.StrikeDown();
    }
}
