namespace Velbrand;

/// <summary>
/// A leap along the aimed curve: the hero crouches, flies, and lands. In a fight a long one stops in mid-air, and goes on as another leap.
/// </summary>
/// <param name="speed">The aimed velocity.</param>
/// <param name="end">Where the aimed curve ends.</param>
internal sealed class Leaping(PlayerControl hero, Vector2 speed, Vector2 end) : Deed(hero)
{
    private readonly FlightLine line = new(hero);
    private float flown;
    private bool isFresh, hasLanded;

    /// <summary>Seconds until the hero takes off.</summary>
    public float Delay { get; init; }

    /// <summary>Distance after which a fight makes the hero stop in mid-air.</summary>
    public float? PauseAfter { get; set; }

    /// <summary>Length of the aimed curve. After a long one the hero rolls.</summary>
    public float Length { get; set; }

    /// <summary>The hero flies on after a pause, to the previous mark.</summary>
    public bool IsResumed { get; init; }

    public Vector2? Mark { get; set; }

    /// <summary>What the hero shot or threw in the pause: he rolls out of it.</summary>
    public Weapon? After { get; init; }

    /// <summary>The fight ended during the pause. True: an enemy had the hero in his sights then, and still fires.</summary>
    public bool? OwedShot { get; init; }

    public bool HasLeft { get; private set; }

    public Vector3 Start { get; private set; }

    public Vector2 Goal => end;

    public override Allows Allows => Allows.Catch;

    public override void Begin()
    {
        LevelManager? mission = LevelManager.Instance;
        if (After is { } weapon)
        {
            Hero.RollOutOf(weapon);
            Hero.LeapBegins();
        }
        else
        {
            Hero.LeaveForLeap();
            Hero.Animator.Reset(PlayerControl.GoToIdle);
            if (From is not null)
                Hero.rigidBody.Frozen = Axes.X | Axes.Y;
            else if (Hero.IsGrounded)
                Hero.Animator.Fire(PlayerControl.JumpStart);
            Hero.FightLesson.DismissJumpTutorial();
            mission?.enemyController.DisableTutorialArrow();
            Lessons.HeroSetsOff(Hero);
        }
        if (IsResumed)
            Hero.rigidBody.Frozen = Axes.All;
        Hero.PlayerObstacleCollider?.Node.Active = true;
        Run(WaitAndLeave());
    }

    public override void Step()
    {
        if (!HasLeft)
            return;
        if (isFresh)
            Launch();
        else
            line.Follow();
        if (Hero.IsCarriedByAir)
            Hero.Drift();
        if (After is null && !Hero.inAirBlowerRoom)
            Hero.Animator.Set(PlayerControl.JumpVelocity, Hero.rigidBody.Velocity.Y);
        flown += Vector2.Distance(Hero.previousPos, Hero.Node.Place);
        if (Hero.inCombatMode && !Hero.playerKickedEnemy && flown >= PauseAfter)
        {
            Stop();
            return;
        }
        if (Hero.rigidBody.Velocity.Y <= 0)
        {
            // Between two frames the hero falls farther than his feet reach.
            Hero.CheckForGround();
            if (Hero.IsGrounded)
            {
                Land();
                return;
            }
        }
        Hero.CheckForJumpAttack();
    }

    /// <summary>The hero reached ground, or something else ends his flight.</summary>
    public void Land(bool mayRoll = true)
    {
        if (!mayRoll)
            Length = 0;
        if (Hero.dieAtground)
        {
            Hero.DieOfFall();
            return;
        }
        hasLanded = true;
        Done(new Landing(Hero) { Leap = this });
    }

    protected override void End(bool isCutOff)
    {
        // A vent or a blow may end the leap while the hero still crouches for it. In that pose he could attack nobody.
        Hero.inTrajectoryAnticipation = false;
        Hero.disablePlayerObstacleCollider();
        Mark = line.Mark;
        if (hasLanded)
            return;
        Hero.rigidBody.Frozen = Axes.Rotation;
        if (HasLeft || After is not null)
            Hero.LeapIsOver(endsTurn: true);
        else if (OwedShot is true)
            Hero.HandOver();
    }

    private IEnumerator<Wait> WaitAndLeave()
    {
        if (Delay > 0)
            yield return Delay;
        TakeOff();
    }

    private void TakeOff()
    {
        HasLeft = isFresh = true;
        Hero.LeapBegins();
        if (From is not null)
        {
            Hero.Animator.Reset(PlayerControl.JumpAnticipation);
            Hero.TriggerJumpAscendingAnimation();
            Length = Hero.RollHeight;
            LeaveHold();
        }
        Hero.inTrajectoryAnticipation = false;
        Hero.rigidBody.Frozen = Axes.Rotation;
        Start = Hero.Node.Position;
        if (IsResumed)
            line.GoOn(speed, Mark);
        else
            line.Begin(speed, end);
        HandOver();
        Hero.DisablePlayerTurnIndicator();
        Hero.Sounds.Play("sfx_hero_jump");
    }

    /// <summary>A shot or a fight that has run out of time has handed over already.</summary>
    private void HandOver()
    {
        if (OwedShot is null && (After is not null || Hero.isTurnAction))
            return;
        Hero.CheckAndFlip(speed.X);
        if (OwedShot is not false)
            Hero.HandOver();
    }

    /// <summary>The hero takes off faster than aimed, the more so the flatter he leaps.</summary>
    private void Launch()
    {
        isFresh = false;
        float boost = speed.Y < 15 ? 7 : 2;
        Hero.rigidBody.Velocity = speed + new Vector2(speed.X < 0 ? -boost : boost, speed.Y < 0 ? -boost : boost);
        Hero.playerAttackAnimationOnlyOnce = true;
        Hero.enemyHitAnimationOnlyOnce = false;
    }

    /// <summary>Stops where the curve turned red.</summary>
    private void Stop()
    {
        Hero.TellJumpEnd();
        Lessons.HeroPauses(Hero);
        Done(new Hovering(Hero, Hero.rigidBody.Velocity, end) { Mark = line.Mark });
    }
}
