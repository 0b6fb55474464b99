/*
 * Sends the hero dashing from the ground, from mid-air, from a hold, a rope and a ladder, and
 * checks where he stops and in what state. Most tests call StartDash with a direction and a goal,
 * while the rope and ladder tests go through the trajectory as a finger would. They wait for the
 * end of the dash and for control separately, since he may still have to fall and land in between.
 * Way gives his place relative to Site.
 */
namespace Velbrand.Tests;

public sealed class DashTests
{
    /// <param name="x">Where the hero dashes to.</param>
    /// <param name="wall">Where a wall stands; 0: none.</param>
    /// <param name="end">Where the hero ends up.</param>
    [Theory]
    [InlineData(35, 0, 35)]
    [InlineData(-20, 0, -20)]
    [InlineData(35, 20, 18)]
    public void He_slides_to_the_mark_or_to_the_first_wall(float x, float wall, float end)
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        // The wall is 2 wide and centred on 20, so its near face is at 19. He must stop about 1
        // before that, at 18.
        if (wall != 0)
            FieldStage.Block(FieldStage.Site + new Vector2(wall, 10), new(2, 20));
        hero.StartDash(new(x, 0), FieldStage.Site + new Vector2(x, 0));

        // The dash itself must be over within half a second. Getting control back may take longer,
        // so it has its own wait.
        stage.WaitFor(() => !hero.isDashing, longest: 0.5f);
        stage.WaitFor(() => hero.CanDrag);

        Assert.Equal(end, stage.Way.X, 1f);
        Assert.Equal(0, stage.Way.Y, 0.1f);
        Assert.Equal(x > 0, hero.IsFacingRight);
    }

    [Fact]
    public void A_dash_over_an_edge_ends_in_a_fall_and_a_landing()
    {
        using var stage = new FieldStage(20);
        PlayerControl hero = stage.Hero;
        // The upper floor ends at 10, and this one lies 40 below, from 0 to 60. The goal at 25 is
        // past the edge but still above the lower floor.
        FieldStage.Floor(FieldStage.Site + new Vector2(30, -40), 60);
        hero.StartDash(new(25, 0), FieldStage.Site + new Vector2(25, 0));

        stage.WaitFor(() => stage.Way.Y < -10);
        Assert.Equal(PlayerControl.JumpAscending, hero.Animator.State);
        stage.WaitFor(() => !hero.isDashing && hero.CanDrag);

        Assert.Equal(25, stage.Way.X, 1f);
        Assert.Equal(-40, stage.Way.Y, 0.1f);
    }

    /// <summary>The player aims from the hero's chest, and sees that the way to the bank is clear.</summary>
    [Fact]
    public void From_a_low_pontoon_he_dashes_onto_the_bank()
    {
        const float height = 2.5f;
        using var stage = new FieldStage(10);
        // The bank starts at 20 and its top is 2.5 above the goal. A dash that kept strictly to
        // the height of the goal would run into its side, so he has to be lifted onto it.
        FieldStage.Floor(FieldStage.Site + new Vector2(35, height), 30);
        stage.Hero.StartDash(Vector2.UnitX, FieldStage.Site + new Vector2(28, 0));

        stage.WaitFor(() => !stage.Hero.isDashing && stage.Hero.CanDrag);

        Assert.Equal(28, stage.Way.X, 1f);
        Assert.Equal(height, stage.Way.Y, 0.1f);
    }

    [Fact]
    public void Out_of_the_pause_in_mid_air_he_dashes_down()
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        stage.LeapToPause();
        // Can only be worked out after the leap, as it is relative to where he pauses. The
        // direction below, -3 to -2, is that of this offset, -15 to -10.
        Vector2 goal = hero.Node.Place + new Vector2(-15, -10);

        hero.StartDash(new(-3, -2), goal);
        stage.WaitFor(() => !hero.isDashing, longest: 0.5f);
        // Only the horizontal place is compared, because he may already be falling on when the
        // dash is over.
        Assert.Equal(goal.X, hero.Node.Place.X, 1f);
        stage.WaitFor(() => hero.CanDrag);
        Assert.Equal(0, stage.Way.Y, 0.1f);
        Assert.False(hero.isPaused || hero.IsJumping);
    }

    [Fact]
    public void Out_of_a_hold_he_dashes_as_well()
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        Vector3 hold = new(FieldStage.Site + new Vector2(0, 20), 11);
        hero.MovePlayerToHangingOrClingingEffect(hold, hold + new Vector3(2, 6, 0), clinging: false, flip: true);
        stage.Wait(0.5f);

        // He leaves the hold at height 20 for a goal at height 8, with no ledge there to catch
        // him. So he must fall the rest of the way and end with both hold flags cleared.
        hero.StartDash(new(-3, -2), FieldStage.Site + new Vector2(-20, 8));
        stage.WaitFor(() => !hero.isDashing, longest: 0.5f);
        Assert.Equal(-20, stage.Way.X, 1f);
        stage.WaitFor(() => hero.CanDrag);
        Assert.Equal(0, stage.Way.Y, 0.1f);
        Assert.False(hero.InClingEffect || hero.FallingFromHang);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Off_a_rope_or_a_ladder_he_dashes_and_lands(bool isRope)
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        if (isRope)
            hero.Do(new OnRope(hero));
        else
            hero.IsInLadder = true;
        stage.Wait(1.2f);
        hero.Node.Place += new Vector2(0, 14);
        stage.Wait(0.1f);
        // The dash starts when the finger lifts, not while it drags. The drag of 80 to the left
        // sends him right, as the check for more than 15 shows.
        hero.trajectory!.OnDragging(default, default, TouchState.Began);
        hero.trajectory.OnDragging(default, new(-80, 20), TouchState.Touching);
        stage.LiftFinger();
        Assert.True(hero.isDashing);
        stage.WaitFor(() => hero.deed is OnFoot && hero.CanDrag);
        Assert.Equal(0, stage.Way.Y, 0.1f);
        Assert.True(stage.Way.X > 15);
        // A deed that changes gravity must put it back when the dash cuts it off.
        Assert.Equal(PlayerControl.UsualGravity, hero.rigidBody.GravityScale);
    }

    /// <param name="isOver">His time is over. False: another finger or the pause menu cancels the aim.</param>
    [Theory]
    [InlineData(true, true), InlineData(true, false), InlineData(false, true), InlineData(false, false)]
    public void Without_his_aim_he_holds_on_to_his_rope_or_ladder_as_before(bool isRope, bool isOver)
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        if (isRope)
            hero.Do(new OnRope(hero));
        else
            hero.IsInLadder = true;
        stage.Wait(1.2f);
        // The pose depends on what he holds on to. It is checked before the aim as well, so that
        // the last check proves a return to it.
        string pose = isRope ? OnRope.RopeWalk : PlayerControl.GoToClimbIdle;
        Assert.Equal(pose, hero.Animator.State);
        stage.Aim(new(40, 60));
        stage.Wait(0.2f);
        Assert.Equal(PlayerControl.JumpAnticipation, hero.Animator.State);
        // Both ways of ending the aim, BreakOff and a touch with state None, must lead back to the
        // same pose without a dash.
        if (isOver)
            hero.trajectory!.BreakOff();
        else
            hero.trajectory!.OnDragging(default, default, TouchState.None);
        stage.Wait(0.2f);
        Assert.Equal((pose, false), (hero.Animator.State, hero.inTrajectoryAnticipation));
    }

    [Fact]
    public void Pushing_on_at_the_end_of_a_rope_steps_off_it()
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        hero.Do(new OnRope(hero));
        stage.Wait(1);
        hero.Node.Place += new Vector2(0, 14);
        // The wall's near face is at 15 and it spans heights 12 to 24, so it blocks him at his
        // height of 14 on the rope.
        FieldStage.Block(FieldStage.Site + new Vector2(16, 18), new(2, 12));
        stage.PushStick(JoyStickDirection.Right, 0.6f);
        // After 0.6 seconds of pushing he must still be on the rope. Only the longer push that
        // follows takes him off, and he drops to the ground.
        Assert.IsType<OnRope>(hero.deed);
        stage.PushStick(JoyStickDirection.Right, 1.4f);
        stage.WaitFor(() => hero.deed is OnFoot && hero.IsGrounded);
        Assert.Equal(0, stage.Way.Y, 0.1f);
    }
}
