namespace Velbrand.Tests;

/// <summary>The hero leaves by the rope ladder of a helicopter while a guard fights him.</summary>
public sealed class RopeLadderTests
{
    [Theory]
    [InlineData(7, 0.6f)] // The guard takes aim, and the world waits for the hero.
    [InlineData(4, 1.04f)] // The guard kicks the hero as he sets off.
    public void A_guard_does_not_keep_the_hero_from_the_ladder(float distance, float seconds)
    {
        using var stage = new FieldStage("Level6", 6);
        stage.Wait(1);
        stage.Mission.enemyController.DeleteEnemies();
        Box exit = stage.World.FindAll<MissionAchieved>().Find(static zone => zone.animator is not null)!.Node.Get<BoxCollider>()!.Bounds;
        Vector2 place = exit.Centre with { Y = exit.Min.Y };
        stage.Hero.Node.Place = place;
        stage.Wait(seconds);

        LoneGuard.Put(stage.Mission, place + new Vector2(distance, 0), left: true, "OslanSkin1").SetEnemyState(EnemyState.Alert);

        stage.WaitFor(() => stage.Mission.missionCompleted, 6);
        Assert.False(stage.Hero.fallDown);
    }

    [Fact]
    public void The_clock_of_a_search_ends_at_the_ladder()
    {
        using var stage = new FieldStage("Level6", 6);
        stage.Wait(1);
        stage.Mission.enemyController.DeleteEnemies();
        Box exit = stage.World.FindAll<MissionAchieved>().Find(static zone => zone.animator is not null)!.Node.Get<BoxCollider>()!.Bounds;
        stage.Mission.mainDriver!.ShowSearchModeTimerText();

        stage.Hero.Node.Place = exit.Centre with { Y = exit.Min.Y };
        stage.WaitFor(() => stage.Mission.missionCompleted, 6);

        Assert.False(stage.Mission.mainDriver.SearchModeAlertPanel.Active);
    }
}
