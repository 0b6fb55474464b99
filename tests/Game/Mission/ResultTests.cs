/*
 * Checks what happens once a mission is won or lost: the grade, the intel and score that are paid,
 * the single save, and where the buttons lead. Most tests start a chapter with stage.Play, set the
 * mission's counters by hand and then end it, so the figures expected do not depend on real
 * fighting. The result screen is then looked up in the world and read or clicked. Its buttons come
 * up only after a delay, so stage.Wait has to move the game on before they are checked.
 */
namespace Velbrand.Tests;

public sealed class ResultTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so no case sees the world that another has
    /// left behind; Dispose ends it.
    /// </summary>
    private readonly MissionStage stage = new();

    private GameSession Session => stage.Player.gameSession!;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The rows also cover the edges. Without computers a full count of guards is enough for A+,
    /// while 12 killed of 10 does not make up for computers left alone. No enemies at all, or -1
    /// computers hacked, must still give a grade.
    /// </summary>
    [Theory]
    [InlineData(10, 10, 0, 0, 0, false, "A+")]
    [InlineData(9, 12, 1, 2, 2, true, "B")]
    [InlineData(12, 10, 0, 2, 0, true, "B")]
    [InlineData(0, 0, 0, 0, 9, true, "D")]
    [InlineData(5, 10, -1, 3, 9, true, "D")]
    public void The_grade_weighs_guards_computers_and_deaths(int killed, int enemies, int hacked, int computers, int deaths, bool hasComputers,
        string expected) =>
        Assert.Equal(expected, MissionScore.Grade(MissionScore.Of(killed, enemies, hacked, computers, deaths, hasComputers).Overall));

    [Fact]
    public void A_won_mission_keeps_its_grade_and_forgets_the_checkpoint()
    {
        stage.Play("Level3", 3);
        var level = new LevelModel { objectCode = "L3" };
        Session.episodeData = [new() { objectCode = "E1", AllLevels = [level] }];
        // Puts a checkpoint file there first, as otherwise its absence after the victory would
        // prove nothing.
        ReloadLevelSession.SaveToFile(new());
        stage.Mission.computersHacked = 2;
        stage.Mission.ShowMissionFinishedScreen();
        Assert.Equal("B", level.levelRating);
        Assert.False(ReloadLevelSession.HasSavedFile);
        Assert.False(Screen.successButtons.IsShown);
        stage.Wait(1.2f);
        Assert.True(Screen.successButtons.IsShown);
    }

    /// <summary>The last words are tapped away anywhere on the screen, and the button to play the mission again comes up there.</summary>
    [Fact]
    public void Whoever_taps_the_last_words_away_does_not_begin_the_mission_again()
    {
        stage.Play("Level1", 1);
        stage.SendGuardsAway();
        stage.Walk(stage.Find("exit").Place);
        // At most 60 taps of 0.2 seconds, so a mission that does not end stops the loop after 12
        // seconds instead of hanging the test.
        for (int i = 0; i < 60 && !stage.Mission.missionCompleted; i++)
            TapAgain();
        // These taps land where the button will be, just after the mission has ended, when an
        // eager player is still tapping.
        for (int i = 0; i < 3; i++)
            TapAgain();
        stage.Wait(0.5f);
        // Shows that the taps did aim at the replay button. If the layout moved it, the next check
        // would pass without testing anything.
        Assert.Equal(stage.World.Interface.At(PlayAgain)?.GetAbove<Button>()?.Node, Screen.successButtons.Find("replaySuccessBtn"));
        Assert.False(stage.Manager.sceneSwitcher.IsChanging);

        void TapAgain()
        {
            stage.Tap(PlayAgain);
            stage.Wait(0.2f);
        }
    }

    /// <summary>He has just paused the mission, or skipped its last film.</summary>
    [Fact]
    public void The_back_key_leads_out_of_the_result_once_it_can_have_been_read()
    {
        stage.Play("Level3", 3);
        stage.Mission.ShowMissionFinishedScreen();
        stage.Wait(0.2f);
        Assert.False(IsLeft());
        stage.Wait(1);
        Assert.True(IsLeft());

        // Each call presses the key anew and lets 0.1 seconds pass, so the presses come about 0.2
        // and 1.3 seconds after the result appears.
        bool IsLeft()
        {
            stage.World.Touches.PressBack();
            stage.Wait(0.1f);
            return stage.Manager.IsLoading;
        }
    }

    [Fact]
    public void All_that_a_mission_brings_is_saved_at_once()
    {
        // The power may fail between two saves: he would have the grade without the intel, or both and the checkpoint before them.
        stage.Play("Level3", 3);
        stage.Player.SaveAndUploadSession(updateToServer: false);
        string before = GameFiles.Persistent.ReadText(SavedFiles.OwnSession);
        // Enough for an award, which is saved too.
        stage.Mission.mainDriver!.collectedIntel = 1300;
        stage.Mission.ShowMissionFinishedScreen();
        // Makes sure that the award was really won, so that its save is among those tested.
        Assert.Contains(Session.questsList, static quest => quest.isCompleted);
        // The ".last" file must hold the state from just before the victory. A second save on the
        // way would have put a half-finished state there.
        Assert.Equal(before, GameFiles.Persistent.ReadText(SavedFiles.OwnSession + ".last"));
    }

    /// <summary>
    /// Storage starts empty with room for 1000, so its limit cannot cut the 150.
    /// </summary>
    [Theory]
    [InlineData(false, 100)]
    [InlineData(true, 150)]
    public void Hard_pays_half_as_much_again(bool isHard, int intel)
    {
        stage.Play("Level3", 3);
        stage.Manager.hardLevelSelected = isHard;
        stage.Mission.mainDriver!.collectedIntel = 100;
        (stage.Player.intel, stage.Player.totalIntelStorage) = (0, 1000);
        stage.Mission.ShowMissionFinishedScreen();
        Assert.Equal(intel, stage.Player.intel);
    }

    /// <summary>
    /// With 950 of 1000 in store only 50 of the 100 collected fit, hence "+50"; a full storage
    /// shows a word instead of "+0".
    /// </summary>
    [Theory]
    [InlineData(900, "+100")]
    [InlineData(950, "+50")]
    [InlineData(1000, "MAX")]
    public void The_report_shows_the_intel_that_fitted_into_the_storage(int had, string shown)
    {
        stage.Play("Level3", 3);
        LocalizationManager.Instance.LoadLanguage(GameConstants.ENGLISH);
        stage.Mission.mainDriver!.collectedIntel = 100;
        (stage.Player.intel, stage.Player.totalIntelStorage) = (had, 1000);
        stage.Mission.ShowMissionFinishedScreen();
        Assert.Equal(shown, Screen.collectedIntel.Text);
    }

    /// <summary>
    /// This play is worth a B and 1730 points. The total grows only by what exceeds the level's
    /// earlier best: 1730 - 1000 = 730 in the last row, nothing against 2000. Likewise a better old
    /// grade stays.
    /// </summary>
    [Theory]
    [InlineData("", 0, "B", 1730)]
    [InlineData("A", 2000, "A", 0)]
    [InlineData("D", 1000, "B", 730)]
    public void Only_the_best_of_all_plays_counts(string grade, int score, string bestGrade, int gain)
    {
        stage.Play("Level3", 3);
        var level = new LevelModel { objectCode = "L3", levelRating = grade, easyLBScore = score };
        Session.episodeData = [new() { objectCode = "E1", AllLevels = [level] }];
        Session.leaderBoardScore = 5000;
        stage.Manager.owDataHolder.GetLevel("L3")!.easyOptimalTime = 600;
        (stage.Mission.computersHacked, stage.Mission.enemiesKilled, stage.Mission.numOfCCTVDetects) = (1, 6, 2);
        (stage.Mission.gamePlayTime, stage.Mission.cutSceneTime) = (stage.Mission.Now - 300, 280);
        stage.Mission.ShowMissionFinishedScreen();
        Assert.Equal((bestGrade, 5000L, 5000L + gain), (level.levelRating, Session.oldLeaderBoardScore, Session.leaderBoardScore));
    }

    [Theory]
    [InlineData(true, SceneNames.MainMenu)]
    [InlineData(false, SceneNames.BaseBuilder)]
    public void The_way_home_leads_to_the_hideout_unless_he_is_offline(bool isOffline, string home)
    {
        stage.Play("Level3", 3);
        stage.Manager.isOfflineMode = isOffline;
        stage.Mission.ShowMissionFinishedScreen();
        stage.Wait(1.2f);
        Assert.Equal(!isOffline, Screen.homeButtons[0].IsShown);
        // Called directly, because offline the first home button is hidden and could not be
        // tapped.
        Screen.OnClickMainMenuButton();
        Assert.Equal(home, stage.Manager.sceneSwitcher.CurrentLoadedLevel);
    }

    /// <summary>A guard who was after the hero goes on until the doors have closed.</summary>
    [Fact]
    public void Whoever_leaves_the_report_of_a_won_mission_cannot_lose_it_behind_the_closing_doors()
    {
        stage.Play("Level3", 3);
        stage.Mission.ShowMissionFinishedScreen();
        stage.Wait(0.5f);
        Screen.OnClickedMapButton();
        // Strikes right after the click with no wait between, while the scene is still being left.
        stage.Mission.playerController!.CheckAndDie(new Harm(9999) { IgnoresArmour = true });
        Assert.False(stage.Mission.playerController.isDead);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(0, false)]
    public void A_lost_mission_goes_on_at_the_checkpoint_while_there_are_retries(int retries, bool goesOn)
    {
        stage.Play("Level3", 3);
        (stage.Mission.HasActiveCheckPoint, Session.LevelRetryCount) = (true, retries);
        ReloadLevelSession.SaveToFile(new());
        stage.Mission.LevelFailed((Dictionary<string, object?>?)null);
        stage.Wait(0.5f);
        Assert.Equal(goesOn, Screen.retryBadge.IsShown);
        Assert.Equal(goesOn, ReloadLevelSession.HasSavedFile);

        // Kept in a variable because the property searches the world at each use, and would no
        // longer find a screen that has gone.
        MissionCompleteScene screen = Screen;
        screen.OnClickedRestartButton();
        stage.Wait(0.04f);
        // Otherwise it hides the level until the doors have closed.
        Assert.Equal(goesOn, screen.Gone);
        Assert.Equal(!goesOn, stage.Manager.sceneSwitcher.IsChanging);
        Assert.Empty(stage.Manager.uiManager.panelSwitcher.ScreenTraceStack);
    }

    [Fact]
    public void The_report_of_a_defeat_counts_the_guards_who_are_left()
    {
        stage.Play("Level3", 3);
        // The guards are created one by one.
        stage.Wait(1);
        // Counted before the defeat. Only the counter is raised, no guard dies, so with 8 guards
        // the report must read "1/8".
        int guards = stage.Mission.enemyController.enemiesList.Count;
        stage.Mission.enemiesKilled = 1;
        stage.Mission.playerController!.CheckAndDie(new Harm(9999) { IgnoresArmour = true });
        stage.Wait(4);
        Assert.Equal($"1/{guards}", Screen.failureReport.enmiesKilledtxt.Text);
    }

    [Theory]
    [InlineData("panel/menu", SceneNames.MainMenu)]
    [InlineData("panel/restart", SceneNames.Mission)]
    public void The_short_report_of_a_defeat_leads_to_the_menu_or_once_more_into_the_mission(string button, string scene)
    {
        stage.Play("Level3", 3);
        // Builds the panel straight from its template, without a defeat, so only its buttons are
        // tested.
        Node report = stage.World.Resources.Load<Template>("Prefabs/Panels/MissionFailed")!.Build(parent: stage.Mission.mainDriver!.canvas.Node);
        stage.Wait(0.1f);
        Vector2 point = report.Find(button)!.Area!.ScreenMiddle;
        stage.World.Touches.Down(1, point);
        stage.World.Touches.Up(1, point);
        stage.Wait(0.06f);
        Assert.True(stage.Manager.sceneSwitcher.IsChanging);
        Assert.Equal(scene, stage.Manager.sceneSwitcher.CurrentLoadedLevel);
        // On a restart the level's name must survive the change of scene; on the way to the menu
        // it must be cleared.
        Assert.Equal(scene == SceneNames.Mission ? "Level3" : "", stage.Manager.CurrentBaseName);
    }

    /// <summary>
    /// A share of the screen, so it fits any resolution: at 1920 by 1080 it is the point (1315.2,
    /// 94.5).
    /// </summary>
    private Vector2 PlayAgain => new Vector2(0.685f, 0.0875f) * stage.World.Screen.Size;

    /// <summary>
    /// Valid only while a result is on screen; before that the search finds nothing and using it
    /// throws.
    /// </summary>
    private MissionCompleteScene Screen => stage.World.FindFirst<MissionCompleteScene>()!;
}
