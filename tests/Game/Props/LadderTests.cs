/*
 * Sends the hero up and down ladders by icon, button, stick or direct call, and checks where he
 * ends and whether the hatch is solid. The usual ladder joins a floor at height 10 to one at 40,
 * with stops named foot and top; some tests play another level for a rope, a drop or a safe. Many
 * tests put him partway up to shorten the climb, then wait for the ladder to carry him to its end.
 * A climb must have begun before he is put there, which ClimbFrom ensures. Fights are staged by
 * setting combat mode and letting the turn wait for the hero.
 */
namespace Velbrand.Tests;

/// <summary>The ladder of the cells: from the corridor through the hatch to the guard post.</summary>
public sealed class LadderTests : IDisposable
{
    private readonly FieldStage stage = new("Level1", 1);
    /// <summary>
    /// Stop 0 of the ladder is its lower end and stop 1 its upper end, at the hatch.
    /// </summary>
    private readonly LadderStop foot, top;

    public LadderTests()
    {
        // The lower stop is at height 11, one above the floor on which the hero stands at 10. The
        // comparison is exact, so moving the ladder in the level makes Single throw here.
        LadderController ladder = stage.World.FindAll<LadderController>().Single(ladder => ladder.ladderStopsList[0].Node.Place == new Vector2(98, 11));
        (foot, top) = (ladder.ladderStopsList[0], ladder.ladderStopsList[1]);
    }

    private PlayerControl Hero => stage.Hero;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Starts the climb directly at the stop, without icon or button, and makes sure that he holds
    /// the ladder before the test goes on.
    /// </summary>
    private void ClimbFrom(LadderStop stop)
    {
        stage.Put(new Vector2(98, 10));
        stop.ClimbLadder();
        stage.Wait(0.6f);
        Assert.True(Hero.IsInLadder);
    }

    [Fact]
    public void It_leads_up_through_the_hatch_and_down_again()
    {
        stage.Put(new Vector2(98, 10));
        Assert.Equal(foot.openIcon, stage.Mission.singleActionController!.CurrentClickableObject);
        foot.OnEventTriggered(foot.Node);
        stage.Wait(0.7f);
        Assert.True(Hero.IsInLadder);
        // As a trigger the floor of the hatch lets him through. It has to turn solid again when he
        // leaves the ladder, or he would fall back down.
        Assert.True(top.topBaseCollider!.Trigger);

        // Skips most of the climb. From 33 he gets to the floor at 40 and steps off without any
        // input.
        stage.Put(new Vector2(98, 33));
        stage.Wait(1);
        Assert.Equal((false, false), (Hero.IsInLadder, top.topBaseCollider.Trigger));
        Assert.Equal(40, Hero.Node.Place.Y, 0.1f);
        // Having come up through the hatch is kept in the session, under the place of the upper
        // stop.
        Assert.True(stage.Player.levelSession.InteractablesContain(InteractableType.kLadderStop, top.Node.Place, -1));

        top.OnEventTriggered(top.Node);
        stage.Wait(1);
        Assert.True(Hero.IsInLadder);
        Assert.InRange(Hero.Node.Place.Y, 20, 30);
        Assert.True(top.topBaseCollider.Trigger);

        // Leaving by a dash happens in the middle of the ladder, and this way out must make the
        // hatch solid too.
        foot.ExitFromLadderFromDash();
        Assert.False(top.topBaseCollider.Trigger);
    }

    [Fact]
    public void A_hatch_through_which_he_has_only_gone_down_stays_open_in_a_resumed_mission()
    {
        stage.Put(new Vector2(98, 40));
        top.OnEventTriggered(top.Node);
        stage.Wait(1);
        // Set only after he has gone down, so the entry for the hatch must already be in the
        // session and still be there after the new player is made.
        stage.Mission.HasActiveCheckPoint = true;
        foreach (bool isRetry in (bool[])[false, true])
        {
            if (isRetry)
                stage.Mission.CreateNewPlayerFromCheckPoint();
            Assert.True(stage.Player.levelSession.InteractablesContain(InteractableType.kLadderStop, top.Node.Place, -1));
        }
    }

    [Fact]
    public void It_is_offered_again_after_a_stab_beside_it()
    {
        using FieldStage church = new("Level9", 9);
        Vector2 place = new(196, 70);
        LadderStop ladder = church.World.FindAll<LadderStop>().Single(stop => Vector2.Distance(stop.Node.Place, place) < 3);
        church.Put(place);
        Assert.True(ladder.openIcon!.Node.IsShown);
        // The guard stands 1.8 beside him, near enough to be stabbed while the hero is still
        // within reach of the ladder.
        EnemyPatrol guard = LoneGuard.Put(church.Mission, place + new Vector2(1.8f, 0), left: false);
        church.Wait(0.02f);
        // The camera is far away, and the guard must not sleep.
        church.Mission.enemyController.enemiesList.Clear();
        guard.On = guard.isVisible = guard.isPlayerVisible = church.Hero.IsFacingRight = church.Hero.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        church.Wait(0.1f);
        // While the stab is offered the game is paused and the ladder's icon is hidden.
        Assert.Equal((true, false), (church.Mission.timeManager.IsPaused, ladder.openIcon.Node.IsShown));
        guard.stabButton!.OnClicked();
        church.WaitFor(() => guard.isEnemyDied && church.Hero.CanPlayerMoveUsingJoystick(), 12);
        church.Wait(0.5f);
        // He has not left the ladder in between, so no new arrival brings the icon back: it must
        // return by itself once the stab is over.
        Assert.Equal((true, true), (ladder.playerOnCol, ladder.openIcon.Node.IsShown));
    }

    /// <summary>The hero steps off one unit below its lowest stop: any lower, his feet would go through the floor.</summary>
    [Theory]
    [InlineData("Level4", 4)]
    [InlineData("Level7_1", 7)]
    public void It_ends_on_the_floor_even_if_it_is_a_rope_ladder(string level, int chapter)
    {
        using FieldStage house = new(level, chapter);
        foreach (LadderController ladder in house.World.FindAll<LadderController>())
        {
            Vector2 stop = ladder.ladderStopsList[0].Node.Place;
            // Looks for ground up to 3 below the lowest stop. A distance of 1 matches the ladder
            // of the cells, whose stop is at 11 over a floor at 10.
            Assert.True(house.World.Physics.Find(Probe.Line(stop, stop - new Vector2(0, 3)), Layers.Ground, out Hit floor));
            Assert.Equal(1, floor.Distance, 0.1f);
        }
    }

    /// <summary>He was on the rope again at once.</summary>
    [Fact]
    public void Back_from_the_rope_he_holds_its_rungs()
    {
        using FieldStage bay = new("Level7_1", 7);
        bay.Mission.enemyController.DeleteEnemies();
        bay.Put(new Vector2(644, 10));
        bay.Mission.singleActionController!.performAction();
        bay.WaitFor(() => bay.Hero.IsInRopeWalk);
        bay.Wait(0.6f);
        bay.PushStick(JoyStickDirection.Right, 0.6f);
        // The height on the rope is kept as the measure: back on the ladder he must hang 2 to 4
        // below it.
        float rope = bay.Hero.Node.Place.Y;

        bay.PushStick(JoyStickDirection.Left, 0.8f);
        bay.Wait(2);

        Assert.Equal((true, false), (bay.Hero.IsInLadder, bay.Hero.IsInRopeWalk));
        Assert.InRange(bay.Hero.Node.Place.Y, rope - 4, rope - 2);
    }

    [Fact]
    public void A_hack_drops_the_one_that_waits_for_it_and_not_those_that_hang()
    {
        using FieldStage factory = new("Level4", 4);
        // All ladders get the call, also those that hang already. Only one animator may run
        // afterwards, the one at x 350.
        foreach (LadderController ladder in factory.World.FindAll<LadderController>())
            ladder.enableLadderDropAnim();
        LadderDropSound dropped = Assert.Single(factory.World.FindAll<LadderDropSound>(), static rungs => rungs.Node.Get<Animator>()!.On);
        Assert.Equal(350, dropped.Node.Place.X);
    }

    [Fact]
    public void Killed_on_it_he_leaves_its_floors_solid()
    {
        ClimbFrom(foot);
        // The damage equals all the health he has, so this one hit kills.
        Hero.CheckAndDie(new(Hero.GetPlayerLifes()) { Staggers = true });
        // Checked before any time passes: the death itself must take him off the ladder and close
        // the hatch.
        Assert.Equal((true, false, false), (Hero.isDead, top.topBaseCollider!.Trigger, Hero.IsInLadder));
        stage.Wait(2);
        Assert.Equal(10, Hero.Node.Place.Y, 0.1f);
    }

    /// <summary>
    /// He hangs at 22, between the floors at 10 and 40. One push of 0.2 seconds is enough: up takes
    /// him all the way to 40, while down and left both bring him to 10.
    /// </summary>
    [Theory]
    [InlineData(JoyStickDirection.Up, 40)]
    [InlineData(JoyStickDirection.Down, 10)]
    [InlineData(JoyStickDirection.Left, 10)]
    public void In_a_fight_he_climbs_on_or_lets_go(JoyStickDirection way, float floor)
    {
        ClimbFrom(foot);
        stage.Put(new Vector2(98, 22));
        Hero.inCombatMode = true;
        stage.Mission.enemyController.Turn.WaitForHero();
        stage.PushStick(way, 0.2f);
        stage.Wait(2.5f);
        Assert.Equal((floor, false), (MathF.Round(Hero.Node.Place.Y), Hero.IsInLadder));
    }

    /// <summary>Everybody who aims at him would fire at once, before the player has seen them.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Found_while_the_stick_is_pushed_he_waits_for_the_next_push(bool isLifted)
    {
        ClimbFrom(foot);
        var thumb = new Vector2(400, 400);
        stage.World.Touches.Down(1, thumb);
        stage.Wait(0.04f);
        stage.World.Touches.Move(1, thumb + new Vector2(0, 90));
        stage.WaitFor(() => Hero.Node.Place.Y > 20);
        Hero.inCombatMode = true;
        stage.Mission.enemyController.Turn.WaitForHero();
        // Gives him a moment to come to rest before his height is noted, since the comparison
        // after the next second is exact.
        stage.Wait(0.1f);
        float place = Hero.Node.Place.Y;
        stage.Wait(1);
        Assert.Equal(place, Hero.Node.Place.Y);

        // A thumb that only rests on the stick moves nobody either.
        if (isLifted)
            stage.World.Touches.Up(1, thumb);
        else
            stage.World.Touches.Move(1, thumb);
        // Neither lifting the thumb nor moving it back to the middle counts as a push, so he must
        // hang where he was.
        stage.Wait(0.5f);
        Assert.Equal((place, true), (Hero.Node.Place.Y, Hero.IsInLadder));

        if (isLifted)
            stage.World.Touches.Down(1, thumb);
        // Now the stick goes from rest to full deflection, which is the new push that takes him up
        // to 40.
        stage.World.Touches.Move(1, thumb + new Vector2(0, 90));
        stage.Wait(2.5f);
        Assert.Equal((40, false), (MathF.Round(Hero.Node.Place.Y), Hero.IsInLadder));
    }

    [Fact]
    public void Whatever_else_is_offered_at_its_top_he_does_not_climb_past_it()
    {
        ClimbFrom(foot);
        Clickable icon = new Node("icon").Add<Clickable>();
        // A door icon outranks the ladder, as a later test shows, so the ladder's own icon cannot
        // be relied on to get him off at the top.
        icon.clickType = ClickableType.kActionDoor;
        stage.Put(new Vector2(98, 22));
        Hero.inCombatMode = true;
        stage.Mission.enemyController.Turn.WaitForHero();
        stage.PushStick(JoyStickDirection.Up, 0.2f);
        stage.Wait(3);
        Assert.Equal((40, false), (MathF.Round(Hero.Node.Place.Y), Hero.IsInLadder));
    }

    /// <summary>
    /// At the lowest point down means the same as either side: he lets go and stands on the floor.
    /// </summary>
    [Theory]
    [InlineData(JoyStickDirection.Left)]
    [InlineData(JoyStickDirection.Right)]
    [InlineData(JoyStickDirection.Down)]
    public void At_its_foot_he_steps_off(JoyStickDirection way)
    {
        ClimbFrom(foot);
        stage.PushStick(way, 0.2f);
        stage.Wait(0.6f);
        Assert.False(Hero.IsInLadder);
        Assert.Equal(10, Hero.Node.Place.Y, 0.1f);
    }

    /// <summary>The player is impatient. From there no icon would help him on.</summary>
    [Fact]
    public void Pushed_to_the_side_while_he_climbs_by_himself_he_climbs_on()
    {
        stage.Put(new Vector2(98, 10));
        stage.Mission.singleActionController!.performAction();
        stage.WaitFor(() => Hero.Node.Place.Y > 20);
        // The push comes above 20, while he is still under way, and must not make him let go.
        stage.PushStick(JoyStickDirection.Right, 0.5f);
        stage.WaitFor(() => !Hero.IsInLadder);
        Assert.Equal(40, Hero.Node.Place.Y, 0.1f);
    }

    [Fact]
    public void Pushed_up_while_he_runs_past_its_middle_he_climbs()
    {
        using FieldStage cellar = new("Level3", 3);
        cellar.Put(new Vector2(285.6f, 40));
        var thumb = new Vector2(400, 400);
        cellar.World.Touches.Down(1, thumb);
        cellar.Wait(0.04f);
        cellar.World.Touches.Move(1, thumb - new Vector2(90, 0));
        cellar.WaitFor(() => cellar.Hero.Node.Place.X < 271.9f);
        // The thumb goes up but stays a little to the left, as it would in a run. From the floor
        // at 40 he can pass 45 only by climbing.
        cellar.World.Touches.Move(1, thumb + new Vector2(-30, 90));
        cellar.WaitFor(() => cellar.Hero.Node.Place.Y > 45);
    }

    /// <summary>Upstairs is a guard. On a fast display, physics follow only some frames later.</summary>
    [Fact]
    public void Pulled_down_before_he_has_quite_stepped_off_he_climbs_down_again()
    {
        ClimbFrom(foot);
        stage.Put(new Vector2(98, 33));
        // At 33 the ladder already carries him to the upper floor. The pull must reach him in this
        // short phase, so the test makes sure that it has begun.
        Assert.True(Hero.deed is OnLadder { IsCarried: true });
        var thumb = new Vector2(400, 400);
        stage.World.Touches.Down(1, thumb);
        Play(0.05f);
        stage.World.Touches.Move(1, thumb - new Vector2(0, 90));
        Play(2);
        Assert.Equal((true, true), (Hero.IsInLadder, Hero.Node.Place.Y < 35));

        void Play(float seconds)
        {
            // Frames of 0.005 seconds, 200 to the second, are shorter than the usual step, so
            // several pass between two steps of the physics.
            for (float passed = 0; passed < seconds; passed += 0.005f)
                stage.World.Frame(0.005f);
        }
    }

    /// <summary>The hero hangs there for a moment before he sets off, and the button still shows the way up.</summary>
    [Theory]
    [InlineData(98, 10, 0.7f)]
    [InlineData(98, 10, 1.1f)]
    [InlineData(126, 100, 0.7f)]
    public void Whoever_presses_the_button_again_before_he_climbs_gets_up_all_the_same(float x, float floor, float pause)
    {
        SingleActionController button = stage.Mission.singleActionController!;
        stage.Put(new Vector2(x, floor));
        button.performAction();
        stage.Wait(pause);
        // The second press proves something only if the button still offers the ladder at this
        // moment.
        Assert.Equal(ClickableType.kActionLadder, button.CurrentClickableObject?.clickType);
        button.performAction();
        stage.Wait(3.5f);
        Assert.Equal((floor + 30, false), (MathF.Round(Hero.Node.Place.Y), Hero.IsInLadder));
    }

    [Fact]
    public void Whoever_presses_the_button_twice_at_its_top_gets_down_all_the_same()
    {
        SingleActionController button = stage.Mission.singleActionController!;
        stage.Put(new Vector2(98, 40));
        button.performAction();
        stage.Wait(0.4f);
        Assert.Equal(ClickableType.kActionLadder, button.CurrentClickableObject?.clickType);
        button.performAction();
        stage.Wait(3.5f);
        Assert.Equal((10, false), (MathF.Round(Hero.Node.Place.Y), Hero.IsInLadder));
    }

    /// <summary>A player needs a third of a second to see the icon and to react.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_runs_past_its_foot_can_still_take_it_until_it_is_out_of_reach(bool isTapped)
    {
        SingleActionController button = stage.Mission.singleActionController!;
        stage.Put(new Vector2(98, 10));
        stage.Put(new Vector2(90, 10));
        // From 90 the ladder is out of reach and nothing is offered, so the icon seen after the
        // run comes from passing the foot.
        Assert.Equal((false, null), (foot.playerOnCol, button.CurrentClickableObject));
        stage.PushStick(JoyStickDirection.Right, 0.5f);
        Assert.InRange(Hero.Node.Place.X, 100, 104);
        Assert.Equal(foot.openIcon, button.CurrentClickableObject);
        if (isTapped)
            button.performAction();
        else
            stage.PushStick(JoyStickDirection.Up, 0.2f);
        stage.Wait(0.7f);
        // He has run on to between 100 and 104, and taking the ladder brings him back to its own
        // x, 98.
        Assert.Equal((true, 98), (Hero.IsInLadder, MathF.Round(Hero.Node.Place.X)));
    }

    /// <summary>From there the ladder is still within reach.</summary>
    [Fact]
    public void Whoever_has_run_past_it_to_a_safe_is_offered_the_safe()
    {
        using var registry = new FieldStage("Level6", 6);
        registry.Put(new Vector2(206, 40));
        // 6 further on the ladder could still be taken, but its icon must give way to that of the
        // safe.
        registry.Put(new Vector2(212, 40));
        Assert.Equal(ClickableType.kActionCollectSafe, registry.Mission.singleActionController!.CurrentClickableObject?.clickType);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_runs_past_its_top_can_still_climb_down(bool isTapped)
    {
        SingleActionController button = stage.Mission.singleActionController!;
        stage.Put(new Vector2(98, 40));
        stage.Put(new Vector2(106, 40));
        Assert.Null(button.CurrentClickableObject);
        stage.PushStick(JoyStickDirection.Left, 0.5f);
        // The mirror of the run below: from 106 to the left, past 98, with the way down still on
        // offer.
        Assert.InRange(Hero.Node.Place.X, 92, 95);
        Assert.Equal(top.openIcon, button.CurrentClickableObject);
        if (isTapped)
            button.performAction();
        else
            stage.PushStick(JoyStickDirection.Down, 0.2f);
        stage.Wait(1.2f);
        Assert.Equal((true, 98), (Hero.IsInLadder, MathF.Round(Hero.Node.Place.X)));
        Assert.InRange(Hero.Node.Place.Y, 20, 34);
    }

    [Fact]
    public void Something_more_important_keeps_it_away()
    {
        Clickable icon = new Node("icon").Add<Clickable>();
        icon.clickType = ClickableType.kActionDoor;
        stage.Put(new Vector2(98, 10));
        Assert.Equal((false, icon), (foot.playerOnCol, stage.Mission.singleActionController!.CurrentClickableObject));

        // He goes out of reach and comes back, because the ladder decides whether to offer itself
        // when he arrives. Against the door icon it stays away, against the shoot icon it wins.
        stage.Put(new Vector2(80, 10));
        icon.clickType = ClickableType.kActionEnemyShoot;
        stage.Put(new Vector2(98, 10));
        Assert.Equal((true, foot.openIcon), (foot.playerOnCol, stage.Mission.singleActionController.CurrentClickableObject));
    }

    [Fact]
    public void Switched_off_and_on_it_answers_a_tap_once()
    {
        stage.Put(new Vector2(98, 10));
        // Switched while he stands at the foot, so that switching on again must not make one tap
        // raise the click twice.
        foot.Node.Active = false;
        foot.Node.Active = true;
        int taps = 0;
        foot.openIcon!.OnClick += _ => taps++;
        foot.openIcon.PerformClickAction();
        stage.Wait(0.7f);
        Assert.True(Hero.IsInLadder);
        Assert.Equal(1, taps);
    }
}
