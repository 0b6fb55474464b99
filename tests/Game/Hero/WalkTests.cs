/*
 * Drives the hero with a simulated stick and checks his speed, facing, footsteps, falling and
 * sneaking. Push holds a direction for a number of seconds, LetGo ends the touch and Wait lets
 * time pass. Some tests call OnMoving themselves, to control single updates or to check what
 * happens before any time has passed. He starts at X 0 facing right, and tests that need other
 * ground lay their own floor and move him onto it. Every case gets a fresh HeroStage from xUnit.
 */
namespace Velbrand.Tests;

public sealed class WalkTests : IDisposable
{
    private readonly HeroStage stage = new();

    private PlayerControl Hero => stage.Hero;

    public void Dispose() => stage.Dispose();

    /// <param name="slope">Slope of the ground, rising to the right.</param>
    [Theory]
    [InlineData(1, 0, 24)]
    [InlineData(-1, 0, 24)]
    [InlineData(0.1f, 0, 24)]
    [InlineData(1, 25, 24)]
    [InlineData(-1, 25, 24)]
    public void He_walks_as_fast_on_slopes_and_stops_with_the_finger(float stick, float slope, float speed)
    {
        stage.Floor(new(1000, 500), 200, slope);
        Hero.Node.Place = new(1000, 501);
        stage.Wait(0.3f);
        // The first push brings him up to speed, so that only steady walking is measured in the
        // second.
        stage.Push(new(stick, 0), 0.3f);
        Vector2 from = Hero.Node.Place;
        stage.Push(new(stick, 0), 0.5f);
        Vector2 way = Hero.Node.Place - from;
        // The length is taken along the slope: 24 a second for 0.5 s gives 12. A stick at 0.1 must
        // give the same, so its tilt does not set the speed.
        Assert.Equal(speed * 0.5f, way.Length(), 0.5f);
        Assert.Equal(stick > 0, way.X > 0);
        Assert.Equal(stick > 0, Hero.IsFacingRight);

        stage.LetGo();
        // He gets 0.04 s to come to a halt. After that he may not drift, not even on a slope.
        stage.Wait(0.04f);
        from = Hero.Node.Place;
        stage.Wait(1);
        Assert.Equal(from.X, Hero.Node.Place.X, 0.05f);
    }

    [Fact]
    public void A_push_up_or_down_does_not_make_him_run_on_the_spot()
    {
        stage.Push(new(0, -1), 0.04f);
        Assert.Equal(0, Hero.Animator.GetFloat("Speed"));
    }

    /// <summary>Before he shoots through a pane, he steps back from it.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Led_to_a_place_he_does_not_slide_there(bool isInFight)
    {
        Hero.inCombatMode = isInFight;
        // 6 units in 0.5 s make a speed of 12, which the animator must show at 0.3 s. By 0.6 s he
        // has arrived and it must be back at 0.
        Hero.GoToPosition(Hero.Node.Position - new Vector3(6, 0, 0), null, 0.5f);
        stage.Wait(0.3f);
        Assert.Equal(12, Hero.Animator.GetFloat("Speed"), 1f);
        stage.Wait(0.3f);
        Assert.Equal(0, Hero.Animator.GetFloat("Speed"));
    }

    [Fact]
    public void He_answers_in_the_frame_of_the_touch()
    {
        Hero.OnMoving(default, TouchState.Began, default, JoyStickDirection.None);
        // No time passes between the touch and the checks, so OnMoving itself has to set facing
        // and speed.
        Hero.OnMoving(new(-1, 0), TouchState.Touching, default, JoyStickDirection.Left);
        Assert.False(Hero.IsFacingRight);
        Assert.True(Hero.Animator.GetFloat("Speed") > 14);
    }

    [Fact]
    public void A_held_direction_is_counted_from_its_second_update()
    {
        // The other five take 0.1 s, and 60 a second are counted on every machine.
        stage.Push(new(1, 0), 0.12f);
        // An update lasts 0.02 s, so 0.12 s holds six of them. The first is not counted, and 0.1 s
        // at 60 a second makes 6.
        Assert.Equal(6, Hero.GetJoyStickDirectionThresholdValue());
        // Turning round starts the count again, and this single update is the uncounted first one.
        stage.Push(new(-1, 0), 0.02f);
        Assert.Equal(0, Hero.GetJoyStickDirectionThresholdValue());

        // The rest of a cancelled gesture neither counts nor moves the hero.
        stage.LetGo();
        // LetGo ended the touch, so a Touching without a new Began must leave this number as it
        // is.
        int count = Hero.GetJoyStickDirectionThresholdValue();
        Hero.OnMoving(new(1, 0), TouchState.Touching, default, JoyStickDirection.Right);
        Assert.Equal((count, Vector2.Zero), (Hero.GetJoyStickDirectionThresholdValue(), Hero.GetMovementDirection()));
    }

    [Fact]
    public void Over_an_edge_he_falls_at_once_and_goes_on_below()
    {
        // The floors meet at X 1010 with a drop of 20. At 24 a second he would cover about 29 in
        // 1.2 s, so the range checked at the end leaves little room for hanging at the edge.
        stage.Floor(new(1000, 500), 20);
        stage.Floor(new(1060, 480), 100);
        Hero.Node.Place = new(1000, 500);
        stage.Push(new(1, 0), 1.2f);
        Assert.Equal(480, Hero.Node.Place.Y, 0.1f);
        Assert.True(Hero.IsGrounded);
        Assert.Equal("GoToIdle", Hero.Animator.State);
        Assert.InRange(Hero.Node.Place.X, 1020, 1035);
    }

    [Theory]
    [InlineData(FootstepSFXType.Snow, "snow")]
    [InlineData(FootstepSFXType.Soft, "soft")]
    public void The_ground_under_him_is_heard_until_he_leaves_it(FootstepSFXType ground, string sound)
    {
        // The zone reaches from X 10 to 20. The first push takes him to about 14, inside it, and
        // the second to about 29, beyond it.
        var zone = new Node("ground") { Place = new(15, 1) };
        zone.Add<BoxCollider>().Size = new(10, 4);
        zone.Add<FootstepsSFX>().surfaceType = ground;
        Assert.EndsWith("_hard", Hero.footsteps);

        stage.Push(Vector2.UnitX, 0.6f);
        Assert.Equal(("sfx_footsteps_loop_" + sound, "sfx_footsteps_pushing_loop_" + sound), (Hero.footsteps, Hero.footstepsPushing));

        stage.Push(Vector2.UnitX, 0.6f);
        Assert.Equal(("sfx_footsteps_loop_hard", "sfx_footsteps_pushing_loop_hard"), (Hero.footsteps, Hero.footstepsPushing));
    }

    [Fact]
    public void Steps_are_heard_until_a_wall_stops_him_and_not_while_he_pushes_on()
    {
        SoundManager.Instance.LoadAllAudioClipsFromPathToList("Mission");
        // Resizing the collider turns the floor piece into a wall at X 15, 1 wide and 20 high.
        // After 0.4 s he is still short of it.
        stage.Floor(new(15, 10), 1).Get<BoxCollider>()!.Size = new(1, 20);
        stage.Push(Vector2.UnitX, 0.4f);
        Assert.True(AreStepsHeard());
        stage.Push(Vector2.UnitX, 0.6f);
        int heard = 0;
        // Sampling after every step for a whole second also catches a sound that only flickers on.
        for (int i = 0; i < 50; i++)
        {
            Hero.OnMoving(Vector2.UnitX, TouchState.Touching, default, JoyStickDirection.Right);
            stage.Wait(0.02f);
            heard += AreStepsHeard() ? 1 : 0;
        }
        Assert.Equal(0, heard);

        bool AreStepsHeard() => stage.World.FindAll<SoundSource>().Any(source => source.IsPlaying && source.Clip?.Name == Hero.footsteps);
    }

    [Fact]
    public void Walking_costs_no_memory()
    {
        // A guard is in the world, so looking for someone to sneak up on is part of the measured
        // work, but he is too far off for it to start.
        Guard(60, looksRight: true);
        // Walking once beforehand keeps allocations of the first use out of the measurement.
        stage.Push(new(1, 0), 1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        // The hero's methods are called directly, so that the stage's own allocations do not
        // count. 1000 bytes over 50 rounds are 20 a round, less than the smallest object on a
        // 64-bit runtime.
        for (int i = 0; i < 50; i++)
        {
            Hero.OnMoving(new(1, 0), TouchState.Touching, default, JoyStickDirection.Right);
            Hero.PhysicsStep();
            Hero.EachFrame();
        }
        // Now and then a step is heard.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }

    [Fact]
    public void In_a_fight_nobody_walks()
    {
        Hero.inCombatMode = true;
        stage.Push(new(1, 0), 0.4f);
        Assert.Equal(0, Hero.Node.Place.X, 0.01f);
    }

    /// <summary>
    /// The first row is the one in which he sneaks. The others each spoil a single condition, by
    /// distance or by the word in but.
    /// </summary>
    [Theory]
    [InlineData(8, "", true)]
    [InlineData(8, "guard turned", false)]
    [InlineData(8, "hero turned", false)]
    [InlineData(8, "alert", false)]
    [InlineData(8, "dead", false)]
    [InlineData(8, "wall", false)]
    [InlineData(20, "", false)]
    [InlineData(8, "another one sees him", false)]
    [InlineData(8, "on fire", false)]
    public void He_sneaks_behind_a_guard_who_knows_nothing(float distance, string but, bool sneaks)
    {
        EnemyPatrol guard = Guard(distance, looksRight: but != "guard turned");
        guard.playerDetected = but == "alert";
        if (but == "dead")
            guard.PretendToBeDead();
        if (but == "wall")
            stage.Floor(new(4, 10), 1).Get<BoxCollider>()!.Size = new(1, 20);
        // This guard stands behind the hero and looks right, straight at him.
        if (but == "another one sees him")
            Guard(-8, looksRight: true);
        if (but == "on fire")
            Hero.ApplyBurn(1);
        Hero.IsFacingRight = but != "hero turned";
        Assert.Equal(sneaks, Hero.CanSneakWalk());
    }

    [Fact]
    public void Sneaking_is_slower_and_has_music_of_its_own()
    {
        Guard(10, looksRight: true);
        stage.Push(new(1, 0), 0.2f);
        Assert.True(Hero.IsSneakWalking);
        // Plain walking is 24, so sneaking is a little less than half as fast.
        Assert.Equal(11.2f, Hero.PlayerVeloMagnitude, 0.1f);
        Assert.Equal("Sneakwalk", Hero.Animator.State);
        Assert.Equal(0, AudioSources.Instance.music[0].Volume);

        Hero.StopSneakWalk();
        Assert.Equal(0.65f, AudioSources.Instance.music[0].Volume);
    }

    /// <summary>
    /// Facing is set by the sign of the X scale. The body's offset of 3 puts its lower end at the
    /// node's place, so the guard stands on Y 0.
    /// </summary>
    private static EnemyPatrol Guard(float x, bool looksRight)
    {
        var node = new Node("guard") { Layer = Layers.Enemy, Place = new(x, 0), Scale = new(looksRight ? 1 : -1, 1, 1) };
        BoxCollider body = node.Add<BoxCollider>();
        (body.Trigger, body.Size, body.Offset) = (true, new(2, 6), new(0, 3));
        return node.Add<EnemyPatrol>();
    }
}
