/*
 * Checks that a guard keeps his id when a level is resumed or its table grows, how his level is
 * picked, and where further guards come in. The first two tests play a whole level on a
 * MissionStage and wait after each start, since guards are created by routines that need frames to
 * run. The door test works on a bare GuardStage, and the level test calls a static function with
 * no stage at all.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Velbrand.Tests;

/// <summary>Which guards a level has, and by which numbers saved missions know them.</summary>
public sealed class GuardNumberTests
{
    [Fact]
    public void A_guard_who_comes_later_never_takes_the_number_of_a_placed_one_even_if_an_update_adds_some()
    {
        using var stage = new MissionStage();
        stage.Play("Level1", 1);
        stage.Wait(1);
        EnemyController director = stage.Mission.enemyController;
        Assert.Equal([1, 2, 3, 4, 5, 6, 7], director.enemiesList.Select(static guard => guard.id));
        Assert.All(director.enemiesList, static guard => Assert.Equal(11.5f, guard.Node.Position.Z));

        // The same level, resumed when two guards are dead.
        director.DeleteEnemies();
        // These are ids, not positions in the list: with 2 and 5 dead, 1, 3, 4, 6 and 7 come back,
        // and the gap is not closed.
        director.deadEnemyIndicesForResume = [2, 5];
        director.StartRoutine(director.CreateEnemyCharacters());
        stage.Wait(1);
        Vector3 place = director.enemiesList[0].Node.Position;
        director.StartRoutine(director.CreateEnemy(place, true, false, EnemyType.kNormal1, false, null, null));
        stage.Wait(0.1f);
        Assert.Equal([1, 3, 4, 6, 7, 101], director.enemiesList.Select(static guard => guard.id));
        Assert.Equal("101", director.enemiesList[^1].Node.Name);
    }

    [Fact]
    public void An_update_that_adds_a_guard_leaves_the_person_of_the_story_his_number()
    {
        using var stage = new MissionStage();
        LevelTable level = stage.World.Resources.Load<LevelTable>("Level6")!;
        JsonArray guards = JsonSerializer.SerializeToNode(level.Others["guards"])!.AsArray();
        // A JsonNode can have only one parent, so the first guard is cloned before he is added
        // again under the free id 20.
        JsonNode added = guards[0]!.DeepClone();
        added["id"] = 20;
        guards.Add(added);
        level.Others["guards"] = JsonSerializer.SerializeToElement(guards);
        stage.Play("Level6", 6);
        stage.Wait(1);
        Assert.Equal(19, stage.World.FindFirst<NarrativeEnemyBehaviour>()!.id);
        Assert.Equal(20, stage.Mission.enemyController.enemiesList[^1].id);
    }

    /// <summary>
    /// With normal at 0 the template's level stands and a hard value of 4 is ignored. In a hard
    /// game without a hard value, template 1 gives 2 and template 5 stays at 5.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false, 1, 1)]
    [InlineData(0, 0, true, 1, 2)]
    [InlineData(0, 4, true, 1, 1)]
    [InlineData(3, 4, false, 1, 3)]
    [InlineData(3, 4, true, 1, 4)]
    [InlineData(3, 0, true, 1, 2)]
    [InlineData(2, 0, true, 5, 5)]
    public void His_level_comes_from_the_table_or_in_a_hard_game_from_his_template(int normal, int hard, bool isHard, int ofTemplate, int level) =>
        Assert.Equal(level, EnemyController.LevelOf((normal, hard), isHard, ofTemplate));

    [Fact]
    public void Further_guards_come_in_turns_through_both_doors()
    {
        using var stage = new GuardStage();
        stage.Floor(-100, 300);
        // The guards stand outside the doors in steps of 7: 50 - 14 = 36, 150 + 14 = 164, then 50
        // - 7 = 43. With a zero second door both use the first: 157 and 150.
        stage.Director.SpwanEnemiesForDoor(3, new(150, 0, 11.5f), new(50, 0, 11.5f), false, null, null);
        Assert.Equal([36, 164, 43], stage.Director.enemiesList.Select(static guard => guard.Node.Position.X));
        stage.Director.enemiesList.Clear();
        stage.Director.SpwanEnemiesForDoor(2, new(150, 0, 11.5f), Vector3.Zero, false, null, null);
        Assert.Equal([157, 150], stage.Director.enemiesList.Select(static guard => guard.Node.Position.X));
    }
}
