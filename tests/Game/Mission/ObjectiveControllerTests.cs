/*
 * Tests how ObjectiveController counts steps, stars and hints, and which objectives it still
 * offers. Some tests build a controller over a small hand-made record through Start, which sets
 * the record, the level and the resume flag before Init. The others load a real level through
 * MissionStage and take the controller from it, because they need guards, barrels or guns to lose.
 */
namespace Velbrand.Tests;

public sealed class ObjectiveControllerTests : IDisposable
{
    private readonly PlayerStage stage = new();
    /// <summary>
    /// Raised by the callback that Start hands to the controller. xUnit makes a new object for each
    /// test, so it begins at 0.
    /// </summary>
    private int hints;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Two objectives share the type KillEnemy, so that a test can show whether one kill is
    /// credited to both.
    /// </summary>
    private ObjectiveController Start(bool resumed = false)
    {
        stage.Manager.owDataHolder = new OWDataHolder();
        stage.Manager.owDataHolder.AddEpisode(new EpisodeModel
        {
            AllLevels =
            {
                new LevelModel
                {
                    objectCode = "L3",
                    AllObjectives =
                    [
                        new() { objectiveType = ObjectiveType.KillEnemy, totalCount = 2 },
                        new() { objectiveType = ObjectiveType.StealthKill, totalCount = 3 },
                        new() { objectiveType = ObjectiveType.KillEnemy, totalCount = 1 },
                    ],
                },
            },
        });
        stage.Player.currentLevel = "L3";
        stage.Manager.ReloadGameplayFromSavePoint = resumed;
        var objectives = new ObjectiveController(() => hints++);
        objectives.Init("Level3");
        return objectives;
    }

    [Fact]
    public void Every_step_moves_the_hint_and_a_finished_objective_is_a_star()
    {
        ObjectiveController objectives = Start();

        // The count goes from 0/3 to 2/3: the 5 is no amount, or this objective would be finished
        // and bring a star.
        objectives.UpdateObjective(ObjectiveType.StealthKill);
        objectives.UpdateObjective(ObjectiveType.StealthKill, 5);
        Assert.Equal((2, 0, 2), (objectives.currentObjectiveIndex, objectives.levelStars, hints));

        // The first two kills fill 2/2 and earn the star. The other two find that objective full
        // and change nothing, nor do they run over into the third one, which stays at 0.
        for (int i = 0; i < 4; i++)
            objectives.UpdateObjective(ObjectiveType.KillEnemy);
        objectives.UpdateObjective(ObjectiveType.HackMainSystem);
        Assert.Equal((4, 1, 4), (objectives.currentObjectiveIndex, objectives.levelStars, hints));
        Assert.Equal([2, 2, 0], objectives.levelObjectives!.Select(objective => objective.completedCount));
    }

    [Fact]
    public void An_objective_may_need_more_guards_than_are_left()
    {
        using var mission = new MissionStage();
        mission.Play("Level4", 4);
        mission.Wait(1);
        ObjectiveController objectives = mission.Mission.objectiveController;
        List<EnemyPatrol> guards = mission.Mission.enemyController.enemiesList;
        var quiet = new Objective { objectiveType = ObjectiveType.StealthKill, totalCount = guards.Count };
        Assert.True(objectives.CanFinishObjective(quiet));

        // With n guards at first, n kills are now asked of n - 1 living guards. One kill already
        // counted brings the need down to n - 1 again.
        guards[0].PretendToBeDead();
        Assert.False(objectives.CanFinishObjective(quiet));
        quiet.completedCount = 1;
        Assert.True(objectives.CanFinishObjective(quiet));
        Assert.True(objectives.CanFinishObjective(new Objective { objectiveType = ObjectiveType.KillEnemy, completedCount = 1 }));
    }

    [Theory]
    [InlineData("Level4", 4, ObjectiveType.KillUsingBarrelExplosion)]
    [InlineData("Level5", 5, ObjectiveType.KillUsingSentryGun)]
    public void The_mentor_asks_for_no_drums_or_guns_that_are_spent(string layout, int chapter, ObjectiveType type)
    {
        using var mission = new MissionStage();
        mission.Play(layout, chapter);
        mission.Wait(1);
        ObjectiveController objectives = mission.Mission.objectiveController;
        // With the others finished, Next can only be the type under test, and null afterwards
        // means that it is passed over although it is not complete.
        foreach (Objective other in objectives.levelObjectives!)
            if (other.objectiveType != type)
                other.completedCount = other.totalCount;
        Assert.Equal(type, objectives.Next?.objectiveType);

        foreach (ExplosiveBarrel drums in mission.World.FindAll<ExplosiveBarrel>())
            drums.StartExplosion(0);
        foreach (SentryGun gun in mission.Mission.sentryGuns)
            gun.CheckAndDie(gun.GetHealth());
        Assert.Null(objectives.Next);
    }

    [Fact]
    public void A_resumed_mission_keeps_its_stars()
    {
        ObjectiveController objectives = Start();
        objectives.UpdateObjective(ObjectiveType.KillEnemy);
        objectives.UpdateObjective(ObjectiveType.KillEnemy);
        objectives.UpdateObjective(ObjectiveType.StealthKill);
        ReloadLevelSession.SaveToFile(stage.Player.levelSession);

        stage.Launch();
        // The session has to be in place before Start, since the resumed controller learns from it
        // that three steps and one star were reached.
        stage.Player.levelSession = ReloadLevelSession.LoadFromSavedFile();
        ObjectiveController resumed = Start(resumed: true);
        Assert.Equal((3, 1), (resumed.currentObjectiveIndex, resumed.levelStars));
        resumed.UpdateObjective(ObjectiveType.KillEnemy);
        Assert.Equal(1, resumed.levelStars);

        Assert.Equal(0, Start().levelStars);
    }

    [Fact]
    public void A_level_without_record_has_nothing_to_credit()
    {
        ObjectiveController objectives = Start();
        // The record only knows L3, so the second Init leaves the controller without an objective,
        // and the kill moves no hint.
        stage.Player.currentLevel = "L99";
        objectives.Init("Level99");

        objectives.UpdateObjective(ObjectiveType.KillEnemy);
        Assert.Equal((ObjectiveType.kNone, 0), (objectives.GetPrimaryObjectiveType(), hints));
    }
}
