namespace Velbrand;

/// <summary>The hero's feet are on the floor. He is free when the clip is over, and only then is the turn of a leap over too.</summary>
internal sealed class Landing(PlayerControl hero) : Deed(hero)
{
    /// <summary>The hero's feet notice the floor from this far above it.</summary>
    public const float FootReach = 0.5f;

    private const string AfterFall = "HangToLanding";

    /// <summary>The distance of two physics steps, too short to be noticed.</summary>
    private const float MostSlide = 2;

    /// <summary>Speed ahead of a roll after a long leap: a quarter of a unit in each step.</summary>
    private const float RollSpeed = 0.25f / Clock.Step;

    private bool rolls;

    /// <summary>The leap that ends here; null: the hero fell.</summary>
    public Leaping? Leap { get; init; }

    /// <summary>The hero's foot has hit somebody on the way.</summary>
    public bool HasKicked { get; init; }

    public override Allows Allows => Leap is null ? Allows.Catch | Allows.Stagger | Allows.KnockDown : Allows.Catch;

    public override void Begin()
    {
        Hero.Animator.Set(PlayerControl.JumpVelocity, 0);
        if (Leap is null)
            TouchDown(HasKicked ? PlayerControl.JumpEnd : AfterFall, 1, "sfx_hero_land");
        else if (Leap.After is not null)
            // The hero has already rolled in the air.
            Finish();
        else
            EndLeap(Leap);
    }

    public override void Step()
    {
        if (!rolls || !Hero.IsGrounded || Hero.rigidBody.Velocity.Y > 0)
            return;
        // The hero slides as long as there is floor ahead, and nothing on it that hurts him: the mark was before it.
        // The slide ends a step before the floor does: a step later the hero would fall.
        const float ahead = 2 * RollSpeed * Clock.Step, depth = 1;
        Vector2 next = Hero.Node.Place + new Vector2(ahead * Hero.Ahead, 0);
        bool hasFloor = Hero.World.Physics.Find(Probe.Line(next + new Vector2(0, depth), next - new Vector2(0, depth)), Layers.Ground, out _);
        bool isSafe = hasFloor && !Hero.IsHarmIn(Hero.PassageAlong(new(RollSpeed * Clock.Step * Hero.Ahead, 0)));
        Hero.rigidBody.Velocity = isSafe ? new(RollSpeed * Hero.Ahead, 0) : Vector2.Zero;
        Hero.CheckForJumpAttack();
    }

    /// <summary>The clip is over. Deep falls hurt.</summary>
    public void Finish()
    {
        Hero.holdTime = 0;
        Lessons.HeroHasLanded(Hero);
        if (Leap is not null)
            Hero.HurtByFall(Leap.Start.Y - Hero.Node.Place.Y);
        Done();
    }

    protected override void End(bool isCutOff)
    {
        Hero.rigidBody.Velocity = Vector2.Zero;
        Hero.rigidBody.Frozen = Axes.Rotation;
        Hero.LeapIsOver(endsTurn: Leap is not null);
        Hero.Animator.Set(PlayerControl.JumpVelocity, 0);
        Hero.Animator.Reset(PlayerControl.JumpAnticipation);
        Hero.Animator.Reset(PlayerControl.JumpStart);
        Hero.TellJumpEnd();
        if (!isCutOff)
            Hero.StandAfterLanding();
        Hero.MeetBoss();
        Hero.RemoveCurveLine();
    }

    private void EndLeap(Leaping leap)
    {
        rolls = leap.Length > Hero.RollHeight && !Hero.isOnMovingPlatform && !IsOverRaft() && Hero.canPlayerRollAfterJump;
        Hero.Animator.Reset(PlayerControl.Floating);
        if (!rolls)
            Hero.rigidBody.Frozen = Axes.X | Axes.Rotation;
        Hero.rigidBody.Velocity = Vector2.Zero;
        PutFeetDown(leap.Mark);
        TouchDown(PlayerControl.JumpEnd, rolls ? 2 : Hero.playerKickedEnemy && Hero.zuvekHitEnemy ? 1 : 0, rolls ? "sfx_hero_land_roll" : "sfx_hero_land");
    }

    /// <summary>A raft is too short for a roll, and sinks away under it.</summary>
    private bool IsOverRaft()
    {
        Vector2 feet = Hero.Node.Place;
        return Hero.World.Physics.Find(Probe.Line(feet + new Vector2(0, FootReach), feet - new Vector2(0, 2 * FootReach)), Layers.Ground, out Hit floor)
            && floor.Node.Get<FloatingBase>() is not null;
    }

    private void TouchDown(string clip, float state, string sound)
    {
        Play(clip);
        Hero.Animator.Set(PlayerControl.JumpEndState, state);
        Hero.Sounds.Play(sound);
        Hero.KickUpDust();
    }

    /// <summary>A fast fall is detected a little before its end; the rest of the way must not take longer than the fall.</summary>
    private void PutFeetDown(Vector2? mark)
    {
        Vector2 feet = Hero.Node.Place;
        if (mark is { } goal && Vector2.Distance(feet, goal) < MostSlide)
            Hero.Node.Place = goal;
        else if (Hero.World.Physics.Find(Probe.Line(feet + new Vector2(0, FootReach), feet - new Vector2(0, 2 * FootReach)), Layers.Ground, out Hit floor)
            && floor.Distance > 0)
            Hero.Node.Place = feet with { Y = floor.Point.Y };
    }
}
