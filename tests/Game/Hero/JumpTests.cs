/*
 * Checks where the hero's jumps end and what happens in between: landing, rolling on, stopping in
 * mid-air, falling deep. Most tests build floors of chosen width around a fixed site, call Aim to
 * get the mark, lift the finger and wait for inJumpEndAnim before they measure. Aim has to come
 * before LiftFinger, since the jump starts from what was aimed. Way is his place relative to the
 * site, so a Way.Y of 0 means that he is on his first floor.
 */
namespace Velbrand.Tests;

public sealed class JumpTests
{
    /// <param name="x">Aimed speed ahead.</param>
    /// <param name="y">Aimed speed up.</param>
    /// <param name="height">Height of the floor on which the hero lands, above his own.</param>
    /// <param name="gap">From the end of the hero's floor to that one; 0: one floor.</param>
    [Theory]
    [InlineData(40, 82.5f, 0, 0)]
    [InlineData(-40, 82.5f, 0, 0)]
    [InlineData(40, 0, 0, 0)]
    [InlineData(-12, 3, 0, 0)]
    [InlineData(25, 16, 0, 0)]
    [InlineData(0, 50, 0, 0)]
    [InlineData(40, 82.5f, 0, 45)]
    [InlineData(40, 82.5f, 28, 20)]
    [InlineData(-20, 60, 10, 8)]
    [InlineData(40, 40, -30, 20)]
    [InlineData(-40, 0, -50, 15)]
    public void He_lands_where_the_curve_ends(float x, float y, float height, float gap)
    {
        // A jump on one floor gets 200 units of it. With a gap his own floor is 10 wide and so
        // ends 5 from him on either side.
        using var stage = new FieldStage(gap == 0 ? 200 : 10);
        if (gap > 0)
            FieldStage.Floor(FieldStage.Site + new Vector2((x < 0 ? -1 : 1) * (55 + gap), height), 100);
        Vector2 mark = stage.Aim(new(x, y));

        stage.LiftFinger();
        stage.WaitFor(() => stage.Hero.inJumpEndAnim);

        // The height shows on which floor he landed, and the place ahead whether the mark told the
        // truth.
        Assert.Equal(height, stage.Way.Y, 0.1f);
        Assert.Equal(mark.X, stage.Hero.Node.Place.X, 0.1f);
    }

    [Theory]
    [InlineData(20, 3)]
    [InlineData(2, 0)]
    public void After_a_long_jump_he_rolls_on_as_far_as_there_is_floor(float behindMark, float least)
    {
        // This jump carries him 57 units, so half the floor is 57 plus what is wanted behind the
        // mark. For 20 the floor ends at 77.
        using var stage = new FieldStage(2 * (57 + behindMark));
        Vector2 mark = stage.Aim(new(40, 82.5f));
        stage.LiftFinger();
        stage.WaitFor(() => stage.Hero.inJumpEndAnim);
        // Landing comes first and the roll after it. Measuring waits until he can be aimed again.
        stage.WaitFor(() => stage.Hero.CanDrag);

        // With 20 units behind the mark he must roll between 3 and 21, with 2 between 0 and 3. The
        // extra unit lets his middle stand slightly beyond the edge.
        Assert.InRange(stage.Hero.Node.Place.X - mark.X, least, behindMark + 1);
        Assert.Equal(0, stage.Way.Y, 0.1f);
    }

    /// <summary>The mark of the leap was before them, and nobody has asked him to roll.</summary>
    [Fact]
    public void After_a_long_jump_he_does_not_roll_onto_spikes()
    {
        using var stage = new FieldStage();
        Vector2 mark = stage.Aim(new(40, 82.5f));
        // The plate reaches from 2 to 12 units behind the mark and is 2 high, so he lands just
        // before it and any proper roll would touch it.
        BoxCollider plate = FieldStage.Box(mark + new Vector2(7, 1), new(10, 2), Layers.Trigger);
        plate.Trigger = true;
        plate.Node.Add<SpikeWall>();
        stage.LiftFinger();
        stage.WaitFor(() => stage.Hero.inJumpEndAnim);
        // Death ends the wait too, so that a failure is reported by the assertion and not by a
        // wait that runs out.
        stage.WaitFor(() => stage.Hero.isDead || stage.Hero.CanDrag);
        Assert.False(stage.Hero.isDead);
    }

    /// <param name="room">From the mark of the leap to the end of the floor.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(2.3f)]
    [InlineData(4.6f)]
    public void After_a_long_jump_he_does_not_roll_off_the_floor(float room)
    {
        const float far = 57;
        using var stage = new FieldStage(2 * (far + room));
        // The width of the floor was reckoned from 57. If the jump ever carries him elsewhere,
        // this fails instead of leaving a floor with the wrong room.
        Assert.Equal(far, stage.Aim(new(40, 82.5f)).X - FieldStage.Site.X, 0.1f);
        stage.LiftFinger();
        stage.WaitFor(() => stage.Hero.inJumpEndAnim);
        // Long enough for a roll and for a fall after it, which Way.Y would then show.
        stage.Wait(2);
        Assert.Equal(0, stage.Way.Y, 0.1f);
    }

    /// <summary>A short leap met the stairs on its way down, and threw him up again; a longer one dropped him there.</summary>
    /// <param name="beforeMark">From the middle of the stairs' zone to the mark.</param>
    [Theory]
    [InlineData(10, 30, 4)]
    [InlineData(40, 60, 8)]
    public void Over_stairs_he_flies_on_to_the_mark(float x, float y, float beforeMark)
    {
        using var stage = new FieldStage();
        Vector2 mark = stage.Aim(new(x, y));
        // The zone is 6 wide and 8 high and stands on the floor. With 4 before the mark it covers
        // the last 7 to 1 units, with 8 the last 11 to 5, so the way down leads through it.
        BoxCollider steps = FieldStage.Box(mark + new Vector2(-beforeMark, 4), new(6, 8), Layers.Trigger);
        steps.Trigger = true;
        steps.Node.Add<Staircase>();
        stage.LiftFinger();
        stage.WaitFor(() => stage.Hero.inJumpEndAnim);
        Assert.Equal(mark.X, stage.Hero.Node.Place.X, 0.1f);
    }

    /// <summary>Whoever leaps from the bank right to the farther one of two pontoons has a long way behind him.</summary>
    [Fact]
    public void After_a_long_jump_he_does_not_roll_off_a_pontoon()
    {
        using var stage = new FieldStage("Level9", 9);
        stage.Mission.cameraController!.currentCameraState = CameraController.CameraState.Gameplay;
        stage.Put(new Vector2(247, 70));
        const float middle = 286;
        // Aims again and again, one unit faster each time, until the mark reaches the middle. The
        // aim that ends the loop is the one that LiftFinger lets go.
        for (var speed = new Vector2(20, 80); stage.Aim(speed).X < middle;)
            speed.X++;
        stage.LiftFinger();
        stage.WaitFor(() => stage.Hero.inJumpEndAnim);
        stage.WaitFor(() => stage.Hero.isDead || stage.Hero.CanDrag);
        Assert.False(stage.Hero.isDead);
        // A roll would take him away from the mark, so he must be within 1.5 of it when he is free
        // again.
        Assert.Equal(middle, stage.Hero.Node.Place.X, 1.5f);
    }

    /// <param name="overEdge">How far the hero's middle is beyond the end of the floor.</param>
    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(0.5f, true)]
    public void From_the_very_edge_of_a_floor_he_can_jump(float overEdge, bool isAtWall)
    {
        using var stage = new FieldStage(20);
        // The wall's near face is at 11.5, one unit from his middle at 10.5, and begins 1 above
        // the floor.
        if (isAtWall)
            FieldStage.Block(FieldStage.Site + new Vector2(12.5f, 5), new(2, 8));
        // The floor is 20 wide and ends at 10, so his middle is beyond it by overEdge.
        stage.Hero.rigidBody.MoveTo(FieldStage.Site + new Vector2(10 + overEdge, 0.01f));
        stage.Wait(0.1f);
        stage.Aim(new(-20, 60));
        // The player takes his time, and the hero must not slip off meanwhile.
        stage.Wait(2);

        stage.LiftFinger();
        stage.WaitFor(() => stage.Hero.inJumpEndAnim);

        Assert.Equal(0, stage.Way.Y, 0.1f);
    }

    [Fact]
    public void From_a_ladder_he_jumps_to_the_mark_as_well()
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        // No ladder is built. The flag alone puts him into that state, 15 above the floor.
        hero.IsInLadder = true;
        hero.rigidBody.MoveTo(FieldStage.Site + new Vector2(0, 15));
        stage.Wait(0.2f);
        Vector2 mark = stage.Aim(new(-30, 20));
        stage.LiftFinger();
        stage.WaitFor(() => hero.inJumpEndAnim);

        Assert.Equal(mark.X, hero.Node.Place.X, 0.1f);
        // Leaving the ladder must also give him back his usual gravity, or he would not fall
        // properly later.
        Assert.Equal((false, 12f), (hero.IsInLadder, hero.rigidBody.GravityScale));
    }

    [Fact]
    public void Under_fire_a_long_jump_stops_in_the_air_and_still_ends_at_its_mark()
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        // Both sides of the fight are set: a guard who has noticed him and a hero in combat mode.
        stage.Mission.enemyController.enemiesList[0].playerDetected = hero.inCombatMode = true;
        Vector2 mark = stage.Aim(new(40, 60));
        stage.LiftFinger();

        stage.WaitFor(() => hero.isPaused);
        Vector2 paused = stage.Way;
        stage.Wait(1);
        // Compared without tolerance, because he may not drift at all while he is paused.
        Assert.Equal(paused, stage.Way);
        Assert.InRange(paused.X, 20, 35);

        hero.EndPauseState(jumpCall: false);
        stage.Wait(0.2f);
        // Ending the pause does not move him at once. He is still in the same place 0.2 seconds
        // later and flies on after that, to the mark aimed at on the ground.
        Assert.Equal(paused, stage.Way);
        stage.WaitFor(() => hero.inJumpEndAnim);
        Assert.Equal(mark.X, hero.Node.Place.X, 0.1f);
        Assert.False(hero.isPaused);
    }

    [Fact]
    public void Stopped_in_the_air_before_his_kick_has_reached_anybody_he_floats()
    {
        using var stage = new FieldStage();
        stage.Mission.enemyController.enemiesList[0].playerDetected = stage.Hero.inCombatMode = true;
        stage.Aim(new(40, 60));
        stage.LiftFinger();
        // The kick may be fired only once he has left the floor, so that it falls into the flight.
        stage.WaitFor(() => stage.Hero.deed is Leaping { HasLeft: true });
        stage.Hero.Animator.Fire("JumpAttackWithShoeKnife");
        stage.WaitFor(() => stage.Hero.isPaused);
        stage.Wait(0.1f);
        // The pause must bring back the clip of the ascent, not hold him in the kick that was cut
        // short.
        Assert.Equal(PlayerControl.JumpAscending, stage.Hero.Animator.State);
    }

    /// <summary>Somebody who burnt was the last, or the hero's time was over.</summary>
    [Fact]
    public void A_dash_aimed_in_the_air_does_not_begin_on_the_floor()
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        stage.LeapToPause();
        // The drag begins and grows while he is paused in the air, and no finger is lifted before
        // he has landed.
        hero.trajectory!.OnDragging(default, default, TouchState.Began);
        hero.trajectory.OnDragging(new(100, 0), new(100, 0), TouchState.Touching);

        hero.EndPauseState(jumpCall: false);
        stage.WaitFor(() => hero is { deed: OnFoot, CanDrag: true });
        // The same drag goes on when he is on foot and free again. Lifting the finger must not
        // turn it into a dash.
        hero.trajectory.OnDragging(new(100, 0), new(100, 0), TouchState.Touching);
        stage.LiftFinger();
        Assert.False(hero.isDashing);
    }

    /// <summary>
    /// Out of 1500 lives a fall of 50 costs nothing, one of 56 costs 300 and one of 86 costs 750.
    /// </summary>
    [Theory]
    [InlineData(50, 0)]
    [InlineData(56, 300)]
    [InlineData(86, 750)]
    public void Deep_falls_hurt_through_all_armour(float depth, int damage)
    {
        using var stage = new FieldStage(10);
        // His own floor ends at 5 and the lower one reaches from 10 to 110, so he falls past the
        // edge to the given depth.
        FieldStage.Floor(FieldStage.Site + new Vector2(60, -depth), 100);
        PlayerControl hero = stage.Hero;
        (hero.lifes, hero.armorPoints) = (1500, 400);
        // With armour hits could miss the hero by luck.
        stage.Mission.mainDriver!.playerArmor!.Active = false;
        hero.StartJump(new(40, 20), default, null, 40, 0);

        stage.WaitFor(() => hero.inJumpEndAnim);
        stage.WaitFor(() => !hero.IsJumping);

        // The armour points must still be 400, since a fall takes lives alone.
        Assert.Equal((1500 - damage, 400), (hero.lifes, hero.armorPoints));
    }

    [Fact]
    public void A_launch_that_comes_to_nothing_leaves_him_free_to_act()
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        hero.StartJump(new(40, 20), default, null, 40, 0.4f);
        // Replaces what he is doing before the launch has come about. The wait of 0.5 seconds
        // outlasts the 0.4 given to StartJump.
        hero.Pretend(static hero => new Shooting(hero));
        stage.Wait(0.5f);
        hero.Pretend(null);

        // Exactly 0, because a launch that was replaced may not move him even later.
        Assert.Equal(0, stage.Way.X);
        Assert.True(hero.CanDrag);
    }
}
