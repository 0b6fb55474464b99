/*
 * Plays whole levels on a simulated stage and checks how doors and laser beams behave there. The
 * constructor starts the first level for each test, and the tests about stairs and beams then play
 * another one over it. A test finds a door by its node name, sends it a trigger with a node that
 * stands for whoever uses it, lets simulated time pass and reads the state of door, room and
 * reader. Time moves only through the stage, so a wait has to outlast the swing before the end
 * state is read.
 */
namespace Velbrand.Tests;

/// <summary>Doors of the first level: who opens them, what keeps them shut, what is behind.</summary>
public sealed class DoorTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each case, so no door state passes from one test to the
    /// next.
    /// </summary>
    private readonly MissionStage stage = new();

    public DoorTests()
    {
        stage.World.Screen.Size = new Vector2(1920, 1080);
        stage.Play("Level1", 1);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The first number is where the guard stands on the x axis, measured from the door. From 4 to
    /// the left (-4) the first panel ends at -90 degrees, from 4 to the right at 90.
    /// </summary>
    [Theory]
    [InlineData(-4, -90)]
    [InlineData(4, 90)]
    public void It_swings_away_from_the_hero_and_shows_the_room_behind(float from, float angle)
    {
        TwoPanelDoor door = Find("d_coal");
        Node light = door.eventSources[0].lockIndicationColorObject = new Node("light of its lock");
        door.TriggerDoor(Guard(door, from));
        // A second guard pushes from the other side while the door already swings. The angle
        // checked below is still that of the first one, so this trigger must neither turn the door
        // round nor shut it.
        door.TriggerDoor(Guard(door, -from));
        Assert.False(door.isOpen);
        // The way is free as soon as the swing begins, while isOpen changes only later, within the
        // 0.4 seconds.
        Assert.False(door.doorCollider!.IsRunning);

        stage.Wait(0.4f);

        Assert.True(door.isOpen);
        Assert.False(light.Active);
        Assert.Equal(angle, door.doorPanels[0].LocalRotation.Y);
        Assert.True(door.darkRoomInstance!.isRevealed);
        Assert.False(door.isPlayerOpenedDoor);

        // The same trigger on an open door shuts it, which brings back both the collider and the
        // light of the lock.
        door.TriggerDoor(Guard(door, from));
        stage.Wait(0.4f);
        Assert.False(door.isOpen);
        Assert.True(door.doorCollider.IsRunning && light.Active);
    }

    [Fact]
    public void Whoever_comes_up_the_stairs_behind_a_door_sees_who_is_in_the_room_before_it()
    {
        stage.Play("Level2", 2);
        TwoPanelDoor door = Find("d_cloak");
        // The office is looked up by a point 10 to the left of the door and 5 above its place. The
        // hero then arrives 3 to the right of the door, and the test itself never triggers it.
        DarkRoomBehaviour office = stage.World.RoomAt(door.Node.Place + new Vector2(-10, 5))!.Node.Get<DarkRoomBehaviour>()!;
        Assert.False(office.isRevealed);
        stage.Walk(door.Node.Place + new Vector2(3, 0));
        Assert.True(office.isRevealed);
    }

    [Fact]
    public void Beams_go_and_come_and_turn_round_on_their_way()
    {
        stage.Play("Level6", 6);
        LaserDoor beams = stage.World.FindAll<LaserDoor>()[0];
        foreach (bool isOpen in new[] { true, false })
        {
            // One call serves both ways: the first round opens the beams, the second closes them.
            beams.TriggerDoor(beams.Node);
            stage.Wait(beams.duration + 0.1f);
            Assert.Equal(isOpen, beams.isOpen);
        }

        beams.TriggerDoor(beams.Node);
        stage.Wait(beams.duration / 2);
        // Close comes halfway through the opening. The loop then looks 50 times in steps of 0.02,
        // one second in all, because an opening that still ran to its end would set isOpen for a
        // moment that a single look could miss.
        beams.Close();
        for (int i = 0; i < 50; i++)
        {
            stage.Wait(0.02f);
            Assert.False(beams.isOpen);
        }
        Assert.Equal(beams.closedState[0], beams.doorPanels[0].Position);
    }

    [Fact]
    public void Beams_that_a_retry_puts_back_are_not_heard()
    {
        stage.Play("Level6", 6);
        LaserDoor beams = stage.World.FindAll<LaserDoor>()[0];
        // Must be set before the beams are used, so that their change counts as made after the
        // checkpoint and the retry undoes it.
        stage.Mission.HasActiveCheckPoint = true;
        beams.TriggerDoor(beams.Node);
        stage.Wait(beams.duration + 0.1f);
        // Finds and stops the sound of the opening, so that the second call can only find one that
        // the retry has started.
        Assert.True(TryQuiet());
        stage.Mission.ReviveObjectsAfterCheckpoint();
        Assert.Equal((false, false), (beams.isOpen, TryQuiet()));

        // Whether it is heard, which ends then.
        bool TryQuiet()
        {
            SoundSource? source = stage.World.FindAll<SoundSource>().Find(static source => source is { IsPlaying: true, Clip.Name: "sfx_disable_laser" });
            source?.Stop();
            return source is not null;
        }
    }

    [Fact]
    public void It_knows_the_rooms_on_its_sides()
    {
        TwoPanelDoor door = Find("d_coal");
        Assert.Equal("corridor", door.leftRoom!.Name);
        Assert.Equal("coal", door.rightRoom!.Name);
    }

    [Fact]
    public void A_door_used_after_the_checkpoint_is_shut_again_when_the_hero_lives_again()
    {
        TwoPanelDoor door = Find("d_coal");
        // With a checkpoint active, using the door enters its node in levelObjectsFromCheckPoint,
        // and the retry below puts it back shut, unlocked and with its room dark.
        stage.Mission.HasActiveCheckPoint = true;
        door.TriggerDoor(Guard(door, 4));
        stage.Wait(0.4f);
        door.CloseDoorAndLockIt();
        stage.Wait(0.4f);
        Assert.True(door.isDoorLocked);
        Assert.Contains(door.Node, stage.Mission.levelObjectsFromCheckPoint);

        stage.Mission.ReviveObjectsAfterCheckpoint();
        stage.Wait(0.4f);

        Assert.False(door.isOpen);
        Assert.False(door.isDoorLocked);
        Assert.False(door.darkRoomInstance!.isRevealed);
        Assert.True(door.darkRoomInstance.IsDarkRoomEnabled());
    }

    [Fact]
    public void A_key_card_unlocks_the_door_and_the_next_tap_opens_it()
    {
        TwoPanelDoor door = Find("d_long");
        EventSource point = door.eventSources[0];
        stage.Walk(point.Node.Place + new Vector2(-3, 0));
        door.TriggerDoor(point.Node);
        stage.Wait(0.4f);
        Assert.Equal((true, false), (door.isDoorLocked, door.isOpen));
        Node reader = ReaderOf(door);
        Assert.Equal((true, false), (reader.Find("locked")!.Active, reader.Find("open")!.Active));

        // He leaves and comes back because the card is noticed on the way in to the reader, not at
        // the tap. The next test sees keyRecieved set after the walk alone.
        stage.Walk(point.Node.Place + new Vector2(-12, 0));
        stage.Mission.playerController!.keysCount = 1;
        stage.Walk(point.Node.Place + new Vector2(-3, 0));
        door.TriggerDoor(point.Node);
        stage.Wait(0.4f);
        // The first tap with a card only spends it and unlocks, so the count falls from 1 to 0 and
        // the door stays shut until the next tap.
        Assert.Equal((false, false, 0), (door.isDoorLocked, door.isOpen, stage.Mission.playerController.keysCount));
        Assert.Equal((false, true), (reader.Find("locked")!.Active, reader.Find("open")!.Active));

        door.TriggerDoor(point.Node);
        stage.Wait(0.4f);
        Assert.True(door.isOpen);
    }

    /// <summary>
    /// In the first case the card is noticed and then taken away, so the hero taps with none. In
    /// the second he still holds it, but a guard triggers the door, which must not spend it: 1 is
    /// left.
    /// </summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void A_key_card_once_shown_opens_the_door_neither_when_it_is_gone_nor_for_a_guard(bool isSpent, int left)
    {
        TwoPanelDoor door = Find("d_long");
        EventSource point = door.eventSources[0];
        PlayerControl hero = stage.Mission.playerController!;
        hero.keysCount = 1;
        stage.Walk(point.Node.Place + new Vector2(-3, 0));
        Assert.True(door.keyRecieved);
        stage.Walk(point.Node.Place + new Vector2(-12, 0));
        if (isSpent)
        {
            hero.AddKeys(-1);
            stage.Walk(point.Node.Place + new Vector2(-3, 0));
        }
        door.TriggerDoor(isSpent ? point.Node : Guard(door, 4));
        stage.Wait(0.4f);
        Assert.Equal((true, left), (door.isDoorLocked, hero.keysCount));
    }

    [Theory]
    [InlineData("d_long", "reader_card", false)]
    [InlineData("d_arm", "reader_card", true)]
    [InlineData("d_out", "reader_eye", false)]
    public void Its_reader_hangs_outside_the_room_that_it_keeps_shut(string name, string kind, bool isRight)
    {
        TwoPanelDoor door = Find(name);
        Node reader = ReaderOf(door);
        Assert.Equal((kind, isRight), (reader.Name, reader.Place.X > door.Node.Place.X));
    }

    /// <summary>
    /// He starts 2.5 to the left of the door. A push to the right (1) has to take him more than 2
    /// beyond it, a push to the left (-1) leaves it shut.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(-1, false)]
    public void The_hero_opens_it_by_walking_into_it(int way, bool opens)
    {
        TwoPanelDoor door = Find("d_coal");
        DialogueController.instance!.DismissDialogue(false);
        stage.Walk(door.Node.Place + new Vector2(-2.5f, 0));
        stage.ReleaseHero();
        var thumb = new Vector2(400, 400);
        stage.World.Touches.Down(1, thumb);
        stage.Wait(0.04f);
        stage.World.Touches.Move(1, thumb + new Vector2(90 * way, 0));
        stage.Wait(0.04f);
        stage.World.Touches.Move(1, thumb + new Vector2(95 * way, 0));
        stage.Wait(1);
        Assert.Equal(opens, door.isOpen);
        Assert.Equal(opens, stage.Hero.Place.X > door.Node.Place.X + 2);
    }

    /// <summary>
    /// Single throws unless exactly one reader hangs beside the door under the same parent.
    /// </summary>
    private static Node ReaderOf(TwoPanelDoor door) => door.Node.Parent!.Children.Single(static child => child.Name.StartsWith("reader_"));

    private TwoPanelDoor Find(string name) => stage.World.FindAll<TwoPanelDoor>().First(door => door.Node.Name == name);

    /// <summary>
    /// A bare node without any enemy component: its layer marks it as an enemy, and its place tells
    /// the side it comes from.
    /// </summary>
    private static Node Guard(TwoPanelDoor door, float way) => new("guard") { Layer = Layers.Enemy, Place = door.Node.Place + new Vector2(way, 0) };
}
