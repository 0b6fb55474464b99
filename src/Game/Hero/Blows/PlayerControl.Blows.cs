namespace Velbrand;

// How a blow begins, and what its clips and its victims ask of the hero.
public sealed partial class PlayerControl
{
    /// <summary>The drawing order of the hero and the guards.</summary>
    internal const int UsualOrder = 32;

    private const string StealthPose = "StealthAttackPose";

    /// <summary>The victim of the last blow.</summary>
    public EnemyPatrol? enemyToBeStabbed;

    /// <summary>From 1 to 6: two numbers for each <see cref="Velbrand.QuietKill"/>.</summary>
    public int cinematicEffectIndex;

    internal QuietKill QuietKill => (QuietKill)((cinematicEffectIndex + 1) / 2);

    internal Ambush Ambush => field ??= new(this);

    /// <summary>The hero's last blow from behind.</summary>
    internal CloseUp? CloseUp { get; set; }

    /// <summary>The hero crouches behind a guard, ready to strike.</summary>
    public bool inStealthAttackPose;

    /// <summary>A blade or a fist is on its way to <see cref="enemyToBeStabbed"/>.</summary>
    public bool isEnemyStabbed => deed is Blow { IsStab: true };

    public bool isInMeleeAttack => deed is Blow { IsStab: false } or Recovering;

    /// <summary>The hero strikes, or is on his way to his victim. Nobody can reach him meanwhile, but his other opponents see him.</summary>
    internal bool IsStriking => deed is Blow or Recovering;

    public bool playerPunchedEnemy => deed is Punching or Diving { IsPunch: true } or Recovering;

    internal bool HoldsShoeKnife => selectedWeapon == Constants.SHOE_KNIFE;

    /// <summary>After the hero's last blade the bar gives him another weapon while the blow is still under way.</summary>
    internal bool StrikesWithBlade => usedWeapon == Constants.SHOE_KNIFE;

    /// <param name="isEnemyAbove">The hero hangs below the guard, and comes up to him.</param>
    public void StabEnemyWithKnife(EnemyPatrol enemy, bool isEnemyAbove)
    {
        usedWeapon = selectedWeapon;
        playerJumpedOrDashed = false;
        if ((HoldsShoeKnife && !CheckForAvailableAmmo(isEnemy: true, Constants.SHOE_KNIFE)) || inBulletImpact)
            return;
        if (deed is Holding hold)
        {
            if (!isEnemyAbove)
                hold.ShowLettingGo();
            Do(isEnemyAbove ? new SwingingUp(this, enemy, hold.Top) : new Diving(this, enemy) { IsOutOfHold = true });
        }
        else if (deed is Hiding hiding)
        {
            if (!HoldsShoeKnife)
                Do(new LeapingOut(this, enemy, hiding.Spot));
        }
        else
            Do(isPaused ? new Diving(this, enemy) : new Striking(this, enemy));
        Lessons.HeroDoes(LessonStep.Act.Strike, this);
        HandlePlayersTurnCompletion();
    }

    public void StabNarrativeEnemyWithKnife(NarrativeEnemyBehaviour enemy)
    {
        usedWeapon = selectedWeapon;
        Do(new StrikingInStory(this, enemy));
        HandlePlayersTurnCompletion();
    }

    /// <param name="stabIndex">A value of <see cref="StabIndex"/>; any other number is face to face.</param>
    public void StartPunchAttack(EnemyPatrol enemy, int stabIndex)
    {
        (deed as Holding)?.ShowLettingGo();
        Do(deed is Holding ? new Diving(this, enemy) { IsOutOfHold = true, IsPunch = true } : new Punching(this, enemy, stabIndex));
        HandlePlayersTurnCompletion();
    }

    /// <summary>From the tap on, the hero does nothing else.</summary>
    internal void BeginQuietKill(EnemyPatrol enemy, bool isKick) => Do(new KillingQuietly(this, enemy) { IsKick = isKick });

    /// <summary>The camera is close to the hero and his victim.</summary>
    internal bool IsInCloseUp => deed is KillingQuietly or Kicking { IsQuiet: true };

    internal bool IsKillingQuietly(EnemyPatrol enemy) => deed is KillingQuietly kill && kill.Enemy == enemy;

    /// <summary>The hero has been told to stab a guard who lies on the floor, or has not noticed him. The knife has yet to come down.</summary>
    internal bool IsAboutToStab(EnemyPatrol guard) => deed switch
    {
        PullingUp climb => climb.Victim == guard,
        KillingQuietly { IsKick: false } or FinishingOff { HasLanded: false } => enemyToBeStabbed == guard,
        _ => false,
    };

    internal bool IsKickingQuietly => deed is KillingQuietly { IsKick: true };

    /// <summary>
    /// Where the hero stands to strike. A wall at his back, a locked door, a trap or the end of the floor may leave him less room than the blow
    /// wants.
    /// </summary>
    /// <param name="away">From the victim; negative to the left.</param>
    internal float PlaceBeside(EnemyPatrol victim, float away)
    {
        // Stairs may lead this far up or down to him.
        const float stairs = 4, step = 0.5f;
        Vector2 there = victim.Node.Place;
        Vector2 body = PlayerBoxCollider.Size;
        float stop = Walls.Stop(there, away, body.X), outward = MathF.CopySign(step, away);
        float? onFloor = null;
        for (float x = stop; (x - there.X) * outward > 0; x -= outward)
            if (World.Physics.Find(Probe.Line(new(x + outward, there.Y + stairs), new(x + outward, there.Y - stairs)), Layers.Ground, out _))
            {
                if (!IsHarmIn(Probe.Box(new(x, there.Y + body.Y / 2), body)))
                    return x;
                onFloor ??= x;
            }
        // In a room full of gas every place is as bad.
        return onFloor ?? stop;
    }

    /// <summary>Ends a flight beside the victim, before the hero can pass him or fall past the edge of his floor.</summary>
    /// <param name="place">From <see cref="PlaceBeside"/>.</param>
    internal void StopBeside(float place)
    {
        rigidBody.Velocity = Vector2.Zero;
        Vector2 feet = Node.Place with { X = place };
        // Whoever comes from below the edge of a floor ends up on it, not in it. He may have hit no more than the victim's feet.
        if (World.Physics.Find(Probe.Line(feet + new Vector2(0, PlayerBoxCollider.Size.Y), feet), Layers.Ground, out Hit floor) && floor.Distance > 0)
            feet.Y = floor.Point.Y;
        Node.Place = feet;
    }

    /// <summary>The hero steps behind a guard who has not noticed him.</summary>
    internal void StepBehind(Vector3 place, Action then)
    {
        Controls.Take(deed);
        deed.Carry(place, 0.2f, then);
    }

    /// <param name="stabID">A value of <see cref="StabIndex"/>.</param>
    public void StabEnemy(EnemyPatrol enemy, int stabID)
    {
        playerJumpedOrDashed = false;
        usedWeapon = Constants.KNIFE;
        if (stabID == StabIndex.FromBehind)
        {
            if (deed is not KillingQuietly)
                Do(new KillingQuietly(this, enemy));
            (deed as KillingQuietly)?.Strike();
        }
        else
            Do(new FinishingOff(this, enemy) { IsFromAir = isPaused });
    }

    /// <param name="stealth">From behind, where the hero already stands.</param>
    public void KickEnemy(EnemyPatrol enemy, int stabID, bool stealth)
    {
        if (stealth)
            usedWeapon = Constants.KNIFE;
        Do(new Kicking(this, enemy) { IsQuiet = stealth });
        if (stealth)
            return;
        Lessons.HeroDoes(LessonStep.Act.Kick, this);
        HandlePlayersTurnCompletion();
    }

    /// <summary>The moment in a clip at which the blow hits its victim.</summary>
    internal void LandBlow()
    {
        // A mission that the player is leaving has no guards any more.
        if (deed is Blow { Enemy: not { Gone: true } } blow)
            blow.Land();
    }

    /// <summary>The boss sees the blade coming.</summary>
    internal void StabbedVantrelWithKnife() => (deed as Stab)?.MeetBoss();

    /// <summary>A big guard has answered the hero's punch.</summary>
    internal void GetAwayFrom(EnemyPatrol guard)
    {
        if (guard.inHandMeeleAttack)
            (deed as Recovering)?.GetAway();
    }

    /// <summary>The clip of a blow is over.</summary>
    internal void FinishBlow() => (deed as Blow)?.Finish();

    public void TriggerStealthAttackPose(bool enemyFacingRight)
    {
        inStealthAttackPose = true;
        StopSneakWalk();
        IsFacingRight = enemyFacingRight;
        if (animator.State != StealthPose)
            animator.Fire(StealthPose);
    }

    /// <param name="stabbing">The knife is offered, not a kick.</param>
    public void UpdateStealthPoseForSelectedWeapon(bool stabbing)
    {
        if (inStealthAttackPose)
            animator.Set("StealthAttackPoseState", stabbing ? 0 : 1);
    }

    internal void SpendBlade()
    {
        // With the last blade, the hero takes another weapon.
        Report(HoldsShoeKnife ? "shoeKnife_usage" : "knife_usage");
        if (HoldsShoeKnife)
            UpdateAmmoCount(1, Constants.SHOE_KNIFE);
    }

    internal static void PlayBlow(string name, float delay = 0) =>
        Sound.Play(name, Sound.AnyPitch, delay: delay);

    internal static void PlaySteadily(string name) =>
        Sound.Play(name);

    internal static void Report(string name) => AnalyticsManager.FireAnalyticsEvent(name, null);

    /// <summary>Behind a guard the world waits for the blow. Pushing the stick away from the guard calls it off.</summary>
    internal void LeaveGuardAlone(float direction)
    {
        if (direction == 0 || direction > 0 == IsFacingRight || !Ambush.IsOn || Mission is not { } mission || !(inStealthAttackPose || IsSneakWalking))
            return;
        foreach (EnemyPatrol guard in mission.enemyController.enemiesList)
            guard.ForgetQuietKill();
        StandUpBehindGuard(direction);
    }

    /// <summary>The blow is called off, or the guard dies of something else: the world goes on.</summary>
    /// <param name="direction">Where the hero turns.</param>
    internal void StandUpBehindGuard(float direction)
    {
        inStealthAttackPose = false;
        StopSneakWalk();
        BeIdle();
        CheckAndFlip(direction);
        Ambush.End();
    }
}
