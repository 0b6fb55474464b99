namespace Velbrand;

// Not everything hurts the boss. He blocks small shots and leaps away from blows; only the rifle and explosions reach him.
public sealed partial class EnemyPatrol
{
    /// <summary>The player has learnt how to shoot the boss down.</summary>
    internal bool WasShotDown { get; private set; }

    public void VantrelMidAirDamageByPlayerAttack(Wound wound = default)
    {
        enemyBehaviour.SetVisibilityStatusForShootButton(false);
        animator.On = true;
        PutBoxBack();
        Do(new ShotDown(this, wound));
        enemyBehaviour.SetEnemyAnimationState(AnimationState.MidAirDamage);
    }

    public void BlockDamageFromPlayer()
    {
        MakeShootingFalse(false);
        RemoveModeIndicator();
        Do(new Evading(this));
        playerDetected = true;
        RemoveAllTimers();
        ResetAnimationTriggers();
        enemyBehaviour.DisableStatusForButtons(null);
        TargetHeroCharcter();
        Sound.Play(vantrelPhysicalSource, "sfx_vantrel_block", Sound.AnyPitch);
        Cry("sfx_vantrel_block_voice");
        ShowBlocked();
        animator.Fire("BlockBullet");
        animator.Set("BulletBlockState", isPaused ? 1 : 0);
    }

    /// <summary>Tells the player why the boss took no damage.</summary>
    private void ShowBlocked() => EnableCriticalHitTextPopUp(LocalizationManager.Instance.GetText("uiBlocked").ToUpperInvariant());

    public void SetBulletImpactForVantrel()
    {
        playerDetected = true;
        RemoveModeIndicator();
        ShowForASecond(EffectType.kHitBlood);
        MakeShootingFalse(false);
        animator.On = true;
        SetBulletImpactEffect();
    }

    public void TriggerVantrelStealthImpact()
    {
        if (!IsBoss || !meleeAttackMode || player is not { } hero)
            return;
        CheckAndDie(hero.WoundFromBehind());
        enemyController.UpdateEnemiesTurn();
    }

    /// <summary>The hero no longer waits in the air for a boss who is dead.</summary>
    public void CheckandEndPlayerMidAirStateAfterVantrelDeath()
    {
        if (player is { } hero && hero.JumpingFromMidAirShoot())
            hero.EndPauseState(false, hero.usedWeapon);
    }

    private void AnswerAsBoss(Wound wound)
    {
        if (wound.By == HitBy.Barrel)
        {
            if (isPaused)
                VantrelMidAirDamageByPlayerAttack(wound);
            else
                PunchPlayer(damagePlayer: false);
        }
        else if (wound.IsByBurst)
        {
            if (isPaused)
                FallFromAir(wound);
            else if (!midAirAttack)
                SetBulletImpactForVantrel();
        }
        else if (wound.Weapon is { IsGun: true })
            BlockDamageFromPlayer();
        // Acid and machine guns give him no time for an answer.
        else if (!isPaused && !midAirAttack && wound.Clip is not (DeathClip.Acid or DeathClip.BigGun))
            PunchPlayer(damagePlayer: false);
    }

    /// <summary>The boss has had enough: he flees, but not before he is back on the floor.</summary>
    private void GiveUpAsBoss(Wound wound)
    {
        if (wound.IsByBurst && isPaused)
            FallFromAir(wound);
        else if (!IsEnemyFallDown && !midAirAttack)
            StartEscapeSequenceForVantrel();
    }

    /// <summary>The boss comes down near where he wanted to go, on a floor that exists.</summary>
    private void FallFromAir(Wound wound)
    {
        WasShotDown = true;
        player?.DisableOutOfBulletsTextPopUp();
        playerPrevPosition.X += World.Random.Next(-5, 5);
        if (!IsFloorAt(playerPrevPosition.Y - 1) && !IsFloorAt(initialYPosition))
        {
            initialYPosition = enemyBehaviour.GetGroundColliderYPoint(Node.Position, Node.Position with { Y = Node.Position.Y - 60 }, Layers.Ground);
            playerPrevPosition = playerPrevPosition with { X = playerPrevPosition.X + World.Random.Next(-5, 5), Y = initialYPosition };
        }
        VantrelMidAirDamageByPlayerAttack(wound);

        bool IsFloorAt(float height) => World.Physics.Find(Probe.Line(Node.Place, Node.Place with { Y = height }), Layers.Ground, out _);
    }
}
