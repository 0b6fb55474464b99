/*
 * Checks what rooms do to the game around them: neighbours, reflections, ambience, darkness, and
 * the boss fights bound to certain places. Most tests play a real level, move the hero with Walk
 * and let stage time pass before reading the result. Others build bare rooms at Y -500, where
 * positions and sizes are chosen by the test. Room and MakeRoom serve these two approaches, by
 * finding a level's room and by making a new one.
 */
namespace Velbrand.Tests;

public sealed class RoomTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_room_knows_the_rooms_around_it()
    {
        stage.Play("Level1", 1);
        stage.Wait(1.2f);
        RoomBounds coal = Room("coal");
        Assert.Equal(["corridor"], coal.leftRooms.Select(static room => room.Node.Name));
        Assert.Contains("coal", Room("corridor").rightRooms.Select(static room => room.Node.Name));
        // A room counts as above even if its floor dips up to 1 unit below the top of this one.
        Assert.All(coal.topRooms, room => Assert.True(room.Bounds.Min.Y >= coal.thisRoom!.Bounds.Max.Y - 1));
        // Assert.All passes on an empty list, so this keeps the check above from proving nothing.
        Assert.NotEmpty(coal.topRooms);
    }

    [Fact]
    public void The_hall_of_mirrors_shows_the_figures_in_it()
    {
        stage.Play("Level10", 10);
        int Seen() => stage.World.FindAll<Reflection>().Count(static one => one.Of is not null);
        Assert.Equal(0, Seen());
        stage.Walk(new Vector2(130, 70));
        stage.Wait(0.1f);
        Assert.Equal(1, Seen());
    }

    [Fact]
    public void Whoever_leaves_a_mission_from_within_a_room_hears_the_next_place_as_loud_as_ever()
    {
        stage.Play("Level10", 10);
        stage.Walk(new Vector2(130, 70));
        // The source is kept in a local so that the same one is read before and after the scene
        // changes.
        SoundSource air = AudioSources.Instance.ambienceAudio[0];
        Assert.InRange(air.Volume, 0, 0.25f);
        Assert.True(stage.World.Scenes.Load(SceneNames.SceneSwitcher));
        stage.Wait(0.1f);
        Assert.Equal(1, air.Volume);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1280, 1024)]
    [InlineData(800, 1600)]
    public void Both_the_hero_and_the_boss_who_challenges_him_are_in_the_picture(int width, int height)
    {
        // The size is set before the level starts, so the camera works with this screen shape from
        // the beginning.
        stage.World.Screen.Size = new(width, height);
        stage.Play("Level5", 5);
        stage.Walk(new(128, 190));
        stage.Wait(1);
        stage.Mission.enemyController.SpawnVantrel();
        stage.Wait(4);
        Box seen = stage.Mission.mainDriver!.mainCamera!.View;
        EnemyPatrol boss = stage.World.FindAll<EnemyPatrol>().Single(static guard => guard.IsBoss);
        // Turns each X into a fraction of the view's width, 0 at the left edge and 1 at the right.
        // With a view from 100 to 140, an X of 110 gives 0.25. The limits keep both figures 5%
        // away from the edges.
        Assert.All((float[])[stage.Hero.Place.X, boss.Node.Place.X], x => Assert.InRange((x - seen.Min.X) / seen.Size.X, 0.05f, 0.95f));
    }

    /// <summary>The boss gets away: a report after a defeat asked for one guard more than the player can ever beat.</summary>
    [Fact]
    public void The_report_does_not_count_a_boss_who_lives()
    {
        stage.Play("Level5", 5);
        stage.Walk(new(128, 190));
        stage.Wait(1);
        int guards = stage.Mission.GuardsInAll;
        stage.Mission.enemyController.SpawnVantrel();
        stage.Wait(4);
        // Proves that the boss has joined the list; otherwise an unchanged count would say
        // nothing.
        Assert.Contains(stage.Mission.enemyController.enemiesList, static guard => guard.IsBoss);
        Assert.Equal(guards, stage.Mission.GuardsInAll);
    }

    /// <summary>He comes through the pane at the hall's end. Its frame is all that a player sees of it in the last scene.</summary>
    [Fact]
    public void After_the_last_boss_the_hero_walks_through_the_window_that_the_boss_has_smashed()
    {
        stage.Play("Level10", 10);
        stage.ReleaseHero();
        stage.Walk(new(190, 70));
        EnemyController guards = stage.Mission.enemyController;
        guards.GetGlassComponentInCurrentRoom(true);
        stage.PushStick(JoyStickDirection.Right, 1);
        // From 190, a second of pushing right ends before 200 because the pane's collider stands
        // in the way. With the collider's node inactive, the same push gets past 204.
        Assert.InRange(stage.Hero.Place.X, 195, 199);
        guards.inivisbleGlassCollier!.Node.Active = false;
        stage.PushStick(JoyStickDirection.Right, 1);
        Assert.InRange(stage.Hero.Place.X, 204, 225);
    }

    /// <summary>Whoever shoots the boss down from a ledge is out of his sight for a while.</summary>
    [Fact]
    public void The_player_keeps_weapons_and_pause_when_the_boss_loses_sight_of_the_hero()
    {
        stage.Play("Level5", 5);
        stage.Walk(new(128, 190));
        stage.Wait(1);
        stage.Mission.enemyController.SpawnVantrel();
        PlayerControl hero = stage.Mission.playerController!;
        Node pause = stage.Mission.mainDriver!.exitButton!.Node;
        stage.Wait(4);
        // Waits up to 30 more seconds until pause and weapons are both available. The assertion
        // after the loop tells a timeout from a button lost later.
        for (int i = 0; i < 300 && !(pause.IsShown && hero.CanDrag); i++)
            stage.Wait(0.1f);
        Assert.True(pause.IsShown);
        // Both flags are cleared by hand to stand for the lost sight, without moving either
        // figure.
        stage.World.FindAll<EnemyPatrol>().Single(static guard => guard.IsBoss).playerDetected = false;
        hero.IsPlayerInCombatMode = false;
        stage.Wait(0.2f);
        Assert.True(pause.IsShown);
    }

    /// <summary>There the hero stands in two rooms at once: he does not enter the checkpoint's room again, which would bring the buttons back.</summary>
    [Fact]
    public void Whoever_dies_in_the_doorway_of_the_boss_has_weapons_and_pause_after_the_retry()
    {
        stage.Play("Level5", 5);
        stage.Mission.SaveCheckpoint(new(52, 190));
        stage.Walk(new(128, 190));
        stage.Mission.enemyController.SpawnVantrel();
        stage.Wait(4);
        // The hero dies at 70.5, well away from the checkpoint at 52, so the position after the
        // retry shows that he was really put back.
        stage.Walk(new(70.5f, 190));
        stage.Mission.playerController!.CheckAndDie(new(5000) { IgnoresArmour = true });
        stage.Wait(4);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(1);
        Assert.Equal(52, stage.Hero.Place.X, 1f);
        Assert.True(stage.Mission.mainDriver!.exitButton.Node.IsShown);
    }

    [Fact]
    public void A_room_too_small_to_have_neighbours_does_no_harm()
    {
        stage.Play("Level1", 1);
        var closet = new Node("closet") { Layer = Layers.Room, Place = new Vector2(0, -500) };
        // Only 2 units wide, and the wait below is as long as the one after which the neighbour
        // lists of a real level are read.
        closet.Add<BoxCollider>().Size = new Vector2(2, 10);
        RoomBounds room = closet.Add<RoomBounds>();
        stage.Wait(1.2f);
        Assert.Empty(room.leftRooms);
    }

    [Fact]
    public void A_hero_who_turns_round_between_two_rooms_is_in_the_first_again()
    {
        stage.Play("Level1", 1);
        // With a width of 10, left spans -10 to 0 and right 0 to 10, so they share the edge at 0.
        Node left = MakeRoom("left", -5), right = MakeRoom("right", 5);
        var walker = new Node("walker") { Layer = Layers.HeroTouch, Place = new Vector2(-5, -500) };
        walker.Add<Body>().Kind = BodyKind.Kinematic;
        walker.Add<BoxCollider>().Trigger = true;
        RoomCollider sense = walker.Add<RoomCollider>();
        stage.Wait(0.1f);
        Assert.Equal(left, sense.CurrentRoom);

        // On the shared edge the walker touches both rooms, and the one entered last wins. Going
        // back, he has never left the first room, so the sense cannot rely on a new entry to name
        // it again.
        walker.Place = new Vector2(0, -500);
        stage.Wait(0.1f);
        Assert.Equal(right, sense.CurrentRoom);

        walker.Place = new Vector2(-5, -500);
        stage.Wait(0.1f);
        Assert.Equal(left, sense.CurrentRoom);
    }

    [Fact]
    public void The_house_dies_with_the_word_and_lives_again_with_the_hero()
    {
        stage.Play("Level10", 10);
        IReadOnlyList<Node> looks = stage.World.FindFirst<LevelRooms>()!.Node.Children;
        // Reads the Active flags afresh at each call, in child order: the first look is the living
        // house, the second the dead one.
        bool[] Shown() => [.. looks.Select(static look => look.Active)];
        Assert.Equal([true, false], Shown());

        SecurityRoom console = stage.World.FindAll<SecurityRoom>(hidden: true).Single(static computer => computer.Node.Name == "console");
        console.isHacked = true;
        // The looks are compared after a short stretch of stage time, not straight after the flag
        // changes.
        stage.Wait(0.04f);
        Assert.Equal([false, true], Shown());

        ((IRemembered)console).Undo();
        stage.Wait(0.04f);
        Assert.Equal([true, false], Shown());
    }

    [Fact]
    public void A_revealed_room_is_dark_again_after_a_revive_and_recorded_once()
    {
        stage.Play("Level1", 1);
        DarkRoomBehaviour room = Room("shaft").Node.Get<DarkRoomBehaviour>()!;
        List<InteractableObject> record = stage.Player.levelSession.interactables;
        int before = record.Count;
        room.RevealRoom();
        // The reveal takes time: the room still reports dark right after the call and stops doing
        // so within 1.1 seconds.
        Assert.True(room.IsDarkRoomEnabled());
        stage.Wait(1.1f);
        Assert.False(room.IsDarkRoomEnabled());

        room.EnableDarkRoom();
        Assert.Equal(1, room.darkCubeRend!.Colour.A);
        room.RevealRoom();
        // Two reveals with a darkening between them add a single entry to the session's record.
        Assert.Equal(before + 1, record.Count);

        room.RevealRoomOnResume();
        stage.Wait(1.1f);
        // After a resume the cover is fully transparent although IsDarkRoomEnabled stays true, so
        // here the alpha tells what the player sees, not the flag.
        Assert.Equal((true, 0), (room.IsDarkRoomEnabled(), room.darkCubeRend.Colour.A));
    }

    private RoomBounds Room(string name) => stage.World.FindAll<RoomBounds>().First(room => room.Node.Name == name);

    /// <summary>
    /// The box is a trigger, so a walker can overlap the room and be sensed without being pushed
    /// out.
    /// </summary>
    private static Node MakeRoom(string name, float x)
    {
        var room = new Node(name) { Layer = Layers.Room, Place = new Vector2(x, -500) };
        BoxCollider box = room.Add<BoxCollider>();
        (box.Size, box.Trigger) = (new Vector2(10, 10), true);
        return room;
    }
}
