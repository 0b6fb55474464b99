/*
 * Feeds finger movements straight into the hero's `Trajectory` and reads the aim from the points
 * of his `LineRenderer`. The constructor puts him on a floor of his own at (2000, 1000), so a
 * point beyond x 2000 lies to his right and y 1000 is the ground. `Drag` begins an aim and leaves
 * the finger down; a test lifts it itself with `Ended` or drops the aim with
 * `cancelTrajectoryAfterCheckpoint`. xUnit makes a new instance for each case, so no aim or box
 * passes from one to the next.
 */
namespace Velbrand.Tests;

public sealed class AimTests : IDisposable
{
    private readonly MissionStage stage = new();
    private readonly Trajectory aim;
    private readonly PlayerControl hero;
    private Vector2 start;

    /// <summary>An open field, far from the level: floor at 1000, a ceiling wherever a test wants one.</summary>
    public AimTests()
    {
        stage.World.Screen.Size = new(2048, 1536);
        stage.Play("Level4", 4);
        // Fixes the direction of the controls, on which the signs in all the cases rest.
        stage.Player.gameSession!.userInfo = new() { trajectroyReversed = false };
        hero = stage.Mission.playerController!;
        aim = hero.Node.Get<Trajectory>()!;
        // The place is the middle of the box: 999 with a height of 2 puts its upper side at 1000.
        AddBox(new(2000, 999), new(400, 2));
        stage.Walk(new(2000, 1000));
        stage.Mission.cameraController!.currentCameraState = CameraController.CameraState.Gameplay;
        // Where the finger first touches, on the screen and not in the world.
        start = new(1000, 700);
    }

    private LineRenderer Line => hero.Node.Get<LineRenderer>()!;

    private Vector2 End => Line[Line.Count - 1];

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(100, 80, true)]
    [InlineData(100, 50, false)]
    [InlineData(-100, 80, true)]
    [InlineData(-100, -50, false)]
    public void Above_its_start_the_finger_aims_jumps_and_below_dashes(float x, float y, bool isJump)
    {
        // The border is not level with the start: (100, 80), about 39 degrees up, aims a jump, but
        // (100, 50), about 27 degrees, still a dash.
        Drag(x, y);
        Assert.True(Line.On);
        // A dash is drawn as a straight line with no more than two points, a jump as a curve with
        // more.
        Assert.Equal(isJump, Line.Count > 2);
        Assert.Equal(x > 0, End.X > 2000);
        // Jump and dash both end on the floor, give or take 4.
        Assert.Equal(1000, End.Y, 4f);
        // Turned round, the same finger means the opposite.
        aim.cancelTrajectoryAfterCheckpoint();
        // The old line must be gone, or the checks below could read it instead of the new one.
        Assert.False(Line.On);
        stage.Manager.IsTrajectoryControlReversed = true;
        Drag(-x, -y);
        Assert.Equal((isJump, x > 0), (Line.Count > 2, End.X > 2000));
    }

    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(-12, 8, false)]
    [InlineData(60, 0, true)]
    public void A_finger_that_only_rests_or_has_come_back_starts_no_dash(float x, float y, bool isDash)
    {
        // Aims a proper dash first, so that what counts is where the finger ends and not how far
        // it has been. At (-12, 8) it is only about 14 from the start, which is too near.
        Drag(100, 50);
        aim.OnDragging(start + new Vector2(x, y), new(x, y), TouchState.Touching);
        aim.OnDragging(start + new Vector2(x, y), new(x, y), TouchState.Ended);
        Assert.Equal((isDash, false), (hero.isDashing, hero.inTrajectoryAnticipation));
    }

    [Fact]
    public void A_drag_that_begins_while_a_gun_turns_to_the_hero_aims_afterwards()
    {
        hero.isSentryGunTargeting = true;
        Drag(100, 80);
        Assert.False(Line.On);
        hero.isSentryGunTargeting = false;
        // No second `Began` is sent: the drag begun under the gun has to be taken up by the next
        // movement.
        aim.OnDragging(start + new Vector2(100, 80), new(100, 80), TouchState.Touching);
        Assert.True(Line.Count > 2);
    }

    [Fact]
    public void A_ceiling_makes_the_jump_flatter()
    {
        Drag(90, 200);
        float free = Highest();
        aim.cancelTrajectoryAfterCheckpoint();
        // Its underside is at 1028. The same drag rose above 1025 without it and must now stay at
        // 1022 or lower.
        AddBox(new(2000, 1029), new(400, 2));
        Drag(90, 200);
        Assert.InRange(Highest(), 1010, 1022);
        Assert.True(free > 1025);
    }

    [Theory]
    [InlineData(200, 0, -28)]
    [InlineData(-200, 0, -152)]
    [InlineData(10, -200, -87)]
    public void From_the_pause_in_mid_air_he_dashes_down(float x, float y, float angle)
    {
        hero.Node.Place = new(2000, 1100);
        // Puts him into the pause without a fight or a leap, 100 above the floor, so the dash has
        // room.
        hero.Pretend(static hero => new Hovering(hero, default, default));
        Drag(x, y);
        Vector2 way = End - Line[0];
        // A level finger still gives 28 degrees downwards, mirrored to -152 on the left. A steeper
        // one keeps its own angle: (10, -200) is about -87.
        Assert.Equal(angle, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI, 0.5f);
        // The length does not depend on how far the finger was drawn.
        Assert.Equal(35, way.Length(), 0.1f);
    }

    [Fact]
    public void A_hero_hit_while_the_player_aims_keeps_nothing_of_the_aim()
    {
        Drag(90, 200);
        // While he aims, the buttons are locked; the hit below has to unlock them.
        Assert.False(hero.canTouchUIObject);
        hero.Pretend(static hero => new Staggering(hero));
        aim.OnDragging(start, default, TouchState.Ended);
        Assert.Equal((false, true, false), (Line.On, hero.canTouchUIObject, hero.inTrajectoryAnticipation));
    }

    /// <summary>The line was gone, and he set off all the same.</summary>
    [Fact]
    public void A_finger_that_still_aims_when_his_time_is_over_starts_nothing()
    {
        Drag(100, 0);
        hero.AutomaticTurnCompletion();
        // The finger moves on after the turn is over, and this must not bring the aim back to
        // life.
        aim.OnDragging(start + new Vector2(110, 0), new(110, 0), TouchState.Touching);
        aim.OnDragging(start + new Vector2(110, 0), new(110, 0), TouchState.Ended);
        Assert.Equal((false, false), (hero.isDashing, hero.inTrajectoryAnticipation));
    }

    [Fact]
    public void An_aim_that_the_lesson_does_not_want_goes_with_the_finger()
    {
        // The lesson wants a place to his left, while the drag aims to the right.
        aim.tutorialPosition = new(1900, 1000, 0);
        Drag(90, 200);
        Assert.True(Line.On);
        aim.OnDragging(start, default, TouchState.Ended);
        stage.Wait(0.5f);
        // He has not jumped, and the buttons work again.
        Assert.Equal((false, true, true), (Line.On, hero.canTouchUIObject, hero.deed is OnFoot));
    }

    private void Drag(float x, float y)
    {
        var way = new Vector2(x, y);
        aim.OnDragging(start, Vector2.Zero, TouchState.Began);
        aim.OnDragging(start + way, way, TouchState.Touching);
    }

    /// <summary>
    /// The highest point of the line, or 0 if it has none; the field itself lies at 1000.
    /// </summary>
    private float Highest()
    {
        float highest = 0;
        for (int i = 0; i < Line.Count; i++)
            highest = MathF.Max(highest, Line[i].Y);
        return highest;
    }

    private static void AddBox(Vector2 place, Vector2 size) =>
        new Node("floor") { Layer = Layers.Ground, Place = place }.Add<BoxCollider>().Size = size;
}
