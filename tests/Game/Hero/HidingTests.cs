/*
 * Checks how the hero enters and leaves a hiding place by its button, its icon or the stick. The
 * constructor builds one spot 2 units right of the hero's site on a fresh stage, and the tests
 * send it clicks or stick moves, or put fingers on the screen. They then let the world run until
 * flags such as playerInside, stateChanging and movingInHide settle. Going in and coming out take
 * time, so what is checked depends on the order of the waits.
 */
namespace Velbrand.Tests;

public sealed class HidingTests : IDisposable
{
    private readonly FieldStage stage = new();
    private readonly PlayerHider spot;

    public HidingTests()
    {
        spot = stage.World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/Hider")!.Build(new(FieldStage.Site + new Vector2(2, 0), 0)).Get<PlayerHider>()!;
        // Gives the spot a picture of its own below its node. IsOutlined searches the pictures
        // there for one whose node is named "rim".
        new Node("shelf", spot.Node).Add<PictureRenderer>();
        stage.Wait(0.1f);
    }

    private bool IsOutlined => spot.Node.GetAllBelow<PictureRenderer>().Exists(static picture => picture.Node.Name == "rim");

    public void Dispose() => stage.Dispose();

    [Fact]
    public void He_goes_in_and_comes_out_at_the_depth_where_he_walks()
    {
        PlayerControl hero = stage.Hero;
        float depth = hero.Node.Position.Z;

        spot.HandleButtonClick(null);
        // The second click comes while he is still on his way in. He must stay hidden, so it may
        // not turn him round.
        spot.HandleButtonClick(null);
        Assert.True(hero.IsPlayerHidden);
        stage.WaitFor(() => !IsOutlined);
        // Ends at whichever comes first, the rim coming back or the end of his movement. The next
        // check wants him inside, so a rim that returned too early would show up there.
        stage.WaitFor(() => IsOutlined || !hero.movingInHide);
        Assert.Equal((true, false), (spot.playerInside, hero.HealthPointsBg!.Active));
        // The spot was built at depth 0, yet he must stand at depth 20 inside it, and back at his
        // old depth once he is out.
        Assert.Equal(new Vector3(FieldStage.Site + new Vector2(2, 0), 20), hero.Node.Position, Near);

        spot.OnMoving(default, TouchState.Touching, default, JoyStickDirection.Left);
        // He counts as hidden for the whole way out. The flag drops when the movement ends, not
        // when the stick is pushed.
        Assert.True(hero.IsPlayerHidden);
        stage.WaitFor(() => !hero.movingInHide);
        Assert.False(spot.playerInside || hero.IsPlayerHidden);
        Assert.Equal(depth, hero.Node.Position.Z);
        Assert.True(hero.CanDrag && hero.HealthPointsBg.Active && IsOutlined);
    }

    [Fact]
    public void A_stick_that_took_him_out_takes_him_in_again_only_after_he_has_been_away()
    {
        // The event source must have noticed the hero before the stick is tried.
        stage.WaitFor(() => spot.eventSource!.playerOnCol);
        Assert.True(Hides());
        spot.OnMoving(default, TouchState.Touching, default, JoyStickDirection.Left);
        stage.WaitFor(() => !stage.Hero.IsPlayerHidden);
        stage.Wait(0.1f);
        // He still stands at the spot where the stick let him out, so the same stick pushed up
        // must be refused.
        Assert.False(Hides());

        // 20 units from the site is 18 from the spot. Going there and back is what makes the stick
        // work again.
        stage.Put(FieldStage.Site + new Vector2(20, 0));
        stage.Put(FieldStage.Site);
        Assert.True(Hides());

        // Pushes the stick up and reports whether he ended up hidden. If the push is refused no
        // movement begins, so the wait ends at once and the result is false.
        bool Hides()
        {
            spot.OnMoving(default, TouchState.Touching, default, JoyStickDirection.Up);
            stage.WaitFor(() => !stage.Hero.movingInHide);
            return stage.Hero.IsPlayerHidden;
        }
    }

    /// <summary>Whoever runs to a hiding place presses the button, or the icon there, with one hand while the other is still on the stick.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_push_that_led_him_there_does_not_take_him_out_again(bool isIcon)
    {
        var thumb = new Vector2(400, 400);
        stage.World.Touches.Down(1, thumb);
        stage.Wait(0.3f);
        stage.World.Touches.Move(1, thumb + new Vector2(90, 0));
        // He must really be running before he hides. Otherwise the push would not be the one that
        // led him there.
        stage.WaitFor(() => stage.Hero.velocity.X > 0);
        if (isIcon)
        {
            Vector2 icon = Clickable.View!.ToScreen(spot.eventSource!.triggerIcon!.Node.Place);
            // A second finger taps the icon, so that finger 1 stays on the stick throughout.
            stage.World.Touches.Down(2, icon);
            stage.World.Touches.Up(2, icon);
        }
        else
            spot.HandleButtonClick(null);
        stage.WaitFor(() => spot.playerInside);
        // The stick is still held to the right for this moment, and that old push must not start
        // him on his way out.
        stage.Wait(0.1f);
        Assert.False(spot.stateChanging);

        stage.World.Touches.Up(1, thumb);
        stage.PushStick(JoyStickDirection.Right, 0.1f);
        // After the thumb was lifted a new push does count. Within 0.1 seconds he may be on his
        // way or already out, so either is accepted.
        Assert.True(spot.stateChanging || !stage.Hero.IsPlayerHidden);
    }

    [Fact]
    public void Whoever_comes_out_by_the_button_stays_out_though_his_thumb_is_still_up()
    {
        stage.WaitFor(() => spot.eventSource!.playerOnCol);
        var thumb = new Vector2(400, 400);
        stage.World.Touches.Down(1, thumb);
        stage.Wait(0.04f);
        stage.World.Touches.Move(1, thumb + new Vector2(0, 90));
        stage.WaitFor(() => spot.playerInside);
        stage.Mission.singleActionController!.performAction();
        stage.WaitFor(() => !stage.Hero.IsPlayerHidden);
        // Time for the held thumb to take effect, if it wrongly did.
        stage.Wait(0.2f);
        Assert.False(stage.Hero.IsPlayerHidden);

        stage.World.Touches.Up(1, thumb);
        // Lifting and pushing again is enough here, without going away first, because the button
        // and not the stick took him out.
        stage.PushStick(JoyStickDirection.Up, 0.1f);
        Assert.True(stage.Hero.IsPlayerHidden);
    }

    /// <summary>The player already pushes the stick to walk on when a guard comes back, and pushes it up before the hero is quite out.</summary>
    [Fact]
    public void Whoever_wants_back_in_while_he_still_comes_out_gets_there()
    {
        stage.WaitFor(() => spot.eventSource!.playerOnCol);
        SingleActionController button = stage.Mission.singleActionController!;
        button.performAction();
        stage.WaitFor(() => spot is { playerInside: true, stateChanging: false });
        stage.Wait(0.1f);
        button.performAction();
        stage.Wait(0.1f);
        // Makes sure that the pushes below fall into his way out. If he were out already, the test
        // would prove nothing.
        Assert.True(spot.stateChanging);
        var thumb = new Vector2(400, 400);
        stage.World.Touches.Down(1, thumb);
        stage.Wait(0.04f);
        stage.World.Touches.Move(1, thumb + new Vector2(90, 0));
        stage.Wait(0.1f);
        stage.World.Touches.Move(1, thumb + new Vector2(0, 90));
        // Two seconds cover the rest of the way out and the whole way back in, since the push up
        // may have to wait for the first to end.
        stage.Wait(2);
        Assert.Equal((true, false), (spot.playerInside, spot.stateChanging));
    }

    [Fact]
    public void A_guard_who_came_before_the_spot_no_longer_keeps_him_from_it_once_he_is_out()
    {
        EventSource point = spot.eventSource!;
        stage.WaitFor(() => point.playerOnCol);
        spot.HandleButtonClick(null);
        stage.WaitFor(() => !stage.Hero.movingInHide);
        // A bare body in the enemy layer stands in for a guard. Without gravity it stays at the
        // event source, and its arrival hides the icon.
        var guard = new Node("guard") { Layer = Layers.Enemy, Place = point.Node.Place };
        guard.Add<Body>().GravityScale = 0;
        guard.Add<BoxCollider>().Size = new(2, 6);
        stage.WaitFor(() => !point.triggerIcon!.Node.IsShown);

        spot.HandleButtonClick(null);
        stage.WaitFor(() => !stage.Hero.IsPlayerHidden);
        // 80 units take him well clear of the spot. The icon must return although he arrived while
        // the hero was inside.
        guard.Place += new Vector2(80, 0);
        stage.WaitFor(() => point.triggerIcon!.Node.IsShown);
    }

    [Fact]
    public void Under_fire_he_can_come_out_but_not_go_in()
    {
        PlayerControl hero = stage.Hero;
        hero.inCombatMode = true;
        spot.HandleButtonClick(null);
        Assert.False(hero.IsPlayerHidden);

        hero.inCombatMode = false;
        spot.HandleButtonClick(null);
        stage.WaitFor(() => !hero.movingInHide);
        // The fight begins when he is already inside, so the same click that was refused above
        // must now let him out.
        hero.inCombatMode = true;
        spot.HandleButtonClick(null);
        stage.WaitFor(() => !hero.IsPlayerHidden);
    }

    [Fact]
    public void Another_clip_that_cuts_in_on_the_way_does_not_hold_him_there()
    {
        spot.HandleButtonClick(null);
        stage.Wait(0.1f);
        // An idle clip replaces the one of his movement after 0.1 seconds. The movement has to end
        // all the same, so it may not rely on its clip being played to the end.
        stage.Hero.BeIdle();
        stage.WaitFor(() => !stage.Hero.movingInHide);
    }

    /// <summary>He leaps over other hiding places. On the chimney is a whole tower of bricks.</summary>
    [Fact]
    public void Into_a_chimney_he_steps_through_its_door()
    {
        using var roof = new FieldStage("Level6", 6);
        const float top = 100;
        roof.Put(new(350, top));
        // Fails unless exactly one hiding place lies at this very point, so that a changed level
        // is noticed here.
        PlayerHider chimney = Assert.Single(roof.World.FindAll<PlayerHider>(), static spot => spot.Node.Place == new Vector2(350, top));
        chimney.HandleButtonClick(null);
        roof.WaitFor(() =>
        {
            // Checked at each poll and not just at the end: his feet must stay between 99.9 and
            // 101.5 all the way, so a leap over the bricks or a fall fails at once.
            Assert.InRange(roof.Hero.Node.Place.Y, top - 0.1f, top + 1.5f);
            return chimney.playerInside;
        });
    }

    /// <summary>
    /// Comparison for Assert.Equal, because positions after a movement match to within 0.1 and not
    /// exactly.
    /// </summary>
    private static bool Near(Vector3 one, Vector3 other) => Vector3.Distance(one, other) < 0.1f;
}
