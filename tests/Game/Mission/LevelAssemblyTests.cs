/*
 * Checks levels from two sides: layouts loaded by name from the content, and small JSON tables
 * written inside the tests. The named ones go through Build, mostly run one frame of the shared
 * world, and are then probed with lines and boxes against the ground layer, at places worked out
 * from the rooms of the level's table. The JSON ones go through LevelTable.Parse and, in several
 * tests, LevelDocument.Write and Template.Parse, until a node, a list of faults or an exception
 * can be compared. World and content are set up in the constructor and released in Dispose.
 */
using Velbrand.Engine.Tests;

namespace Velbrand.Tests;

/// <summary>The tables of the levels as objects.</summary>
public sealed class LevelAssemblyTests : IDisposable
{
    /// <summary>
    /// A layout left out of this list escapes all the theories below that take their names from it.
    /// Level 7 has two entries, as it consists of two layouts.
    /// </summary>
    private static readonly string[] levels =
        ["Level1", "Level2", "Level3", "Level4", "Level5", "Level6", "Level7_1", "Level7_2", "Level8", "Level9", "Level10"];

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case meets the ground or
    /// the nodes that another one has built.
    /// </summary>
    private readonly World world = new();

    /// <summary>
    /// The content has to be in the world before a test starts, because Build and the level tables
    /// are loaded from the resources of this world.
    /// </summary>
    public LevelAssemblyTests() => BuiltContent.AddTo(world);

    public void Dispose() => world.Dispose();

    public static TheoryData<string> Layouts => [.. levels];

    /// <summary>
    /// The raids come on top of the levels, so a theory fed from here runs 14 cases: 11 levels and
    /// 3 raids.
    /// </summary>
    public static TheoryData<string> LayoutsAndRaids => [.. levels, "Raid1", "Raid2", "Raid3"];

    /// <summary>
    /// The Tower is tried here only; the other theories do not take its name.
    /// </summary>
    [Theory]
    [MemberData(nameof(LayoutsAndRaids))]
    [InlineData("Tower")]
    public void Every_layout_stands_without_a_fault(string name)
    {
        // The collector has to exist before the layout is built, so that faults from building
        // count as well as those from the first frame.
        using var faults = new FoundFaults();
        Build(name);
        world.Frame(0.02f);
        Assert.Empty(faults.All);
    }

    /// <summary>
    /// This overload of Run takes the built node, so it judges what came out of the table. It
    /// returns one text for each fault, and an empty list means that the layout passes.
    /// </summary>
    [Theory]
    [MemberData(nameof(LayoutsAndRaids))]
    public void Every_layout_passes_the_check(string name) => Assert.Empty(LevelCheck.Run(Build(name)));

    /// <summary>Whoever leaps along the wall would stand on such an end, in mid-air, and the guards below would lose him.</summary>
    [Theory]
    [MemberData(nameof(LayoutsAndRaids))]
    public void No_floor_sticks_out_through_a_wall_into_the_next_room(string name)
    {
        const float tooFar = 2;
        LevelTable level = world.Resources.Load<LevelTable>(name)!;
        // An end counts when it lies exactly 2 beyond a wall that spans the floor's height: with a
        // wall at 60 a right end at 62 gives (62 - 60) * 1 = 2, and with a wall at 20 a left end
        // at 18 gives (18 - 20) * -1 = 2. It is excused if another floor of the same height covers
        // the end. It is a fault only if some room starts below the floor and reaches above it, or
        // is open, and has the end strictly between its sides.
        Assert.Empty(
            from floor in level.Floors
            from end in new[] { (X: floor.X0, Way: -1), (X: floor.X1, Way: 1) }
            where level.Walls.Any(wall => (end.X - wall.X) * end.Way == tooFar && wall.Y0 <= floor.Y && wall.Y1 > floor.Y)
                && !level.Floors.Any(next => next != floor && next.Y == floor.Y && next.X0 <= end.X && next.X1 >= end.X)
                && level.Rooms.Any(room => room.Floor < floor.Y && (room.Top > floor.Y || room.Open) && room.X0 < end.X && room.X1 > end.X)
            select $"{end.X}, {floor.Y}");
    }

    /// <summary>Floors reach under the outer walls and a little farther, so that nothing falls past them.</summary>
    [Theory]
    [InlineData(62, 60.55f)]
    [InlineData(70, 70)]
    public void A_floor_is_seen_up_to_the_outer_wall_and_a_balcony_to_its_end(float end, float seen)
    {
        // The room goes from 20 to 60 and the floor starts at 18, thus 2 under the left wall. With
        // an end of 62 it does the same on the right; with 70 it goes on outside as a balcony.
        var level = LevelTable.Parse("house", $$"""
            {"name": "house", "rooms": [{"id": "hall", "x0": 20, "x1": 60, "floor": 10}], "floors": [{"x0": 18, "x1": {{end}}, "y": 40}]}
            """);
        var layout = new RoomLayout(world.Resources, level, new LevelLook());
        layout.LaySlabs();
        List<SceneryPiece> pieces = layout.Take();
        // On the left the picture stops 0.55 beyond the wall, at 20 - 0.55 = 19.45. On the right
        // 62 is cut to 60 + 0.55 = 60.55, whereas 70 stays as it is. Minimum and maximum are taken
        // over all pieces, so it does not matter into how many the slab is divided.
        Assert.Equal((19.45f, seen), (pieces.Min(static piece => piece.Place.X0), pieces.Max(static piece => piece.Place.X1)));
    }

    [Fact]
    public void The_check_finds_beams_that_shut_the_hero_in_and_things_that_a_resumed_mission_mixes_up()
    {
        // The trap at 55 has only the terminal at 50, on its left; the fair one at 56 has 50 and
        // 60, one on each side, and must not be reported. The medikits show how places are
        // compared: 12.1 and 12.9 both count as 12, while 13 is a place of its own.
        var level = LevelTable.Parse("faulty", """
            {"name": "faulty", "rooms": [{"id": "hall", "x0": 0, "x1": 90, "floor": 10}],
             "terminals": [{"id": "outside", "x": 50, "y": 10}, {"id": "inside", "x": 60, "y": 10}],
             "laserDoors": [{"id": "trap", "x": 55, "y": 10, "by": ["outside"]}, {"id": "fair", "x": 56, "y": 10, "by": ["outside", "inside"]}],
             "medikits": [{"id": "here", "x": 12.1, "y": 10}, {"id": "there", "x": 12.9, "y": 10}, {"id": "far", "x": 13, "y": 10}],
             "crates": [{"id": "left", "x": 40, "y": 10}, {"id": "right", "x": 70, "y": 10}]}
            """);
        Node layout = Template.Parse("faulty", LevelDocument.Write(world.Resources, level)).Build();
        // The list is compared in full and in order. The crates stand at 40 and 70 in the table,
        // yet are expected to share 45, 9, so the place compared is not simply the one in the row.
        Assert.Equal(
            ["the beams at 55, 10 need a terminal on each side", "left and right share the place 45, 9", "here and there share the place 12, 10"],
            LevelCheck.Run(layout));
    }

    /// <summary>Without a word, each of them would be missing from the mission, or somewhere else, or look like something else.</summary>
    [Theory]
    [InlineData("""{"computer": [{"id": "pc", "x": 20, "y": 10}]}""", "there is no kind of row \"computer\"")]
    [InlineData("""{"rooms": [{"id": "hall", "x0": 0, "x1": 90, "floor": 10}, {"id": "attic", "floor": 40}]}""", "rooms, attic: it needs x0 and x1")]
    [InlineData("""{"start": {"x": 100, "y": 10}}""", "start: it is in no room")]
    [InlineData("""{"medikits": [{"id": "med", "X": 120, "y": 10}]}""", "medikits, med: it is in no room")]
    [InlineData("""{"ladders": [{"id": "lad", "x": 20, "foot": 90, "stops": [120]}]}""", "ladders, lad: it is in no room")]
    [InlineData("""{"doors": [{"id": "one", "x": 20, "y": 10, "darkroom": "hall"}]}""", "doors, one: there is no field \"darkroom\"")]
    [InlineData("""{"doors": [{"id": "one", "x": 20, "y": 10, "look": "steal"}]}""", "doors, one: nobody knows the look \"steal\"; content/things.json has them all")]
    [InlineData("""{"doors": [{"id": "one", "x": 20, "y": 10, "lock": {"kind": "trigger"}}]}""", "doors, one: its lock needs \"by\", the computer that opens it")]
    [InlineData("""{"doors": [{"id": "one", "x": 20, "y": 10, "lock": {"kind": "trigger", "by": "pcc"}}]}""", "doors, one: it waits for \"pcc\", which is not there")]
    [InlineData("""{"doors": [{"id": "one", "x": 20, "y": 10, "lock": {"kind": "key", "count": 3}}],"""
        + """ "guards": [{"id": 1, "x": 20, "y": 10, "template": "Enemy", "drops": {"key": 1}}], "safes": [{"id": "safe", "x": 40, "y": 10, "set": {"id": 1, "GetKeys": true}}]}""",
        "doors, one: its lock takes 3, but guards and safes have only 2")]
    [InlineData("""{"lifts": [{"id": "lift", "stops": [{"x": 20, "y": 10, "by": "pcc"}]}]}""", "lifts, lift: it waits for \"pcc\", which is not there")]
    [InlineData("""{"hides": [{"id": "box", "x": 20, "y": 10, "after": "box"}]}""", "hides, box: \"after\" and \"until\" have no effect here")]
    [InlineData("""{"guards": [{"id": 1, "x": 20, "y": 10, "template": "Enmy"}]}""", "guards, 1: there is no template \"Enmy\"")]
    [InlineData("""{"guards": [{"id": 1, "x": 20, "y": 10, "template": "Enemy", "levl": 2}]}""", "guards, 1: there is no field \"levl\"")]
    [InlineData("""{"guards": [{"id": 1, "x": 20, "y": 10, "template": "Enemy", "drops": {"kee": 1, "o88": 2}}]}""",
        "guards, 1: nobody drops \"kee\", only key, retina, drive and the codes of weapons")]
    [InlineData("""{"guards": [{"id": 1, "x": 20, "y": 10, "template": "Enemy"}], "story": [{"id": 1, "x": 30, "y": 10, "template": "Lirra"}]}""",
        "guards, 1: 2 people have that number")]
    [InlineData("""{"chapter": 4, "guards": [{"id": 1, "x": 20, "y": 10, "template": "Enemy", "says": 5}]}""",
        "guards, 1: its chapter has no dialogue 5; content/data/Dialogues.json has them all, from 0")]
    [InlineData("""{"chapter": 4, "zones": [{"id": "talk", "kind": "DialogueTrigger", "x0": 20, "x1": 22, "y0": 10, "y1": 16, "set": {"dialogueIndex": 5}}, """
        + """{"id": "other", "kind": "DialogueTrigger", "x0": 24, "x1": 26, "y0": 10, "y1": 16, "set": {"dialogueIndex": "1"}}]}""",
        "zones, talk: its chapter has no dialogue 5; content/data/Dialogues.json has them all, from 0")]
    public void What_is_misspelt_is_reported(string rows, string fault)
    {
        // The first brace of the rows is cut off, so that they continue this object, and their
        // last brace closes it. A case that brings its own start or rooms repeats a name, and the
        // later value has to win: a start at 100 is outside the hall, which ends at 90, while the
        // one given here at 5 is inside.
        var level = LevelTable.Parse("misspelt", $$"""
            {"start": {"x": 5, "y": 10}, "extents": {"x0": 0, "x1": 90}, "rooms": [{"id": "hall", "x0": 0, "x1": 90, "floor": 10}], {{rows[1..]}}
            """);
        // The result is not needed. The call makes sure that these rows can still be written
        // without an exception, unlike those of the next test.
        LevelDocument.Write(world.Resources, level);
        // Exactly one fault is expected, so a new rule that also objects to one of these rows
        // breaks its case. The key lock shows the counting: one key from the guard and one from
        // the safe make 2, fewer than the 3 it takes. In the last case the index "1", given as
        // text, must pass, and only the 5 is reported.
        Assert.Equal([fault], LevelCheck.Run(level, world.Resources.Load<ThingLooks>("things")!));
    }

    /// <summary>
    /// These values stop the writing altogether instead of ending up in a list of faults.
    /// </summary>
    [Theory]
    [InlineData("""{"name": "wrong", "doors": [{"id": "one", "lock": {"kind": "keys"}}]}""", "wrong, doors[0].lock.kind: ")]
    [InlineData("""{"name": "wrong", "ladders": [{"id": "lad", "x": 20, "foot": 10}]}""", "wrong, ladders, lad: it needs a list \"stops\"")]
    [InlineData("""{"name": "wrong", "guards": [{"id": "Bob", "x": 20, "y": 10}]}""", "wrong, guards, Bob: its id must be a number")]
    public void A_value_that_nobody_can_use_is_reported_with_level_list_and_row(string json, string fault)
    {
        var level = LevelTable.Parse("wrong", json);
        // Only the call of Write is guarded, so Parse has to accept all three tables. The message
        // is compared by its start, because in the first case more text follows the place of the
        // value.
        Assert.StartsWith(fault, Assert.Throws<InvalidDataException>(() => LevelDocument.Write(world.Resources, level)).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void A_level_without_a_look_says_which_document_is_missing()
    {
        using var faults = new FoundFaults();
        // The document that Write returns is dropped; what matters is the fault reported on the
        // way, which is why the collector is opened first.
        LevelDocument.Write(world.Resources, LevelTable.Parse("new", """{"name": "new", "rooms": [{"id": "hall", "x0": 0, "x1": 90, "floor": 10}]}"""));
        Assert.Contains("new: its rooms are not drawn: content/rooms has no document of its name", faults.All);
    }

    [Fact]
    public void A_copy_that_keeps_the_name_of_its_original_is_reported()
    {
        // The test needs a content folder of its own, with a levels folder in it, since the fault
        // names the document by its path below the content.
        string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "levels"));
        File.WriteAllText(Path.Combine(folder, "levels", "copy.json"), """{"name": "Level3"}""");
        using var faults = new FoundFaults();
        new GameContent(new ContentFolder(folder)).AdditionTo(world).Load<LevelTable>("copy");
        // The folder goes before the comparison, so that a wrong list of faults does not leave it
        // on the disk.
        Directory.Delete(folder, recursive: true);
        Assert.Equal(["levels/copy.json: its name is \"Level3\", not that of the file"], faults.All);
    }

    [Fact]
    public void Rows_that_name_a_computer_or_safe_appear_and_disappear_with_it()
    {
        // The zone is tied to the computer twice, by effectedObjects and by its own "after", and
        // must still appear only once in the result.
        var level = LevelTable.Parse("linked", """
            {"name": "linked", "rooms": [{"id": "hall", "x0": 0, "x1": 90, "floor": 10}],
             "computers": [{"id": "pc", "x": 20, "y": 10, "set": {"isComputer": true, "effectedObjects": ["zone"]}}],
             "safes": [{"id": "safe", "x": 30, "y": 10, "look": "safe"}],
             "zones": [{"id": "zone", "kind": "EnemySpawner", "x0": 40, "x1": 44, "y0": 10, "y1": 20, "after": "pc"}],
             "checkpoints": [{"id": "point", "x": 50, "y": 11, "after": "pc"}],
             "medikits": [{"id": "kit", "x": 60, "y": 10, "after": "safe"}],
             "blowers": [{"id": "wind", "x0": 70, "x1": 80, "y0": 10, "y1": 30, "after": "pc"}],
             "fires": [{"id": "blaze", "x0": 70, "x1": 80, "y0": 10, "y1": 15, "after": "pc"}],
             "gas": [{"id": "fog", "x0": 10, "x1": 80, "y0": 10, "y1": 20, "until": "pc"}]}
            """);
        Node layout = Template.Parse("linked", LevelDocument.Write(world.Resources, level)).Build();
        SecurityRoom computer = layout.GetBelow<SecurityRoom>()!;
        // What comes "after" the computer is collected in effectedObjects, list by list and not in
        // the order of places; what stays "until" it goes to objectsToLock. The medikit is missing
        // here because it waits for the safe.
        Assert.Equal(["zone", "point", "wind", "blaze"], computer.effectedObjects.Select(static thing => thing.Name));
        Assert.Equal(["fog"], computer.objectsToLock.Select(static thing => thing.Name));
        Node kit = Assert.Single(layout.GetBelow<CollectibleSafe>()!.objectsToEnable);
        // The medikit has to be inactive before the safe is opened, or the last assertion would
        // prove nothing.
        Assert.False(kit.Active);
        layout.GetBelow<CollectibleSafe>()!.OpenPreviousLaunchChest();
        Assert.True(kit.Active);
    }

    /// <summary>
    /// Outdoors there are only hedges: after a jump over the last one the hero meets a wall, or another room. Above a room only the sky of another
    /// one may follow, also of a lower one: on the roof of a building he would run to its end, and fall.
    /// </summary>
    [Theory]
    [MemberData(nameof(LayoutsAndRaids))]
    public void Nobody_jumps_out_of_a_level(string name)
    {
        // The rules say which layers meet each other, and they are read from the content before
        // the layout is built.
        LayerRules.AddTo(world.Physics.Pairs, ContentSource.Read("layers.json"));
        Build(name);
        world.Frame(0.02f);
        LevelRoom[] rooms = world.Resources.Load<LevelTable>(name)!.Rooms;
        foreach (LevelRoom room in rooms.Where(static room => room.Open))
        {
            // The heights go on to almost 30 above the top of the room, because a leap may carry
            // the hero higher than the room itself.
            for (float y = room.Floor + 8; y < room.Top + 30; y += 6)
            {
                // Both probes start 3 inside the room and point outwards, to the left with -1 and
                // to the right with 1.
                foreach ((float inside, int way) in new[] { (room.X0 + 3, -1), (room.X1 - 3, 1) })
                {
                    // The probe ends 6 beyond the side: for a room that starts at 100 it runs from
                    // 103 to 94. Above the room the height is held at 1 below its top, so that a
                    // neighbour is still compared with the room and not with the empty sky.
                    float outside = inside + way * 9, height = Math.Min(y, room.Top - 1);
                    bool isStopped = world.Physics.Find(Probe.Line(new(inside, y), new(outside, y)), Layers.Ground, out _);
                    // Without ground in the way, another room has to take him in. An open one only
                    // needs a top above this room's floor, so it may be lower. A closed one must
                    // reach above the height and counts only while y is below this room's top;
                    // beyond that he would land on its roof.
                    Assert.True(isStopped || Array.Exists(rooms, other => other.X0 < outside && other.X1 > outside && other.Floor <= height
                        && (other.Open ? other.Top > room.Floor : other.Top > height && y < room.Top)), $"{room.Id} is open at {inside}, {y}");
                }
            }
        }
    }

    /// <summary>In chapter 4 the hero leaps from roof to roof, over a lane. In a high arc he was stopped in mid-air.</summary>
    [Fact]
    public void Over_a_lane_the_sky_is_free()
    {
        Build("Level4");
        world.Frame(0.02f);
        // The probes run across the lane from 200 to 248, at heights 46, 52 and so on up to 106,
        // and must meet no ground.
        for (float y = 46; y < 110; y += 6)
            Assert.False(world.Physics.Find(Probe.Line(new(200, y), new(248, y)), Layers.Ground, out _), $"at {y}");
    }

    /// <summary>The hero could leap up there, and would stand on the last step before a wall that nobody sees.</summary>
    [Theory]
    [MemberData(nameof(LayoutsAndRaids))]
    public void Nobody_stands_on_the_last_wall_or_at_the_edge_of_a_roof(string name)
    {
        Build(name);
        world.Frame(0.02f);
        LevelRoom[] rooms = world.Resources.Load<LevelTable>(name)!.Rooms;
        foreach (LevelRoom room in rooms.Where(static room => room.Open))
        {
            foreach ((float end, int inwards) in new[] { (room.X0, 1), (room.X1, -1) })
            {
                for (float y = room.Floor + 1; y <= room.Top; y++)
                {
                    // For a room from 20 to 60 the columns are at 20.8 and 59.2, just inside.
                    // Below the top the neighbour is looked for 4 outside, at 16 or 64; at the top
                    // itself it is looked for in the column, where a room above would have to
                    // follow.
                    float x = end + 0.8f * inwards, next = y < room.Top ? end - 4 * inwards : x;
                    // The room itself is in the array too but cannot match: below its top the
                    // point lies outside it, and at its top the last condition fails.
                    bool goesOn = Array.Exists(rooms, other => other.X0 < next && other.X1 > next && other.Floor <= y && other.Top > y);
                    // A short line downwards finds a surface within half a unit of y. A hit at
                    // distance 0 does not count, since the line has then met ground at its very
                    // start and not on top of a step.
                    bool isTop = world.Physics.Find(Probe.Line(new(x, y + 0.5f), new(x, y - 0.5f)), Layers.Ground, out Hit top) && top.Distance > 0;
                    // A surface is allowed if the way goes on, or if ground fills part of the box
                    // from 2 to 4 above it, so that the hero has no room to stand there.
                    Assert.True(goesOn || !isTop || world.Physics.Find(Probe.Box(new(x, y + 3), new(1, 2)), Layers.Ground, out _), $"{x}, {y}");
                }
            }
        }
    }

    /// <summary>The hero would stand in the air above it.</summary>
    [Theory]
    [InlineData("Level4")]
    [InlineData("Level7_1")]
    public void The_posts_of_a_rope_are_no_higher_than_they_look(string name)
    {
        PictureRenderer[] posts = [.. Build(name).GetAllBelow<PictureRenderer>().Where(static picture => picture.Node.Name == "rope_post")];
        // Without this the loop could pass without having looked at a single post.
        Assert.NotEmpty(posts);
        world.Frame(0.02f);
        foreach (PictureRenderer post in posts)
        {
            Vector2 top = new(post.Node.Place.X, post.Bounds.Max.Y);
            // The line starts 10 above the drawn top and ends 2 below it, so it meets ground that
            // is too high first. With a top at 25 the ground has to be between 24.7 and 25.3.
            Assert.True(world.Physics.Find(Probe.Line(top + new Vector2(0, 10), top - new Vector2(0, 2)), Layers.Ground, out Hit found));
            Assert.Equal(top.Y, found.Point.Y, 0.3f);
        }
    }

    /// <summary>Whoever leaps over the place from which a dark room is seen would be shot at out of the dark.</summary>
    [Theory]
    [MemberData(nameof(LayoutsAndRaids))]
    public void The_hero_leaps_over_no_sight_of_a_dark_room(string name)
    {
        const float storey = 30, body = 5;
        foreach (RoomRevealTrigger sight in Build(name).GetAllBelow<RoomRevealTrigger>())
        {
            (Vector2 min, Vector2 max) = sight.Node.Get<BoxCollider>()!.Bounds;
            // The trigger must be higher than 30 - 5 = 25, which leaves less than the height of
            // his body free in a storey. A level without such triggers passes.
            Assert.True(max.Y - min.Y > storey - body, $"{sight.Node.Name} is only {max.Y - min.Y} high");
        }
    }

    /// <summary>In a gap that is just too narrow the hero would hang by his shoulders, with nothing under his feet.</summary>
    [Theory]
    [MemberData(nameof(LayoutsAndRaids))]
    public void The_hero_gets_stuck_in_no_gap(string name)
    {
        // The hero is held by the strips between 0.75 and 1.05 on both sides of his middle. The
        // step of 0.25 is narrower than such a strip, which is 0.3 wide.
        const float feet = 0.75f, body = 1.05f, step = 0.25f;
        Build(name);
        world.Frame(0.02f);
        foreach (LevelRoom room in world.Resources.Load<LevelTable>(name)!.Rooms)
        {
            for (float x = room.X0 + step; x < room.X1; x += step)
            {
                // The rows are 0.5 apart, the same as the default height of IsSolid, so they
                // follow each other without a gap.
                for (float y = room.Floor; y < room.Top; y += 2 * step)
                {
                    // He hangs where both strips meet ground and the 1.5 between them is free.
                    bool isHeld = IsSolid(x - body, x - feet, y) && IsSolid(x + feet, x + body, y) && !IsSolid(x - feet, x + feet, y);
                    // Such a place matters only if he can get into it: the space from 2 to 7 above
                    // y has to be free over a width of 1.9.
                    Assert.False(isHeld && !IsSolid(x - 0.95f, x + 0.95f, y + 2, 5), $"he gets stuck in {room.Id} at {x}, {y}");
                }
            }
        }

        // Turns edges into the centre and size that the box needs: 9 to 10 from a bottom of 0
        // becomes the centre 9.5, 0.25 and the size 1, 0.5. It is true as soon as any ground
        // touches the box, not only when ground fills it.
        bool IsSolid(float left, float right, float bottom, float height = 0.5f) =>
            world.Physics.Find(Probe.Box(new((left + right) / 2, bottom + height / 2), new(right - left, height)), Layers.Ground, out _);
    }

    /// <summary>
    /// The level table is loaded by the bare name, the layout by this longer path. A name without a
    /// template fails right here and not in a later assertion.
    /// </summary>
    private Node Build(string name) => world.Resources.Load<Template>("Prefabs/Lvl_Prefabs/New_Levels/" + name)!.Build();
}
