namespace Velbrand.Tests;

public sealed class ResultTests : IDisposable
{
    private readonly MissionStage stage = new();

    private GameSession Session => stage.Player.gameSession!;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(10, 10, 0, 0, 0, false, "A+")]
    [InlineData(9, 12, 1, 2, 2, true, "B")]
    [InlineData(12, 10, 0, 2, 0, true, "B")]
    [InlineData(0, 0, 0, 0, 9, true, "D")]
    [InlineData(5, 10, -1, 3, 9, true, "D")]
    public void TheGradeWeighsGuardsComputersAndDeaths(int killed, int enemies, int hacked, int computers, int deaths, bool hasComputers,
        string expected) =>
        Assert.Equal(expected, MissionScore.Grade(MissionScore.Of(killed, enemies, hacked, computers, deaths, hasComputers).Overall));

    [Fact]
    public void AWonMissionKeepsItsGradeAndForgetsTheCheckpoint()
    {
        stage.Play("Level3", 3);
        var level = new LevelModel { objectCode = "L3" };
        Session.episodeData = [new() { objectCode = "E1", AllLevels = [level] }];
        ReloadLevelSession.SaveToFile(new());
        stage.Mission.computersHacked = 2;
        stage.Mission.ShowMissionFinishedScreen();
        Assert.Equal("B", level.levelRating);
        Assert.False(ReloadLevelSession.HasSavedFile);
        Assert.True(Screen.successBorder.IsShown);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(0, false)]
    public void ALostMissionGoesOnAtTheCheckpointWhileThereAreRetries(int retries, bool goesOn)
    {
        stage.Play("Level3", 3);
        (stage.Mission.HasActiveCheckPoint, Session.LevelRetryCount) = (true, retries);
        ReloadLevelSession.SaveToFile(new());
        stage.Mission.LevelFailed((Dictionary<string, object?>?)null);
        Assert.Equal(goesOn, Screen.retryBadge.IsShown);
        Assert.Equal(goesOn, ReloadLevelSession.HasSavedFile);

        MissionCompleteScene screen = Screen;
        screen.OnClickedRestartButton();
        stage.Wait(0.04f);
        Assert.True(screen.Gone);
        Assert.Equal(!goesOn, stage.Manager.sceneSwitcher.IsChanging);
        Assert.Empty(stage.Manager.uiManager.panelSwitcher.ScreenTraceStack);
    }

    private MissionCompleteScene Screen => stage.World.FindFirst<MissionCompleteScene>()!;
}
