/*
 * Checks what the mission camera frames: rooms, fights, tours to distant places, close-ups, the
 * augmented view through the glasses, and the arrows for guards outside the picture. The
 * constructor plays the first level at 1920 by 1080, switches the hero's own room off and removes
 * the guards, so a test decides alone what is framed, usually with Room and
 * AddEnemyToCombatantList. Most tests then let time pass and measure the camera's depth or its
 * View, the rectangle seen in the hero's plane. Positions are often given as parts of that
 * rectangle, with 0 at the left or lower edge and 1 opposite.
 */
namespace Velbrand.Tests;

/// <summary>What the player sees of a mission.</summary>
public sealed class CameraTests : IDisposable
{
    private static readonly Vector2 start = new(60, 10);

    private readonly MissionStage stage = new();
    private readonly CameraController view;

    public CameraTests()
    {
        // Set before the level starts. The expected depths and the places of the arrows further
        // down belong to this size.
        stage.World.Screen.Size = new(1920, 1080);
        stage.Play("Level1", 1);
        view = stage.Mission.cameraController!;
        // The tests choose what is framed.
        stage.Hero.Find("room")!.Active = false;
        // So would a fight; the guards are created one by one.
        stage.Wait(0.5f);
        stage.Mission.enemyController.DeleteEnemies();
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(100, 30, -80)]
    [InlineData(40, 100, -80)]
    [InlineData(70, 30, -66.5f)]
    [InlineData(40, 30, -53)]
    public void The_larger_a_room_the_more_is_seen(float width, float height, float depth)
    {
        view.setRoomExtents(Room(width, height));
        stage.Wait(4);
        // Depth is negative, and further from zero is further away. In low rooms 30 units more
        // width move the camera 13.5 back: -53 at 40, -66.5 at 70, -80 at 100. A room 100 high
        // needs the same -80 although it is only 40 wide.
        Assert.Equal(depth, view.GetCameraPosition().Z, 0.5f);
    }

    /// <summary>The hero is 6.5 units tall.</summary>
    [Theory]
    [InlineData(100, 0, 0, 0.14f)]
    [InlineData(100, 45, 0, 0.14f)]
    [InlineData(100, 0, -30, 0.1f)]
    public void People_are_large_enough_to_read_and_stand_above_the_weapon_bar(float width, float x, float y, float share)
    {
        view.setRoomExtents(Room(width, 80));
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        var foe = new Node("foe") { Place = stage.Hero.Place + new Vector2(x, y) };
        view.AddEnemyToCombatantList(foe);
        stage.Wait(6);
        Box seen = view.Node.Get<Camera>()!.View;
        // Divides the hero's height by that of the picture. A share of 0.14 allows a picture of at
        // most 6.5 / 0.14 = 46 units, and 0.2 demands at least 32.5. For a foe 30 below him the
        // limit is relaxed to 65 units.
        Assert.InRange(6.5f / seen.Size.Y, share, 0.2f);
        foreach (Vector2 place in (Vector2[])[stage.Hero.Place, foe.Place])
        {
            // Turns a place into parts of the picture. The margin below is wide, 0.18, because the
            // weapon bar covers the lower edge.
            Vector2 part = (place - seen.Min) / seen.Size;
            Assert.True(part is { X: > 0.05f and < 0.95f, Y: > 0.18f and < 0.82f }, $"{part}");
        }
    }

    [Theory]
    [InlineData(-110)]
    [InlineData(110)]
    public void A_hero_who_fights_somebody_far_away_does_not_stand_behind_the_action_button(float distance)
    {
        Box seen = LookAtFight(distance, roomHeight: 80);
        // Limits the hero only, not his foe, who may be too far away for both to fit. The right
        // margin is the larger one because the action button is there.
        Assert.InRange((stage.Hero.Place.X - seen.Min.X) / seen.Size.X, 0.05f, 0.88f);
    }

    [Theory]
    [InlineData(-75)]
    [InlineData(75)]
    public void A_guard_who_fights_him_from_afar_is_in_a_narrow_picture_too(float distance)
    {
        Box seen = LookAtFight(distance, roomHeight: 30);
        // LookAtFight puts the foe at this distance from the hero, so the sum is the foe's place.
        // The low room makes the picture narrow, and he still has to be inside it.
        Assert.InRange((stage.Hero.Place.X + distance - seen.Min.X) / seen.Size.X, 0.03f, 0.97f);
    }

    /// <summary>In chapter 1 nothing but a shot at him goes on.</summary>
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(960, 1080)]
    [InlineData(1080, 1920)]
    public void The_guard_whom_the_player_has_to_shoot_is_in_the_picture_of_any_window(int width, int height)
    {
        stage.World.Screen.Size = new(width, height);
        // Starting the level again brings back the guards that the constructor deleted, and lets
        // the camera begin with the new window size.
        stage.Play("Level1", 1);
        stage.Wait(0.5f);
        EnemyPatrol target = stage.Mission.enemyController.enemiesList.Single(Lessons.IsTarget);
        stage.Walk(new(263, 100));
        stage.Wait(4);
        Assert.True(target.isVisible);
    }

    [Fact]
    public void A_window_turned_while_the_hero_wears_the_glasses_still_shows_him()
    {
        stage.World.Screen.Size = new(1080, 1920);
        stage.Wait(1);
        view.EnableARMode();
        stage.Wait(1);
        stage.World.Screen.Size = new(1920, 1080);
        // Only a moment passes after the turn, so the framing has to follow the new shape at once
        // while the glasses stay on.
        stage.Wait(0.1f);
        Box seen = view.Node.Get<Camera>()!.View;
        Assert.InRange((stage.Hero.Place.Y - seen.Min.Y) / seen.Size.Y, 0.1f, 0.6f);
    }

    [Fact]
    public void Seen_from_close_by_a_man_on_the_lowest_floor_has_feet()
    {
        view.setRoomExtents(Room(100, 30));
        // Must come after Room, which moves the hero to its own middle.
        stage.Hero.Place = start;
        stage.Wait(4);
        Vector3 before = view.GetCameraPosition();
        Controls.TakeMoves(this);
        view.SetMaxZoomDistance(new(start + new Vector2(0, 3), -20), null, 0.1f, true);
        stage.Wait(1);
        // The close-up is aimed 3 above his feet from a depth of 20. They have to be at least 15
        // percent above the lower edge, and the same range is held in each frame of the way back.
        Assert.InRange(Feet(), 0.15f, 0.5f);

        // People stay in the picture on the way back too.
        view.SetMaxZoomDistance(before, null, 0.1f, false);
        for (int i = 0; i < 50; i++)
        {
            stage.World.Frame(0.02f);
            Assert.InRange(Feet(), 0.15f, 0.5f);
        }

        float Feet()
        {
            Box seen = view.Node.Get<Camera>()!.View;
            return (start.Y - seen.Min.Y) / seen.Size.Y;
        }
    }

    [Fact]
    public void A_closer_look_than_any_room_gets_lasts_until_it_is_taken_back()
    {
        // Allows a nearer view than the -53 that a room of 40 by 30 gets otherwise. The room is
        // set afterwards and must not undo it; only the reset does.
        view.SetMinZoomDistance(-45);
        view.setRoomExtents(Room(40, 30));
        stage.Wait(4);
        Assert.Equal(-45, view.GetCameraPosition().Z, 0.5f);
        view.ResetMinZoomDistance();
        stage.Wait(4);
        Assert.Equal(-53, view.GetCameraPosition().Z, 0.5f);
    }

    /// <summary>The helicopter hovers 48 above the hero, and 46 behind him.</summary>
    [Fact]
    public void An_enemy_who_hunts_him_from_above_is_seen_and_he_is_large_enough_to_read()
    {
        view.setRoomExtents(Room(170, 90));
        view.WatchSky(true);
        stage.Wait(6);
        Box seen = view.Node.Get<Camera>()!.View;
        Assert.InRange(6.5f / seen.Size.Y, 0.115f, 0.2f);
        Assert.InRange(Height(stage.Hero.Place), 0.13f, 0.25f);
        // PlaceAt allows for the helicopter being 46 further back, so that the result can be
        // measured against the same picture as the hero. He must be low in it and the helicopter
        // high, but neither at the very edge.
        Assert.InRange(Height(view.PlaceAt(stage.Hero.Place + new Vector2(0, 48), 46)), 0.7f, 0.87f);

        float Height(Vector2 place) => (place.Y - seen.Min.Y) / seen.Size.Y;
    }

    /// <summary>The air of the great pipe carries the hero 150 up. The words are in the upper fifth of the picture.</summary>
    [Fact]
    public void He_is_not_carried_under_the_seconds_until_everything_blows_up()
    {
        view.setRoomExtents(Room(170, 90));
        stage.Mission.mainDriver!.isSelfDestructionMode = true;
        stage.Wait(2);
        // Forty steps of 1.2 units carry him 48 up in 0.8 seconds, about 60 units a second. His
        // head, 6.5 above his feet, may never pass 0.8 of the height, where the words begin.
        for (int i = 0; i < 40; i++)
        {
            stage.Hero.Place += new Vector2(0, 1.2f);
            stage.Wait(0.02f);
            Box seen = view.Node.Get<Camera>()!.View;
            Assert.InRange((stage.Hero.Place.Y + 6.5f - seen.Min.Y) / seen.Size.Y, 0.2f, 0.8f);
        }
    }

    [Theory]
    [InlineData(70, 0)]
    [InlineData(70, -12)]
    [InlineData(70, -60)]
    [InlineData(70, 40)]
    [InlineData(40, 60)]
    [InlineData(-70, 40)]
    [InlineData(-30, 60)]
    public void No_arrow_lies_under_the_controls(float way, float height)
    {
        view.setRoomExtents(Room(170, 90));
        stage.Wait(3);
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, stage.Hero.Place + new Vector2(way, height));
        view.ShowInvisibleEnemiesIndicator([guard]);
        Node holder = guard.indicatorArrow!.Parent!;
        Assert.True(holder.Active);
        // The arrow's place is measured from the middle of the screen, which is 960 by 540 away
        // from its edges. What remains is the distance from the nearest edge in each direction: an
        // arrow at (900, -500) is 60 and 40 inwards.
        Vector2 place = new(holder.LocalPosition.X, holder.LocalPosition.Y), inwards = new Vector2(960, 540) - Vector2.Abs(place);
        // The action button and the weapon, the buttons above, and the hero's health, each from its corner of the screen
        Vector2 covered = place switch { { X: > 0, Y: < 0 } => new(196, 380), { X: > 0 } => new(402, 142), { Y: > 0 } => new(600, 157), _ => default };
        // An arrow is covered only when it is too near in both directions. At the lower right that
        // means less than 196 + 30 from the side and less than 380 + 30 from below; being clear in
        // one of them is enough.
        Assert.False(inwards.X < covered.X + 30 && inwards.Y < covered.Y + 30, $"{place}");
    }

    [Fact]
    public void Guards_who_are_off_the_screen_at_the_same_place_share_an_arrow_beside_the_panel_of_the_objectives()
    {
        view.setRoomExtents(Room(170, 90));
        stage.Mission.mainDriver!.objectives.MoveObjectiveSlide(true);
        stage.Wait(3);
        // The first two guards are one unit apart and off the screen in nearly the same direction.
        // The third is far away to the lower right and needs an arrow of his own.
        EnemyPatrol[] guards = [.. new[] { 70f, 71, 400 }.Select(way => LoneGuard.Put(stage.Mission, stage.Hero.Place + new Vector2(way, way < 100 ? 40 : -400)))];
        view.ShowInvisibleEnemiesIndicator([.. guards]);
        Node[] arrows = [.. guards.Select(static guard => guard.indicatorArrow!.Parent!)];
        // A scale of zero hides the second arrow, because the first already points there.
        Assert.Equal([1, 0, 1], arrows.Select(static arrow => arrow.Scale.X));
        // The panel of the objectives has been slid open before, and the corner beyond 340 and 198
        // from the middle has to stay free for it.
        Assert.False(arrows[0].LocalPosition is { X: > 340, Y: > 198 });
    }

    /// <summary>A camera has called the guard, and a retry sends him away.</summary>
    [Fact]
    public void No_arrow_points_at_a_guard_who_is_gone()
    {
        view.setRoomExtents(Room(170, 90));
        stage.Wait(3);
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, stage.Hero.Place + new Vector2(70, 0));
        // Marks him as one of the guards that the call below sends away when a checkpoint is
        // loaded.
        guard.skipRevive = true;
        view.ShowInvisibleEnemiesIndicator([guard]);
        // Kept before the guard goes, because the arrow hangs below the controls and not below
        // him, and could outlive him there.
        Node controls = guard.indicatorArrow!.Parent!.Parent!;
        Assert.Contains(controls.Children, static part => part.Name == "edge");
        stage.Mission.enemyController.DestroySpawnEnemiesAfterCheckPointReload();
        stage.Wait(0.1f);
        Assert.DoesNotContain(controls.Children, static part => part.Name == "edge");
    }

    [Fact]
    public void The_view_stays_in_the_level_and_the_hero_in_the_view()
    {
        Box level = view.extents!.Bounds;
        Camera lens = view.Node.Get<Camera>()!;
        float top = level.Max.Y - 10;
        // Visits the corners, the upper ones 10 below the top, and the centre. After only 0.04
        // seconds the picture must lie inside the level, within 0.01, and contain the hero from
        // left to right.
        foreach (Vector2 place in (Vector2[])[level.Min, new(level.Max.X, top), new(level.Min.X, top), level.Centre])
        {
            // The hero is thrown across the level: the picture must not lose him even for a moment.
            stage.Hero.Place = place;
            stage.Wait(0.04f);
            Assert.True(lens.View.Min.X >= level.Min.X - 0.01f && lens.View.Max.X <= level.Max.X + 0.01f, $"{lens.View} at {place}");
            Assert.True(lens.View.Min.Y >= level.Min.Y - 0.01f && lens.View.Max.Y <= level.Max.Y + 0.01f, $"{lens.View} at {place}");
            Assert.True(place.X >= lens.View.Min.X - 0.01f && place.X <= lens.View.Max.X + 0.01f, $"{lens.View} at {place}");
        }
    }

    /// <summary>The hero can pause a leap from the wall of a yard up there.</summary>
    [Fact]
    public void Whoever_leaps_out_of_the_level_stays_in_the_picture()
    {
        stage.Hero.Place = view.extents!.Bounds.Max + new Vector2(-50, 12);
        // Without gravity he stays 12 above the upper edge for as long as the camera needs.
        stage.Hero.Get<Body>()!.GravityScale = 0;
        stage.Wait(0.5f);
        // The lower limit makes sure that he is really still above the level; the upper one is the
        // edge of the picture, which his head must not pass.
        Assert.InRange(stage.Hero.Place.Y + 6, view.extents.Bounds.Max.Y + 10, view.Node.Get<Camera>()!.View.Max.Y);
    }

    [Theory]
    [InlineData(20, -58.1f)]
    [InlineData(50, -79)]
    [InlineData(90, -100)]
    public void A_fight_is_seen_from_far_enough_for_all_who_are_in_it(float distance, float furthest)
    {
        view.setRoomExtents(Room(40, 30));
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        var foe = new Node("foe") { Place = stage.Hero.Place + new Vector2(distance, 0) };
        view.AddEnemyToCombatantList(foe);
        stage.Wait(6);
        Camera lens = view.Node.Get<Camera>()!;
        // The depth has to lie between the furthest one allowed for this distance and the -53 that
        // the room gets without a fight.
        Assert.InRange(view.GetCameraPosition().Z, furthest, -53);
        Assert.True(lens.View.Max.X > foe.Place.X && lens.View.Min.X < stage.Hero.Place.X, $"{lens.View}");

        // The foe disappears without being taken off the list. The camera must stop framing him,
        // and comes back to -58, still 5 further than in peace because combat mode stays on.
        foe.Destroy();
        stage.Wait(6);
        Assert.Equal(-58, view.GetCameraPosition().Z, 0.5f);
    }

    [Theory]
    [InlineData(true, 0.5f, 0.8f)]
    [InlineData(false, 1, 1.6f)]
    public void A_place_is_shown_for_a_while_and_the_camera_waits_there(bool isFast, float way, float stay)
    {
        List<string> told = [];
        var place = new Vector3(200, 60, 0);
        view.GoToPosition(place, () => told.Add("there"), () => told.Add("seen"), isFast, false);
        // Looks 0.1 seconds before and after each moment. A fast showing arrives at 0.5 and ends
        // 0.8 later at 1.3, so the checks fall at 0.4, 0.6, 1.2 and 1.4 seconds.
        stage.Wait(way - 0.1f);
        Assert.Empty(told);
        stage.Wait(0.2f);
        Assert.Equal(["there"], told);
        stage.Wait(stay - 0.2f);
        Assert.Equal(["there"], told);
        stage.Wait(0.2f);
        Assert.Equal(["there", "seen"], told);
        stage.Wait(3);
        // Neither callback brings the camera back here, so it stays at the place and keeps roaming
        // until it is reset.
        Assert.Equal((true, 200f), (view.IsRoaming(), view.GetCameraPosition().X));

        view.resetCameraToDefaultPosition(new(start, -60), null, true);
        stage.Wait(0.7f);
        Assert.False(view.IsRoaming());
    }

    [Fact]
    public void A_tour_shows_one_thing_after_the_other_and_comes_back()
    {
        Vector3 home = view.GetCameraPosition();
        List<float> seen = [];
        stage.Manager.PerformCameraMovementAndUnlockObjects([new("a") { Place = new(120, 20) }, new("b") { Place = new(200, 60) }]);
        // One round takes 1.3 seconds, and the picture is read 0.9 into it: at 0.9 the first
        // place, at 2.2 the second, at 3.5 the way home is done.
        for (int i = 0; i < 3; i++)
        {
            stage.Wait(0.9f);
            seen.Add(view.GetCameraPosition().X);
            stage.Wait(0.4f);
        }

        Assert.Equal((120, 200), (seen[0], seen[1]));
        Assert.Equal(home.X, seen[2], 1f);
        Assert.False(view.IsRoaming());
        stage.Wait(1);
        Assert.True(DialogueController.instance!.isHUDActive);
    }

    [Fact]
    public void The_player_gets_the_hero_back_when_he_sees_him()
    {
        stage.Manager.PerformCameraMovementAndUnlockObjects([new("far") { Place = new(200, 60) }]);
        stage.Wait(1.4f);
        Assert.True(DialogueController.instance!.isHUDActive);
        // The display returns before the controls do. While the camera is still on its way the
        // hero cannot be moved; 0.7 seconds later both have changed.
        Assert.Equal((true, false), (view.IsRoaming(), stage.Mission.inputController.MovementEnabled));
        stage.Wait(0.7f);
        Assert.Equal((false, true), (view.IsRoaming(), stage.Mission.inputController.MovementEnabled));
    }

    /// <summary>Somebody speaks while the camera shows a gate.</summary>
    [Fact]
    public void Whoever_taps_the_talk_away_gets_the_controls_back_only_when_he_has_seen_the_place()
    {
        DialogueController talk = DialogueController.instance!;
        talk.DisplayDialogue(8, disableHUD: true);
        // ResetCameraRoaming is handed over as the step after the showing, so the camera goes home
        // by itself.
        view.GoToPosition(new(200, 60, 0), null, view.ResetCameraRoaming);
        // Two seconds of tapping end the talk, but not the showing. The end of the talk alone must
        // not bring the display back; the camera has to be done as well.
        for (int i = 0; i < 10; i++)
        {
            stage.Wait(0.2f);
            talk.SkipTyping();
            Assert.False(talk.isHUDActive);
        }
        Assert.False(talk.displaying);
        stage.Wait(1);
        Assert.True(talk.isHUDActive);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(1.5f)]
    [InlineData(2.8f)]
    public void Whoever_skips_a_film_that_came_while_he_saw_a_place_gets_the_controls_back(float moment)
    {
        view.GoToPosition(new(200, 60, 0), null, view.ResetCameraRoaming);
        stage.Wait(moment);
        DialogueController.instance!.DisableHUD();
        // Switching the camera's node off stops what it was doing, as a film does. The showing is
        // cut short at three different moments, and its end must still give the controls back once
        // the node is active again.
        view.Node.Active = false;
        stage.Wait(0.1f);
        view.Node.Active = true;
        DialogueController.instance.EnableHUD();
        stage.Wait(3);
        Assert.Equal((true, true), (DialogueController.instance.isHUDActive, stage.Mission.inputController.MovementEnabled));
    }

    [Fact]
    public void Let_go_far_from_the_hero_the_camera_glides_to_him_and_he_can_be_steered_once_he_is_seen()
    {
        stage.ReleaseHero();
        view.GoToPosition(new(140, 60, 0), null, view.ResetCameraRoaming);
        stage.Wait(2.5f);
        Box before = view.Node.Get<Camera>()!.View;
        for (int i = 0; i < 60; i++)
        {
            stage.World.Frame(0.02f);
            Box seen = view.Node.Get<Camera>()!.View;
            // From one frame to the next the middle of the picture may move by no more than a
            // quarter of its height, which rules out a jump.
            Assert.InRange(Vector2.Distance(seen.Centre, before.Centre) / seen.Size.Y, 0, 0.25f);
            Vector2 way = Vector2.Abs(stage.Hero.Place - seen.Centre), half = seen.Size / 2;
            // Either the hero is inside the picture or he cannot be moved. In a picture 80 wide he
            // is outside when he is more than 40 to the side of its middle, and then the controls
            // have to be off.
            Assert.True((way.X <= half.X && way.Y <= half.Y) || !stage.Mission.inputController.MovementEnabled);
            before = seen;
        }
        Assert.True(stage.Mission.inputController.MovementEnabled);
    }

    /// <summary>A computer has opened two doors, and a guard shoots the hero while he looks at them.</summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(2)]
    public void A_revived_hero_is_seen_and_can_be_steered_whatever_was_being_shown(float seconds)
    {
        // The checkpoint has to exist before the mission fails, since the new hero is created from
        // it.
        stage.Mission.SaveCheckpoint(start);
        new CameraTour().Begin([new("a") { Place = new(200, 60) }, new("b") { Place = new(240, 60) }], static _ => { });
        stage.Wait(seconds);
        stage.Mission.LevelFailed();
        stage.Mission.CreateNewPlayerFromCheckPoint();
        for (int i = 0; i < 8; i++)
        {
            stage.Wait(0.5f);
            Assert.True(stage.Mission.inputController.MovementEnabled);
            // Watched for four seconds, because a step left over from the tour would draw the
            // camera away to 200 or 240 later on.
            Assert.Equal(start.X, view.GetCameraPosition().X, 30f);
        }
    }

    /// <summary>The second computer only lets a ladder down.</summary>
    [Fact]
    public void The_camera_comes_home_from_a_round_that_one_with_nothing_to_show_replaces()
    {
        float home = view.GetCameraPosition().X;
        var tour = new CameraTour();
        tour.Begin([new("a") { Place = new(200, 60) }], static _ => { });
        stage.Wait(1.2f);
        Assert.NotInRange(view.GetCameraPosition().X, home - 10, home + 10);
        // A tour without places has nothing to visit, but it takes over the duty of the one it
        // replaces and has to bring the camera home.
        tour.Begin([], static _ => { });
        stage.Wait(4);
        Assert.False(view.IsRoaming());
        Assert.Equal(home, view.GetCameraPosition().X, 1f);
    }

    [Fact]
    public void A_hero_at_the_edge_of_a_close_up_does_not_jump_when_it_ends()
    {
        Vector3 home = view.GetCameraPosition();
        // Aims 15 to the right of the hero and from close by, which leaves him near the left edge.
        // The next assertion makes sure that he is there before the way back is judged.
        view.GoToPosition(new(stage.Hero.Place + new Vector2(15, 5), -30), null, null, fasterAnimation: true, zoom: true);
        stage.Wait(2);
        float before = Side();
        Assert.InRange(before, 0, 0.2f);
        view.SnapCinematicZoomEffect(null, home, 0.5f, checkForMovementEnable: false);
        for (int i = 0; i < 30; i++)
        {
            stage.World.Frame(1 / 60f);
            // In one frame of a sixtieth of a second his place may shift by 5 percent of the
            // picture's width at most.
            Assert.InRange(Side() - before, -0.05f, 0.05f);
            before = Side();
        }

        // How far from the left edge, as a part of the picture.
        float Side()
        {
            Box seen = view.Node.Get<Camera>()!.View;
            return (stage.Hero.Place.X - seen.Min.X) / seen.Size.X;
        }
    }

    [Fact]
    public void Time_stands_still_from_putting_the_glasses_on_until_they_are_off()
    {
        List<string> told = [];
        view.OnEnterARMode += () => told.Add("on");
        view.OnExitARMode += () => told.Add("off");
        view.EnableARMode();
        // State, pause and controls change at once, whereas the event comes only when the
        // transition is over, between 0.4 and 0.6 seconds later.
        Assert.Equal((CameraController.CameraState.ARMode, true), (view.GetState(), stage.Mission.timeManager.IsPaused));
        Assert.False(stage.Mission.inputController.MovementEnabled);
        stage.Wait(0.4f);
        Assert.Empty(told);
        stage.Wait(0.2f);
        Assert.Equal(["on"], told);

        view.DisableARMode();
        Assert.True(stage.Mission.inputController.MovementEnabled);
        Assert.Equal(["on", "off"], told);
        // Taking the glasses off is the other way round: the controls and the event come back at
        // once, but the state and the pause last until the transition has ended.
        Assert.Equal((CameraController.CameraState.ARMode, true), (view.GetState(), stage.Mission.timeManager.IsPaused));
        stage.Wait(0.6f);
        Assert.Equal((CameraController.CameraState.Gameplay, false), (view.GetState(), stage.Mission.timeManager.IsPaused));
    }

    [Fact]
    public void When_the_glasses_are_on_all_is_seen_that_will_be_seen_through_them()
    {
        float seen = 0;
        // Keeps the height of the picture at the moment of the event. It must already be at least
        // 95 percent of the final one, so hardly anything comes into view afterwards.
        view.OnEnterARMode += () => seen = view.Node.Get<Camera>()!.View.Size.Y;
        view.EnableARMode();
        stage.Wait(4);
        Assert.InRange(seen / view.Node.Get<Camera>()!.View.Size.Y, 0.95f, 1.01f);
    }

    /// <summary>From the well to the canteen: on the straight line is solid ground.</summary>
    [Theory]
    [InlineData(262, 92, 330, 52)]
    [InlineData(330, 52, 262, 92)]
    public void Between_two_places_one_sees_rooms(float x, float y, float homeX, float homeY)
    {
        stage.Play("Level7_2", 7);
        stage.Wait(1);
        CameraController camera = stage.Mission.cameraController!;
        // The camera is placed by hand in the next step, away from the hero, so it must not be
        // following a room then.
        camera.StopRoomFollow();
        camera.Node.Place = new(x, y);
        Vector2? back = null;
        camera.resetCameraToDefaultPosition(new(homeX, homeY, camera.Node.Position.Z), () => back = camera.Node.Place);
        while (back is null)
        {
            // Checked at each step of the way, since a camera that took the straight line would
            // have its middle in solid ground between the rooms. The loop ends when the callback
            // has noted where the camera arrived.
            Assert.NotNull(stage.World.RoomAt(camera.Node.Place));
            stage.Wait(0.02f);
        }
        Assert.InRange(Vector2.Distance(new(homeX, homeY), back.Value), 0, 1);
    }

    /// <summary>The hero stands on the lowest floor.</summary>
    [Fact]
    public void Through_the_glasses_and_on_the_way_back_one_sees_rooms_and_the_hero()
    {
        view.EnableARMode();
        stage.Wait(1);
        float lowest = view.Node.Get<Camera>()!.View.Min.Y;
        view.DisableARMode();
        for (int i = 0; i < 50; i++)
        {
            stage.Wait(0.02f);
            Box seen = view.Node.Get<Camera>()!.View;
            // Collects the lowest edge seen, with the glasses on and on the way back. At the end
            // it may lie no more than 0.1 below the level, although the hero must stay above the
            // lower edge throughout.
            lowest = MathF.Min(lowest, seen.Min.Y);
            Assert.True(seen.Min.Y < stage.Hero.Place.Y, $"{i}: he is below the picture");
        }
        Assert.True(lowest >= view.extents!.Bounds.Min.Y - 0.1f, $"{lowest}");
    }

    [Fact]
    public void A_hero_revived_while_he_puts_the_glasses_on_does_not_wear_them()
    {
        bool isOn = false;
        view.OnEnterARMode += () => isOn = true;
        view.EnableARMode();
        stage.Wait(0.2f);
        // Comes while the glasses are still being put on. The event that was due at about half a
        // second must then never follow.
        view.DisableARModeNoTransition();
        stage.Wait(1);
        Assert.Equal((false, CameraController.CameraState.Gameplay), (isOn, view.GetState()));
    }

    [Theory]
    [InlineData(0.2f)]
    [InlineData(1)]
    public void With_the_controls_the_glasses_go_too(float seconds)
    {
        MainDriver driver = stage.Mission.mainDriver!;
        driver.arButton.Node.Active = true;
        stage.ReleaseHero();
        stage.Wait(0.3f);
        driver.OnARClicked();
        stage.Wait(seconds);
        Assert.Equal(CameraController.CameraState.ARMode, view.GetState());
        // The display goes while the glasses are being put on in one case, and when they are on in
        // the other. Both have to end in normal play with time running.
        DialogueController.instance!.DisableHUD();
        stage.Wait(0.6f);
        Assert.Equal((CameraController.CameraState.Gameplay, false), (view.GetState(), stage.Mission.timeManager.IsPaused));

        DialogueController.instance.EnableOnlyHudPanel();
        stage.Wait(0.1f);
        // The button must be usable again, or the glasses could not be put on a second time.
        Assert.True(driver.arButton.Interactable);
    }

    /// <summary>They are on half a second after the first tap: the next one would take them off.</summary>
    [Fact]
    public void Whoever_taps_on_until_the_glasses_are_on_keeps_them_on()
    {
        Button glasses = stage.Mission.mainDriver!.arButton;
        glasses.Node.Active = true;
        stage.ReleaseHero();
        stage.Wait(0.3f);
        // The taps fall at about 0, 0.2, 0.4 and 0.6 seconds. The last one comes just after the
        // glasses are on and must be ignored; the tap after the longer pause counts again.
        for (int taps = 0; taps < 4; taps++)
        {
            stage.Tap(glasses.Node.Area!);
            stage.Wait(0.2f);
        }
        stage.Wait(0.6f);
        Assert.True(view.WearsGlasses);
        stage.Tap(glasses.Node.Area!);
        Assert.False(view.WearsGlasses);
    }

    [Fact]
    public void A_shake_ends_where_it_began_and_the_next_one_waits_for_it()
    {
        var camera = new Node("camera") { Position = new(1, 2, -50) };
        CameraShake shake = camera.Add<CameraShake>();
        shake.CamShakeEffect(0.2f, 0.4f, 100, true);
        stage.Wait(0.06f);
        Assert.InRange(Vector3.Distance(new(1, 2, -50), camera.Position), 0.001f, 0.4f);
        // Asked for while the first shake is running. At 0.46 seconds the camera still trembles,
        // and at 1.06 both are over and it is back at exactly the old position, which a shake
        // starting from a displaced camera would miss.
        shake.CamShakeEffect(0.4f, 0.2f, 100, false);
        stage.Wait(0.4f);
        Assert.NotEqual(new(1, 2, -50), camera.Position);
        stage.Wait(0.6f);
        Assert.Equal(new(1, 2, -50), camera.Position);
    }

    [Fact]
    public void A_zone_shows_its_places_once_and_lets_the_camera_go()
    {
        var zone = new Node("zone") { Place = new(60, 500) };
        (zone.Add<BoxCollider>().Trigger, zone.Get<BoxCollider>()!.Size) = (true, new(4, 4));
        CameraPanTrigger pan = zone.Add<CameraPanTrigger>();
        (pan.toPosition, pan.extraPanPosition, pan.fastAnimation) = (new(200, 60, 0), new(150, 60, 0), true);
        stage.Walk(zone.Place);
        stage.Wait(0.6f);
        Assert.Equal((true, 200f), (view.IsRoaming(), view.GetCameraPosition().X));
        // It takes 0.8 s to see a place.
        foreach (float seconds in (float[])[1.2f, 0.5f])
        {
            // The second place is checked twice: once when the camera has just arrived from the
            // first, and again half a second later, while it should still be waiting there.
            stage.Wait(seconds);
            Assert.Equal((true, 150f), (view.IsRoaming(), view.GetCameraPosition().X));
        }
        stage.Wait(3);
        Assert.False(view.IsRoaming());

        // Leaving the zone and entering it again must not start the showing a second time.
        stage.Walk(start);
        stage.Walk(zone.Place);
        Assert.False(view.IsRoaming());
    }

    /// <summary>What a screen of 4:3 shows.</summary>
    private Box LookAtFight(float distance, float roomHeight)
    {
        stage.World.Screen.Size = new(1024, 768);
        stage.Hero.Place = new(300, 10);
        view.setRoomExtents(Room(300, roomHeight));
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        view.AddEnemyToCombatantList(new Node("foe") { Place = stage.Hero.Place + new Vector2(distance, 0) });
        // Long enough for the camera to settle on the fight before the picture is measured.
        stage.Wait(6);
        return view.Node.Get<Camera>()!.View;
    }

    /// <summary>
    /// Makes a trigger of this size around (200, 100) and also moves the hero to its middle. A test
    /// that wants him elsewhere has to place him after the call.
    /// </summary>
    private BoxCollider Room(float width, float height)
    {
        BoxCollider room = new Node("room") { Place = new(200, 100) }.Add<BoxCollider>();
        (room.Trigger, room.Size) = (true, new(width, height));
        stage.Hero.Place = room.Node.Place;
        return room;
    }
}
