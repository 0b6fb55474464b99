/*
 * Checks on the levels themselves that guards have floor under their stretches and no wall across
 * them. A test plays a layout, takes the guards who are there or calls new ones with SpawnEnemies,
 * and hands them to Gaps and Walls. These probe the ground layer and return a sentence for what
 * they find, so an empty result passes and a failure names the guard and the spot.
 */
namespace Velbrand.Tests;

/// <summary>The stretches that the guards of the levels walk, also when they search.</summary>
public sealed class BeatTests : IDisposable
{
    private readonly MissionStage stage = new();

    public static TheoryData<string> Layouts => LevelAssemblyTests.Layouts;

    private List<EnemyPatrol> Guards => stage.Mission.enemyController.enemiesList;

    public void Dispose() => stage.Dispose();

    [Theory]
    [MemberData(nameof(Layouts))]
    public void There_is_floor_and_no_wall_all_along_a_guards_way(string layout)
    {
        stage.Play(layout, stage.World.Resources.Load<LevelTable>(layout)!.Chapter);
        stage.Wait(1);
        Assert.Empty(Guards.SelectMany(Gaps));
        // Inside a wall a guard is blind, and no shot reaches him.
        Assert.Empty(Guards.SelectMany(Walls));
    }

    [Theory]
    [InlineData("Level2", 333, 40)]
    [InlineData("Level2", 453, 100)]
    [InlineData("Level2", 153, 100)]
    [InlineData("Level3", 113, 10)]
    [InlineData("Level4", 583, 40)]
    [InlineData("Level4", 312, 10)]
    [InlineData("Level4", 112, 10)]
    [InlineData("Level5", 121, 70)]
    [InlineData("Level6", 519, 70)]
    [InlineData("Level7_1", 131, 40)]
    [InlineData("Level7_1", 658, 10)]
    [InlineData("Level7_2", 245, 70)]
    [InlineData("Level8", 820, 70)]
    [InlineData("Level9", 302, 160)]
    [InlineData("Level10", 655, 10)]
    [InlineData("Level10", 737, 10)]
    [InlineData("Raid1", 219, 40)]
    [InlineData("Raid2", 197, 40)]
    public void Guards_whom_a_camera_or_an_ambush_calls_come_in_on_floors(string layout, float x, float y)
    {
        stage.Play(layout, stage.World.Resources.Load<LevelTable>(layout)!.Chapter);
        // The guards of the level go first, so that the checks below are about those who are
        // called.
        stage.SendGuardsAway();
        foreach (TwoPanelDoor door in stage.World.FindAll<TwoPanelDoor>())
            door.isDoorLocked = false;
        stage.Walk(new(x, y));
        // They choose a storey by chance.
        for (int calls = 10; calls > 0; calls--)
            stage.Mission.enemyController.SpawnEnemies(2, isRoboticDog: calls % 2 == 0, roomCollider: null, onDeathAction: null);
        // The hero stops every other one before he is in the room.
        stage.Wait(0.1f);
        // Guards 0, 2, 4 and so on are struck while they are still coming in; the ones between
        // must manage to arrive.
        for (int i = 0; i < Guards.Count; i += 2)
            Guards[i].InjectedByPoisonDart();
        stage.Wait(4);
        // At least one guard must have arrived on his feet, or the check for floor could pass with
        // nobody to look at.
        Assert.Contains(Guards, static guard => !guard.spawnEnemyWalking && !guard.isCollapsed);
        // Guards still on their way in are left out, but one who has collapsed after arriving is
        // checked too.
        Assert.Empty(Guards.Where(static guard => !guard.spawnEnemyWalking).SelectMany(Gaps));
    }

    [Fact]
    public void Guards_who_are_called_to_a_hero_in_a_pit_do_not_wade_through_the_floor_before_it()
    {
        const int floor = 40, pit = 38;
        stage.Play("Raid1", chapter: 3);
        stage.SendGuardsAway();
        stage.Walk(new(223, pit));
        for (int calls = 10; calls > 0; calls--)
            stage.Mission.enemyController.SpawnEnemies(2, isRoboticDog: false, roomCollider: null, onDeathAction: null);
        stage.Wait(1);
        Assert.NotEmpty(Guards);
        // Feet between 39.9 and 41.1 are on the floor; a guard at the height of the pit, 38, would
        // be two units too low.
        Assert.All(Guards, static guard => Assert.InRange(guard.Node.Place.Y, floor - 0.1f, floor + 1.1f));
    }

    private IEnumerable<string> Walls(EnemyPatrol guard)
    {
        // The probe runs level at knee height from where he stands to either end; only the X of an
        // end is used, so its height does not tilt the line.
        Vector2 knee = guard.Node.Place + new Vector2(0, EnemyPatrol.Knee);
        return from end in (Vector3[])[guard.leftPatrolEndPosition, guard.rightPatrolEndPosition]
               where stage.World.Physics.Find(Probe.Line(knee, knee with { X = end.X }), Layers.Ground, out _)
               select $"guard {guard.id} walks into a wall before {end.X}";
    }

    private IEnumerable<string> Gaps(EnemyPatrol guard)
    {
        float y = guard.Node.Place.Y;
        // Looks down every whole step from the left end, from 2 above his feet to 2 below. Ends at
        // 100 and 103.5 give probes at 100, 101, 102 and 103. The first gap ends the search, so a
        // guard yields one sentence at most.
        for (float x = guard.leftPatrolEndPosition.X; x <= guard.rightPatrolEndPosition.X; x++)
            if (!stage.World.Physics.Find(Probe.Line(new(x, y + 2), new(x, y - 2)), Layers.Ground, out _))
                return [$"guard {guard.id} has no floor at {x}, {y}"];
        return [];
    }
}
