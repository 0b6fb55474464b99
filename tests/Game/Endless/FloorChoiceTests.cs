/*
 * Loads the tower's plan into a fresh world and checks the floors that FloorChoice makes of it,
 * then the level text that FloorTable and LevelDocument write for single segments. The constructor
 * runs before each test and Dispose after it, so no test sees the world of another. The two tests
 * that look at neighbouring floors ask one FloorChoice for floors 1 to 60 in rising order and keep
 * the last answer in "below" for comparison. Fixed seeds make a failure repeatable.
 */
using System.Text.RegularExpressions;
using Velbrand.Engine.Tests;

namespace Velbrand.Tests;

/// <summary>How the floors of the tower are put together.</summary>
public sealed class FloorChoiceTests : IDisposable
{
    private readonly World world = new();
    private readonly TowerPlan plan;

    public FloorChoiceTests()
    {
        BuiltContent.AddTo(world);
        plan = TowerPlan.Read(world.Resources.Load<LevelTable>(Tower.Name)!);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void No_floor_repeats_itself_or_has_a_gap_over_another_or_over_a_wall()
    {
        for (int seed = 0; seed < 5; seed++)
        {
            var choice = new FloorChoice(plan, new Random(seed));
            // Nothing lies under floor 1: LastOrDefault then gives a placed segment whose Segment
            // is null, which equals no real one, and there are no holes or doors to collide with.
            PlacedSegment[] below = [];
            for (int floor = 1; floor <= 60; floor++)
            {
                PlacedSegment[] here = choice.Choose(floor, record: 10);
                Assert.InRange(here.Length, 3, 4);
                Assert.Distinct(here.Select(static placed => placed.Segment.Id));
                Assert.NotEqual(below.LastOrDefault().Segment, here[0].Segment);
                Assert.True(here[0].X >= plan.Course.X0 && here[^1].X + here[^1].Segment.Long <= plan.Course.X1 + 0.01f);
                Assert.All(here.Zip(here.Skip(1)), static pair => Assert.True(pair.First.X + pair.First.Segment.Long <= pair.Second.X + 0.01f));
                // Two holes clash only if they truly overlap: 10 to 14 over 14 to 18 passes, 10 to
                // 14 over 13 to 18 fails.
                Assert.DoesNotContain(Holes(here), hole => Holes(below).Any(other => other.X0 < hole.X1 && other.X1 > hole.X0));
                // Here gaps of any depth count, and a door takes one unit on either side: a door
                // at 20 forbids a gap that starts at 20.5, but not one that starts at 21.
                Assert.DoesNotContain(here.SelectMany(static placed => placed.Segment["gaps"].Select(gap => (X0: placed.X + gap.X0, X1: placed.X + gap.X1))),
                    hole => below.SelectMany(static placed => placed.Segment["doors"].Select(door => placed.X + door.X)).Any(x => x + 1 > hole.X0 && x - 1 < hole.X1));
                below = here;
            }
        }
    }

    [Fact]
    public void Nobody_meets_a_beam_as_soon_as_he_has_left_the_lift_or_fallen_through_a_hole()
    {
        const float sightOfBeam = 28;
        for (int seed = 0; seed < 5; seed++)
        {
            var choice = new FloorChoice(plan, new Random(seed));
            PlacedSegment[] below = [];
            for (int floor = 1; floor <= 60; floor++)
            {
                PlacedSegment[] here = choice.Choose(floor, record: 10);
                float[] beams = [.. Beams(below)];
                Assert.All(Beams(here), beam => Assert.True(beam > plan.Start.X + 2 * sightOfBeam));
                // Whoever falls through a hole from 40 to 44 must find no beam between 40 and 72
                // on the floor below.
                Assert.All(Holes(here), hole => Assert.DoesNotContain(beams, beam => beam > hole.X0 && beam < hole.X1 + sightOfBeam));
                below = here;
            }
        }
    }

    [Fact]
    public void Only_beginners_are_taught_and_it_gets_harder()
    {
        Assert.Equal(["boxes", "porter", "overtime"], new FloorChoice(plan, new Random(1)).Choose(1, record: 0).Select(static placed => placed.Segment.Id));
        var choice = new FloorChoice(plan, new Random(1));
        double[] danger = [.. Enumerable.Range(1, 40).Select(floor => choice.Choose(floor, record: 20).Sum(static placed => placed.Segment.Danger))];
        // The slices are floors 1 to 5, 11 to 15 and 31 to 40. Averages smooth out the chance in
        // single floors.
        Assert.True(danger[..5].Average() + 3 < danger[10..15].Average() && danger[10..15].Average() + 2 < danger[30..].Average());
    }

    [Fact]
    public void No_segment_builds_anything_twice_or_has_a_row_that_nobody_understands()
    {
        using var faults = new FoundFaults();
        LevelTable tower = world.Resources.Load<LevelTable>(Tower.Name)!;
        foreach (TowerSegment segment in plan.Segments)
        {
            LevelTable floor = new FloorTable(plan, tower, new Random(1)).Write(40, [new(segment, plan.Course.X0)]);
            string built = LevelDocument.WriteFloor(world.Resources, floor, new LevelLook());
            // The names that start with the segment's id and a space are collected from the
            // written text, and each may occur once.
            Assert.Distinct(Regex.Matches(built, $"\"name\":\"({segment.Id} .*?)\"").Select(static match => match.Groups[1].Value));
        }
        Assert.Empty(faults.All);
    }

    private static IEnumerable<float> Beams(PlacedSegment[] floor) =>
        floor.SelectMany(static placed => placed.Segment["lasers"].Select(beam => placed.X + beam.Numbers("xs")[0]));

    /// <summary>
    /// Only gaps with a "deep" of 30 count as holes.
    /// </summary>
    private static IEnumerable<(float X0, float X1)> Holes(PlacedSegment[] floor) => floor.SelectMany(static placed =>
        placed.Segment["gaps"].Where(static gap => gap.Number("deep") == 30).Select(gap => (placed.X + gap.X0, placed.X + gap.X1)));
}
