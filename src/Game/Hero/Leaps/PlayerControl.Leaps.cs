namespace Velbrand;

// What aims, lessons and other code ask of a leaping hero, and about his leap.
public sealed partial class PlayerControl
{
    internal const string JumpStart = "JumpStart", JumpAscending = "JumpAscending", JumpVelocity = "JumpVelocity";
    internal const string JumpEnd = "JumpEnd", JumpEndState = "JumpEndState";
    private const string DashAnticipation = "DashAnticipation";

    /// <summary>Time after the hero's take-off in which the last shots of the others are still due.</summary>
    private const float HandOverDelay = 0.2f;

    /// <summary>A dash shorter than this is over before anybody could answer it.</summary>
    private const float LongDash = 10, DashAnswer = 0.05f;

    public float RollHeight = 45;
    public bool canPlayerRollAfterJump = true;

    /// <summary>The boss appears once the hero has landed.</summary>
    public bool spawnVantrel;

    /// <summary>Where the hero last stopped in mid-air.</summary>
    public Vector3 prevPausePosition;

    /// <summary>The hero flies, or is about to, or has not yet got up from his landing.</summary>
    public bool IsJumping => deed is Leaping or Landing { Leap: not null };

    /// <summary>The hero still crouches for his leap.</summary>
    internal bool IsAboutToLeap => deed is Leaping { HasLeft: false, After: null };

    public bool isJumping => deed is Leaping { HasLeft: true } or Leaping { After: not null } or Landing { Leap: not null };

    public bool jumpStarted => IsJumping;

    public bool inJumpEndAnim => deed is Landing { Leap: not null };

    public bool isDashing => deed is Dashing;

    /// <summary>The hero floats in the pause, whatever he does from there.</summary>
    public bool isPaused => Hold is Hovering;

    /// <summary>The hero flies on after a shot from the pause.</summary>
    public bool isFallingFromMidAirShoot => deed is Leaping { After: not null };

    public bool fallingFromAir => deed is Falling { IsOutOfHold: false } or Diving { IsOutOfHold: false, HasMet: false };

    public Vector2 jumpFinalPosition => deed switch
    {
        Leaping { HasLeft: true } leap => leap.Goal, Landing { Leap: { } leap } => leap.Goal, Dashing dash => dash.Goal, _ => default,
    };

    public Vector3 JumpStartPosition => deed switch
    {
        Leaping leap => leap.Start, Landing { Leap: { } leap } => leap.Start, Dashing dash => dash.Start, _ => default,
    };

    /// <summary>The hero flies on after a shot from the pause, or waits up there for the boss's answer to it.</summary>
    public bool JumpingFromMidAirShoot() => isFallingFromMidAirShoot || HangsAfterShot;

    /// <param name="direction">The aimed velocity.</param>
    /// <param name="finalJumpPosition">Where the aimed curve ends.</param>
    /// <param name="pausePointThreshold">Distance after which a fight makes the hero stop in mid-air.</param>
    /// <param name="totalMagnitude">Length of the curve.</param>
    public void StartJump(Vector2 direction, Vector2 finalJumpPosition, float? pausePointThreshold, float totalMagnitude, float delay)
    {
        if (!fallDown && !isDead)
            Do(new Leaping(this, direction, finalJumpPosition)
            {
                From = deed as OnLadder ?? deed as OnRope as Deed, PauseAfter = pausePointThreshold, Length = totalMagnitude,
                Delay = isTurnAction ? 0 : delay,
            });
    }

    /// <param name="jumpDirection">Only decides which way the hero looks.</param>
    public void StartDash(Vector2 jumpDirection, Vector2 finalJumpPosition)
    {
        if (fallDown)
            return;
        Mission?.enemyController.DisableTutorialArrow();
        LeaveForLeap();
        inTrajectoryAnticipation = false;
        Sound.Play("sfx_herodash", Sound.AnyPitch);
        Mission?.enemyController.DisableStealthKillStabButton();
        Vector2 way = finalJumpPosition - Node.Place;
        if (MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) > LongDash)
            Later(DashAnswer, TriggerEnemyShoot);
        else
            TriggerEnemyShoot();
        if (deed is Holding hold)
            hold.ShowLettingGo();
        Do(new Dashing(this, finalJumpPosition) { IsOutOfHold = deed is Holding });
        DisablePlayerTurnIndicator();
        Lessons.HeroDoes(LessonStep.Act.Dash, this);
        RemoveCurveLine();
        Lessons.HeroSetsOff(this);
    }

    /// <summary>Something ends the hero's dash.</summary>
    public void onDashEnd() => (deed as Dashing)?.Stop();

    /// <summary>Something ends the hero's flight.</summary>
    public void callJumpEnd() => (deed as Leaping)?.Land();

    /// <summary>The clip of a landing is over.</summary>
    public void JumpEndAnimationFinished(bool canTriggerDeath)
    {
        (deed as Landing)?.Finish();
        (deed as OutOfVent)?.Finish();
    }

    /// <summary>The end of the take-off leads into the flight.</summary>
    public void TriggerJumpAscendingAnimation() => animator.Fire(isDead && deathTriggerName is { Length: > 0 } death ? death : JumpAscending);

    /// <summary>The hero comes down feet first.</summary>
    internal void ShowFall()
    {
        animator.Set(JumpVelocity, -0.1f);
        animator.Fire(JumpAscending);
    }

    public void SetDashStartTrigger()
    {
        if (!inClingEffect && animator.State != DashAnticipation)
            animator.Fire(DashAnticipation);
    }

    /// <param name="jumpCall">Something else takes over; otherwise the hero flies on as before.</param>
    /// <param name="weaponCode">What the hero used from the pause.</param>
    public void EndPauseState(bool jumpCall, string? weaponCode = null)
    {
        if (Hold is not Hovering pause)
            return;
        if (jumpCall)
            Do(onFoot);
        else
            pause.FlyOn(deed is Throwing or Shooting ? Weapons.InHand(weaponCode) : null);
    }

    public void SetJumpParaemterAfterBulletHit() => EndPauseState(jumpCall: false);

    /// <summary>The camera looks at a point between the hero and the enemy whose turn it is.</summary>
    public void SetCamPositionInPause(Vector2 enemyPos)
    {
        if (pauseCamPosition is null || skeletonRenderer is not { IsInView: true })
            pauseCamPosition = (Node.Place + enemyPos) / 2 + new Vector2(0, 5);
    }

    /// <summary>Everything that let the hero through is solid again.</summary>
    public void disablePlayerObstacleCollider() => PlayerObstacleCollider?.Node.Active = false;

    /// <summary>Obstacles that other code has switched off for the hero are solid again after a while.</summary>
    public IEnumerator<Wait> reEanableCollider(Hit[] allHit)
    {
        yield return 2;
        foreach (Hit hit in allHit)
            if (hit.Collider is { Gone: false, Node.Tag: Tags.Obstacles } obstacle)
                obstacle.On = true;
    }

    /// <summary>The first steps of every jump and dash.</summary>
    internal void LeaveForLeap()
    {
        LeaveStealthPose();
        StopSneakWalk();
        holdTime = 0;
        if (isOnStaircases)
            IsOnStaircases = false;
        Sneaking.StopMusic();
        animator.Set(JumpVelocity, 0);
        isEnemyCollided = false;
        playerJumpedOrDashed = true;
    }

    internal void LeapBegins()
    {
        Mission?.enemyController.CanEnemiesTargetPlayer();
        isEnemyCollided = false;
        Mission?.enemyController.DisableStealthKillStabButton();
        TellJumpStart();
    }

    /// <param name="endsTurn">A dash has spent its turn before it lands.</param>
    internal void LeapIsOver(bool endsTurn)
    {
        Mission?.enemyController.CanEnemiesTargetPlayer();
        isEnemyCollided = false;
        if (endsTurn)
            HandlePlayersTurnCompletion();
        zuvekHitEnemy = playerKickedEnemy = false;
        Lessons.LeapIsOver(this);
    }

    /// <summary>The others fire at the hero, who is on his way.</summary>
    internal void HandOver() => Later(HandOverDelay, TriggerEnemyShoot);

    internal void RollOutOf(Weapon weapon)
    {
        if (weapon.ClipsWhen(IsUmbrellaTorn).RollOut is not { } roll)
            return;
        animator.Fire(roll);
        // Clips without a shot do not let the others shoot.
        if (!weapon.IsGun)
            HandOver();
    }

    /// <summary>The boss knocks the hero out of the air.</summary>
    internal void StrikeDown()
    {
        var fall = new Lying(this, null) { IsFromAir = true };
        Do(fall);
        fall.FallOnBack();
    }

    /// <summary>The hero has got up from a landing.</summary>
    internal void StandAfterLanding()
    {
        if (!fallDown && !isDead)
            BeIdle();
        IsPlayerAccessible = true;
        IsSneakWalking = CanSneakWalk();
        canPlayerRollAfterJump = isActive = true;
        if (isOnStaircases)
            SetParametersIfPlayerOnStairs();
        Lessons.HeroStands(this);
        attackedInMidAir = false;
    }

    /// <summary>The hero has leapt into the boss's hall, and is down: the boss comes, even if a grenade has just made the hero stagger.</summary>
    internal void MeetBoss()
    {
        if (spawnVantrel && !isDead)
            Mission?.enemyController.SpawnVantrel();
        spawnVantrel = false;
    }

    internal void DieOfFall()
    {
        dieAtground = skipHealthDeduction = false;
        FallDamage(lifes + armorPoints);
    }

    internal void HurtByFall(float depth)
    {
        if (Footing.HarmOfFall(depth) is > 0 and var damage)
            FallDamage(damage);
    }

    internal void FallDamage(int damage) =>
        CheckAndDie(new(damage) { IgnoresArmour = true });
}
