/*
 * Puts a hero on ledges, on a crate and in a vent, and checks where he ends up and that the player
 * can steer him again. Each test builds its own FieldStage and disposes of it at the end, so
 * nothing carries over. The ledge tests that share one hold reach it through Catch, which returns
 * once CanDrag is true. Then they send a stick direction or start a routine, let game time pass,
 * and compare places with a small tolerance.
 */
namespace Velbrand.Tests;

public sealed class ClimbTests
{
    /// <summary>
    /// The hold lies 2 to the left of the edge and 6 below it, so 14 above the ground. Therefore
    /// Right leads him onto the edge and Left leads him away.
    /// </summary>
    private static readonly Vector3 top = new(FieldStage.Site + new Vector2(8, 20), 11), hold = top + new Vector3(-2, -6, 0);

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void He_climbs_up_from_where_he_holds_on(bool isWall, bool isInFlight)
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        // The floor is centred 20 to the right of the edge and 42 wide, so it starts 1 before the
        // edge and carries him where he climbs up.
        FieldStage.Floor(new(top.X + 20, top.Y), 42);
        int landings = 0;
        // Must be attached before Catch, because the jump begins and ends in there. Catching hold
        // in flight counts as the end of the jump, exactly once.
        hero.OnJumpEnd += () => landings++;
        Catch(stage, isWall, isInFlight);
        Assert.Equal(isInFlight ? 1 : 0, landings);
        Assert.Equal(new Vector2(hold.X, hold.Y), hero.Node.Place, (one, other) => Vector2.Distance(one, other) < 0.1f);

        hero.OnMovingInClingingEffect(default, TouchState.Touching, default, JoyStickDirection.Right);
        stage.Wait(1.2f);

        Assert.True(hero.CanDrag);
        Assert.Equal(top.Y, hero.Node.Place.Y, 0.1f);
        Assert.InRange(hero.Node.Place.X, top.X, top.X + 1.1f);
    }

    [Fact]
    public void Carried_onto_the_edge_in_two_steps_he_stands_there()
    {
        using var stage = new FieldStage();
        FieldStage.Floor(new(top.X + 20, top.Y), 42);
        Catch(stage, isWall: true, isInFlight: true);

        // This first step takes him straight up by 6, level with the edge but still 2 to its left.
        // The tolerance of 0.5 below therefore fails unless a second step carries him across.
        stage.Hero.StartRoutine(stage.Hero.ClingToLand(hold + new Vector3(0, 6, 0), 0.1f));
        // CanDrag is already true when Catch returns, so without this wait the next line could be
        // satisfied before the climb has begun.
        stage.Wait(0.9f);
        stage.WaitFor(() => stage.Hero.CanDrag);

        Assert.Equal(top.Y, stage.Hero.Node.Place.Y, 0.1f);
        Assert.Equal(top.X, stage.Hero.Node.Place.X, 0.5f);
    }

    [Fact]
    public void He_lets_go_when_the_stick_leads_away()
    {
        using var stage = new FieldStage();
        Catch(stage, isWall: false, isInFlight: true);

        stage.Hero.OnMovingInClingingEffect(default, TouchState.Touching, default, JoyStickDirection.Left);
        stage.WaitFor(() => stage.Hero.CanDrag);

        Assert.Equal(0, stage.Way.Y, 0.1f);
    }

    [Fact]
    public void Shot_down_when_his_time_is_over_he_lands_on_the_shelf_below_however_narrow()
    {
        using var stage = new FieldStage(width: 10);
        // The main floor ends at 5 and the shelf reaches from 17 to 23. He hangs at 20, so only
        // the shelf can stop him at height 0.
        FieldStage.Floor(FieldStage.Site + new Vector2(20, 0), 6);
        var edge = new Vector3(FieldStage.Site + new Vector2(22, 20), 11);
        stage.Hero.MovePlayerToHangingOrClingingEffect(edge + new Vector3(-2, -6, 0), edge, clinging: true, flip: true);
        stage.Wait(0.1f);
        stage.WaitFor(() => stage.Hero.CanDrag);
        Assert.Equal(14, stage.Way.Y, 0.1f);

        stage.Hero.AutomaticTurnCompletion();
        stage.Hero.CheckAndTriggerTurnAction();
        stage.Wait(2);

        Assert.Equal(0, stage.Way.Y, 0.1f);
    }

    [Fact]
    public void On_a_crate_he_stands_however_often_the_end_of_the_climb_is_reported()
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        FieldStage.Block(FieldStage.Site + new Vector2(6, 3), new(6, 6));
        hero.StartAirVentMovement(new(FieldStage.Site + new Vector2(5, 6), 11), hero.Node.Position, boxJump: true, platfromJump: false);
        stage.Wait(1.6f);
        // Reports the end again after the climb had 1.6 seconds to finish. A repeated report must
        // neither move him nor set the vent flags again.
        hero.AirVentClimbFinished();
        stage.Wait(0.1f);

        Assert.Equal(new Vector2(5, 6), stage.Way, (one, other) => Vector2.Distance(one, other) < 0.1f);
        Assert.False(hero.inAirVent || hero.inAirVentJump);
        Assert.True(hero.CanDrag);
    }

    [Fact]
    public void Through_a_vent_he_crawls_unseen_and_comes_out_at_the_height_where_he_went_in()
    {
        using var stage = new FieldStage();
        PlayerControl hero = stage.Hero;
        // The block reaches from 2 to 22, so a place between 22 and 26 at height 0 means that he
        // came out at its far end.
        FieldStage.Block(FieldStage.Site + new Vector2(12, 3), new(20, 6));
        hero.StartAirVentMovement(new(FieldStage.Site + new Vector2(4, 6), 11), hero.Node.Position, boxJump: false, platfromJump: false);
        stage.Wait(1);
        Assert.True(hero.inAirVent && !hero.CanTargetInAirvent() && !hero.CanDrag);

        // The stick takes the hero out at the other end.
        hero.OnMoving(default, TouchState.Began, default, JoyStickDirection.None);
        // The condition itself pushes the stick each time it is asked, so he keeps crawling until
        // he is out.
        stage.WaitFor(() =>
        {
            hero.OnMoving(Vector2.UnitX, TouchState.Touching, default, JoyStickDirection.Right);
            return !hero.inAirVent;
        });
        hero.OnMoving(default, TouchState.Ended, default, JoyStickDirection.None);
        stage.WaitFor(() => hero.CanDrag);

        Assert.True(hero.CanTargetInAirvent());
        Assert.InRange(stage.Way.X, 22, 26);
        Assert.Equal(0, stage.Way.Y, 0.1f);
    }

    private static void Catch(FieldStage stage, bool isWall, bool isInFlight)
    {
        if (isInFlight)
        {
            stage.Hero.StartJump(new(5, 40), default, null, 40, 0);
            stage.Wait(0.2f);
        }
        stage.Hero.MovePlayerToHangingOrClingingEffect(hold, top, isWall, flip: true);
        // Gives the catch time to begin, as CanDrag may still be true from before it.
        stage.Wait(0.1f);
        stage.WaitFor(() => stage.Hero.CanDrag);
    }
}
