/*
 * Pushes and pulls a crate on a separate floor and checks where it stops, falls or is let go. The
 * constructor lays the floor, builds the crate at FieldStage.Site and puts the hero 4 to its left;
 * positions in the tests are mostly measured from that site. Take and Push do the work: one grips
 * the crate through HandleButtonClick, the other holds the stick for a time. The same click also
 * lets go, so a test must know whether the hero holds the crate before it calls it.
 */
namespace Velbrand.Tests;

/// <summary>A crate on a floor of its own, with the hero to its left.</summary>
public sealed class CrateTests : IDisposable
{
    private readonly FieldStage stage = new("Level1", 1);
    private readonly MovingBox crate;

    public CrateTests()
    {
        // The floor comes first, so that crate and hero have something to stand on. It is 60 wide
        // and reaches 30 to each side of the site.
        FieldStage.Floor(FieldStage.Site, 60);
        crate = stage.World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/MovingBox")!.Build(new Vector3(FieldStage.Site, 11)).Get<MovingBox>()!;
        stage.Put(FieldStage.Site - new Vector2(4, 0));
    }

    /// <summary>
    /// The hero is on the left, so X is positive; while he holds the crate it should stay near 2.5.
    /// </summary>
    private Vector2 Gap => crate.Node.Place - stage.Hero.Node.Place;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void It_goes_with_him_until_something_stands_in_the_way()
    {
        // The obstacle is 2 wide around 14, so its near face is at 13. The crate reaches about 6
        // to the right of its own place and must therefore stop by 7.
        FieldStage.Box(FieldStage.Site + new Vector2(14, 3), new Vector2(2, 6), Layers.Ground);
        Take();
        Assert.Equal(2.5f, Gap.X, 0.01f);

        Push(JoyStickDirection.Right, 0.6f);
        Assert.InRange(crate.Node.Place.X - FieldStage.Site.X, 2, 4);
        Assert.Equal(2.5f, Gap.X, 0.2f);
        Push(JoyStickDirection.Right, 3);
        Assert.InRange(crate.Node.Place.X - FieldStage.Site.X, 5.5f, 7);

        Push(JoyStickDirection.Left, 1);
        Assert.False(crate.isPushing);
        Assert.InRange(crate.Node.Place.X - FieldStage.Site.X, 0.5f, 3);

        // Lets go. The stick then moves the hero alone, and the crate must stay exactly where it
        // was.
        crate.HandleButtonClick(null);
        Vector2 left = crate.Node.Place;
        Push(JoyStickDirection.Left, 1);
        Assert.Equal((left, false), (crate.Node.Place, stage.Hero.isInBoxMovingMode));
    }

    /// <summary>Once he woke inside the crate, he fought on and no shot could reach him.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_stops_at_a_sleeping_guard_but_not_at_a_body(bool isDead)
    {
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, FieldStage.Site + new Vector2(14, 0));
        guard.Do(new Asleep(guard));
        if (isDead)
            guard.Die(new() { Clip = DeathClip.Plain });
        Take();
        Push(JoyStickDirection.Right, 3);
        // The crate's right edge lies 6 from its place. With a body it must pass the guard at 14;
        // with a sleeper it must not.
        Assert.Equal(isDead, crate.Node.Place.X + 6 > FieldStage.Site.X + 14);
    }

    [Fact]
    public void A_tap_on_the_crate_itself_takes_hold_of_it_and_lets_it_go()
    {
        // Puts the camera in its state for play and snaps it to its place below, as the taps are
        // worked out from what it shows.
        stage.Mission.cameraController!.currentCameraState = CameraController.CameraState.Gameplay;
        stage.WaitFor(() => crate.eventSource!.triggerIcon!.Node.IsShown);
        stage.Mission.cameraController.Snap();
        // Whoever taps on until he sees that the hero has it does not let go of it again.
        for (int i = 0; i < 4; i++)
            TapOnIt();
        stage.WaitFor(() => stage.Hero.isInBoxMovingMode);
        // Longer than taking hold lasts, so a late answer to one of the extra taps would show.
        stage.Wait(0.8f);
        Assert.True(stage.Hero.isInBoxMovingMode);
        TapOnIt();
        stage.WaitFor(() => !stage.Hero.isInBoxMovingMode);

        void TapOnIt()
        {
            // Worked out anew for each tap, as the camera may have moved. The point lies inside
            // the crate, 3 to the right and 2 up.
            Vector2 point = Clickable.View!.ToScreen(crate.Node.Place + new Vector2(3, 2));
            stage.World.Touches.Down(1, point);
            stage.Wait(0.04f);
            stage.World.Touches.Up(1, point);
            stage.Wait(0.3f);
        }
    }

    [Fact]
    public void Over_an_edge_it_falls_and_lands_below()
    {
        // The lower floor begins at 25, under the edge of the upper one at 30, and lies 30 deeper.
        FieldStage.Floor(FieldStage.Site + new Vector2(45, -30), 40);
        Take();
        // Short pushes that end as soon as the grip is lost; one long push would walk the hero
        // over the edge after the crate. The count of 80 keeps a crate that never falls from
        // hanging the test.
        for (int i = 0; i < 80 && crate.playerHoldingBox; i++)
            Push(JoyStickDirection.Right, 0.1f);
        stage.Wait(1);
        Assert.Equal(FieldStage.Site.Y - 30, crate.Node.Place.Y, 0.01f);
        // The hero must be left on the upper floor with free hands. His height is rounded because
        // he does not rest on an exact number.
        Assert.Equal((false, false, FieldStage.Site.Y), (crate.playerHoldingBox, stage.Hero.playerHoldingBox, MathF.Round(stage.Hero.Node.Place.Y)));
        Assert.False(crate.Node.Get<BoxCollider>()!.Trigger);
    }

    [Fact]
    public void He_does_not_pull_it_over_himself()
    {
        Take();
        Push(JoyStickDirection.Left, 8);
        // The floor ends 30 to the left, so he has to stop before it however long he pulls.
        Assert.InRange(stage.Hero.Node.Place.X, FieldStage.Site.X - 30, FieldStage.Site.X - 25);
        // Having stopped there must not lock the crate: it can still be pushed back the other way.
        Push(JoyStickDirection.Right, 1);
        Assert.True(crate.canMove);
        Assert.True(crate.Node.Place.X > FieldStage.Site.X - 24);
    }

    [Fact]
    public void The_ladder_to_which_he_pulls_it_can_still_be_climbed()
    {
        // The level's own crate. Single also makes sure that there is just this one besides the
        // crate from the constructor.
        MovingBox below = stage.World.FindAll<MovingBox>().Single(other => other != crate);
        var ladder = new Vector2(322, 40);
        stage.Put(below.Node.Place - new Vector2(2, 0));
        below.HandleButtonClick(null);
        stage.Wait(0.8f);
        Push(JoyStickDirection.Left, 6);
        // The crate must stop at least 6 from the ladder, which leaves its foot free.
        Assert.InRange(below.Node.Place.X, ladder.X + 6, ladder.X + 9);
        below.HandleButtonClick(null);
        stage.Wait(0.6f);
        stage.Put(ladder);
        Push(JoyStickDirection.Up, 4);
        // From 40 up to 70, the whole height of the ladder.
        Assert.Equal(70, stage.Hero.Node.Place.Y, 0.5f);
    }

    [Fact]
    public void A_revive_takes_back_what_was_done_since_the_last_checkpoint()
    {
        stage.Mission.HasActiveCheckPoint = true;
        Take();
        Push(JoyStickDirection.Right, 1);
        crate.HandleButtonClick(null);
        stage.Wait(0.6f);
        // The next checkpoint
        stage.Mission.levelObjectsFromCheckPoint.Clear();
        Vector2 here = crate.Node.Place;
        Take();
        Push(JoyStickDirection.Right, 1);
        // Taking hold again must enter the crate anew and remember its present place. Otherwise
        // the reset would carry it back to where it was built.
        Assert.Contains(crate.Node, stage.Mission.levelObjectsFromCheckPoint);
        crate.ResetBox();
        Assert.Equal(here, crate.Node.Place);
    }

    private void Take()
    {
        crate.HandleButtonClick(null);
        // The hero needs a moment to reach his grip. The check after it makes a failed grip show
        // here, not later as a crate that did not move.
        stage.Wait(0.8f);
        Assert.True(stage.Hero.isInBoxMovingMode);
    }

    private void Push(JoyStickDirection way, float seconds) => stage.PushStick(way, seconds);
}
