/*
 * Runs whole launches of the game on a LaunchStage and checks which scenes follow, what reaches
 * the disk and what the player gets back. A test calls Launch, lets time run with Until or Pass,
 * changes the player or the manager, and often launches again, since saved files outlive a launch.
 * The wait matters: gameLaunched can hold while the loading overlay still covers the scene, so
 * tests that need an open screen wait for IsLoading to end or for IsIdleInMenu. A new player is
 * sent to the first mission, so tests that want the menu clear firstLaunch before the second
 * launch.
 */
namespace Velbrand.Tests;

public sealed class LaunchTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test, so no stage is shared and Dispose
    /// ends the one that the test used.
    /// </summary>
    private readonly LaunchStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_new_player_goes_straight_into_the_first_mission_and_later_into_the_menu()
    {
        stage.Launch();
        // Loading is already reported right after Launch, before any time has passed.
        Assert.True(stage.Manager.IsLoading);
        stage.Until(() => stage.Manager.gameLaunched);

        // A change of scene leaves two entries: "to Mission" when it begins and "Mission" when the
        // scene is there.
        Assert.Equal(["to Mission", "Mission"], stage.Scenes);
        Assert.Equal(("L1", "L1", 1, "Level1", LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL), (stage.Player.currentLevel,
            stage.Manager.currentLevelCode, stage.Manager.currentChapterIndex, stage.Manager.currentBaseName, stage.Manager.levelStates.LevelType));
        Assert.False(stage.Manager.IsTrajectoryControlReversed);
        // The expected sum is read from the first entry of levelsInfo, so a change of that income
        // in the content does not break the test.
        Assert.Equal(stage.Manager.owDataHolder.levelsInfo[0].income!.intel, stage.Player.intel);
        Assert.Equal(1, stage.Player.userInfo!.sessionNumber);
        foreach (string file in new[] { "ServerDB/BaseSession1", "ServerDB/InactiveBase1", "Tutorial/Steps", "Tutorial/LevelMapSteps" })
            Assert.True(GameFiles.Persistent.Exists(file + ".json"), file);

        // Without this the next launch would count as a first one and lead to the mission again.
        stage.Player.userInfo.firstLaunch = false;
        stage.Player.UpdateScore(0, 5, 0, 0, true);
        // Read back after the update instead of adding 5 by hand, so the test compares what was
        // really held with what was loaded.
        long intel = stage.Player.intel;
        // The end of the program saves.
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);

        // Only the second launch is listed, though nothing was cleared here: the list starts anew
        // with each launch.
        Assert.Equal(["to MainMenu", "MainMenu"], stage.Scenes);
        Assert.Equal((intel, 2), (stage.Player.intel, stage.Player.userInfo.sessionNumber));
    }

    [Fact]
    public void One_change_of_scene_at_a_time()
    {
        stage.Launch();
        // Both conditions are needed. While the switcher is still changing, the first request
        // below would itself be dropped.
        stage.Until(() => stage.Manager.gameLaunched && !stage.Manager.sceneSwitcher.IsChanging);
        stage.Scenes.Clear();

        // The second request arrives while the first is still running. It is dropped, not queued,
        // and must not leave its level name or type behind in the manager.
        stage.Manager.LoadScene(SceneNames.LevelMap, "", LOADED_LEVEL_TYPE.MAIN_MENU, 1.5f);
        stage.Manager.LoadScene(SceneNames.Mission, "Level2", LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, 2.5f);
        stage.Until(() => !stage.Manager.sceneSwitcher.IsChanging);

        // LevelMap was asked for, yet the scene that opens is MainMenu.
        Assert.Equal(["to MainMenu", "MainMenu"], stage.Scenes);
        Assert.Equal(("", LOADED_LEVEL_TYPE.MAIN_MENU), (stage.Manager.currentBaseName, stage.Manager.levelStates.LevelType));
    }

    [Fact]
    public void The_overlay_opens_when_the_mission_is_built()
    {
        // The stage now keeps back the news that the mission is built, so the test decides when to
        // give it.
        stage.MissionsAreReady = false;
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        SceneLoadingAnim overlay = stage.Manager.sceneLoadingPanel!;
        int opened = 0;
        overlay.LevelLoadCompleted += () => opened++;
        stage.Pass(3);
        // However long the game has been launched, the overlay stays closed and the event silent
        // until that news comes.
        Assert.Equal((0, true, true), (opened, overlay.animContainer.Active, stage.Manager.IsLoading));

        overlay.OnSceneLoadDidFinishedMission(SceneNames.Mission);
        stage.Until(() => !overlay.animContainer.Active);
        // The overlay ends in two steps: its container goes first, and IsLoading falls only later.
        // Code that waits for the container alone still finds the manager loading.
        Assert.True(stage.Manager.IsLoading);
        stage.Until(() => !stage.Manager.IsLoading);

        // A change to the menu opens the overlay too but does not raise LevelLoadCompleted, so the
        // count stays at the one from the mission.
        stage.Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, 1.5f);
        stage.Until(() => !stage.Manager.IsLoading);
        Assert.Equal(1, opened);
    }

    /// <summary>A graphics card may have no room for all that could be needed.</summary>
    [Fact]
    public void The_overlay_opens_even_when_pictures_never_arrive()
    {
        stage.MissionsAreReady = false;
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        // From here on the screen reports missing pictures for good, so only a limit on the
        // waiting can open the overlay.
        stage.World.Screen.IsUpToDate = false;
        SceneLoadingAnim overlay = stage.Manager.sceneLoadingPanel!;
        overlay.OnSceneLoadDidFinishedMission(SceneNames.Mission);
        stage.Pass(2);
        // After 2 seconds it still waits, which shows that missing pictures do hold it back for a
        // while.
        Assert.True(overlay.animContainer.Active);

        stage.Until(() => !overlay.animContainer.Active);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void Back_in_the_first_scene_the_same_manager_launches_again(float loadTime)
    {
        stage.Launch();
        stage.Until(() => !stage.Manager.IsLoading);
        GameManager manager = stage.Manager;

        // The first scene is loaded once without delay and once with a delay of 2, so the result
        // must not hang on how soon it arrives.
        stage.Delay(SceneNames.Launch, loadTime);
        manager.LoadScene(SceneNames.Launch, "", LOADED_LEVEL_TYPE.NONE, 1.5f);
        // The last three entries must be the first scene, any one entry, and the mission. The
        // middle one is the "to Mission" of the new launch.
        stage.Until(() => stage.Scenes is [.., SceneNames.Launch, _, SceneNames.Mission]);

        // Single fails on none or on several, and hands back the one it found. So the first scene
        // may neither replace the manager that came back to it nor add a second one.
        Assert.Same(manager, Assert.Single(stage.World.FindAll<GameManager>()));
        Assert.Single(stage.World.FindAll<InternetValidator>());
    }

    [Fact]
    public void After_a_reload_the_game_saves_again()
    {
        stage.Launch();
        stage.Until(() => !stage.Manager.IsLoading);
        stage.Player.userInfo!.firstLaunch = false;

        stage.Manager.ReloadGame();
        stage.Until(() => stage.Manager.gameLaunched);
        stage.Player.UpdateScore(0, 7, 0, 0, true);
        long intel = stage.Player.intel;
        // The pause makes the game save, so the file can be read without ending the program.
        stage.Manager.OnApplicationPause(true);

        // Read from the file itself, because the player in memory would hold the right sum even if
        // saving had stopped after the reload.
        Assert.Equal(intel, JsonRecord.Parse(GameFiles.Persistent.ReadText("ServerDB/GameSession.json")).Long("intel"));
        Assert.Equal("MainMenu", stage.Scenes[^1]);
    }

    [Fact]
    public void A_full_disk_is_reported_once_and_nothing_is_lost_when_there_is_room_again()
    {
        // Gives the stage a menu whose buttons the hand can press; the report of the failed save
        // is closed through one of them.
        stage.HasMenu = true;
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        stage.Player.userInfo!.firstLaunch = false;
        stage.Launch();
        stage.Until(() => !stage.Manager.IsLoading);

        // A folder blocks the new session file.
        string inTheWay = GameFiles.Persistent.Resolve("ServerDB/GameSession.json.new");
        // A folder with the name of the file to be written makes each attempt to write it fail, on
        // any system and without filling a disk.
        Directory.CreateDirectory(inTheWay);
        stage.Player.UpdateScore(0, 7, 0, 0, true);
        // Closes the report. The press is also the check that there was one.
        stage.Hand.Press("right/button");
        Assert.False(stage.Hand.Offers("right/button"));
        // A second save fails in the same way but must not bring the report back.
        stage.Player.UpdateScore(0, 7, 0, 0, true);
        stage.Pass(1);
        Assert.False(stage.Hand.Offers("right/button"));

        Directory.Delete(inTheWay);
        long intel = stage.Player.intel;
        // Ending the running game saves once more, now with the way free, so the sums earned
        // during the failure are there after the launch.
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        Assert.Equal(intel, stage.Player.intel);
    }

    /// <summary>Every launch here brings a new catalogue, as another language or a new version does.</summary>
    [Fact]
    public void A_full_collection_pays_once_whatever_catalogue_comes()
    {
        stage.HasMenu = true;
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        stage.Player.userInfo!.firstLaunch = false;
        // Adds six objects, C17 to C22, which fill the collection on tab 5.
        stage.Player.gameSession!.allCollections.AddRange(Enumerable.Range(17, 6).Select(static i => new CollectibleObjectModal { collectibleCode = $"C{i}" }));
        long before = stage.Player.intel;

        // The first call finds the reward and takes it, worth 50. The second launches with a new
        // catalogue once more and must find nothing to collect.
        Assert.True(IsPaid(5));
        Assert.Equal(before + 50, stage.Player.intel);
        Assert.False(IsPaid(5));

        // Does more than ask: it launches, opens the collection of this owner and presses the
        // button if it is offered. A true result therefore means that the reward has been taken.
        bool IsPaid(int owner)
        {
            // A stored version that differs from the content's makes the next launch bring in the
            // catalogue anew.
            stage.Player.userInfo!.gameInfoVersion = "another";
            stage.Launch();
            stage.Until(() => stage.Manager.IsIdleInMenu);
            stage.Hand.Press("collection");
            stage.Hand.Press($"homeScreen/tab{owner}");
            stage.Pass(0.3f);
            bool isOffered = stage.Hand.Offers("collectionsScreen/collectButton");
            if (isOffered)
                stage.Hand.Press("collectionsScreen/collectButton");
            stage.Pass(0.1f);
            return isOffered;
        }
    }

    [Fact]
    public void A_version_with_more_room_has_it_also_for_whoever_began_before()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        long room = stage.Player.totalIntelStorage;
        // Half the room stands for a save from a version with less of it. The launch must raise it
        // to the present value, not keep what was saved.
        stage.Player.totalIntelStorage = room / 2;
        stage.Player.SaveAndUploadSession(updateToServer: false);

        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        Assert.Equal(room, stage.Player.totalIntelStorage);
    }

    [Fact]
    public void Lost_saves_are_reported_to_the_player_once()
    {
        stage.HasMenu = true;
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        stage.Player.userInfo!.firstLaunch = false;
        stage.Launch();
        stage.Until(() => stage.Manager.IsIdleInMenu);
        // The game has to end before the files are spoilt, because its last save would write good
        // ones over them.
        stage.Quit();
        // The session file and its ".last" copy both get JSON that breaks off, so there is no copy
        // left to fall back on.
        foreach (string ending in new[] { "", ".last" })
            File.WriteAllText(GameFiles.Persistent.Resolve($"ServerDB/GameSession.json{ending}"), "{ \"level\": 3");

        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched && !stage.Manager.IsLoading);
        // Closes the report; a second one waiting behind it would offer the same button again.
        stage.Hand.Press("right/button");
        stage.Pass(1);
        Assert.False(stage.Hand.Offers("right/button"));
        // By now the game has saved a readable session, so this launch must reach the menu and
        // stay idle there, with no report on top.
        stage.Launch();
        stage.Until(() => stage.Manager.IsIdleInMenu);
        stage.Pass(1);
        Assert.True(stage.Manager.IsIdleInMenu);
    }

    /// <summary>Developers begin there.</summary>
    [Fact]
    public void A_reset_launches_the_game_that_began_in_the_menu()
    {
        stage.HasMenu = true;
        // Starting in the menu skips the first scene, so the reset cannot count on that scene
        // having been there before.
        stage.Launch(SceneNames.MainMenu);
        stage.Until(() => stage.Manager.gameLaunched && !stage.Manager.IsLoading);
        stage.Manager.ResetGame();
        stage.Until(() => stage.Scenes is [.., "to Mission", "Mission"]);
    }

    [Fact]
    public void A_reset_leaves_nothing_of_the_player()
    {
        stage.Launch();
        stage.Until(() => !stage.Manager.IsLoading);
        stage.Player.userInfo!.firstLaunch = false;
        // Gives the player something in each place that the reset must empty: score, session, a
        // file in LocalDB and a preference.
        stage.Player.UpdateScore(0, 5000, 0, 4, true);
        stage.Player.gameSession!.currentSavedLevelCode = "L3";
        stage.Player.SaveAndUploadSession(false, false);
        GameFiles.Persistent.WriteText("LocalDB/ReloadLevel.json", "{}");
        Preferences.Player.Set("Username", "somebody");

        stage.Manager.ResetGame();
        // The menu is still there, and its clocks ask for him.
        Assert.Equal((1, 0), (stage.Player.userInfo!.userGameLevel, stage.Player.shieldEndTime));
        stage.Scenes.Clear();
        // gameLaunched may still hold from the launch before, so the wait also asks for a scene
        // that came after the list was cleared.
        stage.Until(() => stage.Manager.gameLaunched && stage.Scenes.Count > 0);

        Assert.Equal(["Launch", "to Mission", "Mission"], stage.Scenes);
        Assert.Equal((1, "", true), (stage.Player.level, stage.Player.gameSession!.currentSavedLevelCode, stage.Player.userInfo!.firstLaunch));
        Assert.False(Preferences.Player.Has("Username"));
        Assert.False(GameFiles.Persistent.Exists("LocalDB/ReloadLevel.json"));
        // Each would call the player back when he leaves.
        Assert.Single(stage.World.FindAll<LocalNotification>());
    }

    [Fact]
    public void Whoever_lost_his_settings_aims_as_at_first_and_finds_his_newest_chapter()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        // An unlocked L2 in the session is the only trace of progress that is left once the
        // settings are gone.
        stage.Player.gameSession!.episodeData[0].AllLevels.Add(new() { objectCode = "L2", levelUnlocked = true });
        stage.Player.SaveAndUploadSession(false, false);
        // Quit comes first, so that the closing save cannot bring back the folder that is deleted
        // next. The session lies in ServerDB and survives.
        stage.Quit();
        GameFiles.Persistent.DeleteFolder("LocalDB");

        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        // Chapters count from zero here, so the unlocked L2 gives 1.
        Assert.Equal((false, 1), (stage.Manager.IsTrajectoryControlReversed, stage.Player.userInfo!.currentLevel));
    }

    /// <summary>A new record would turn the direction of his aim round.</summary>
    [Fact]
    public void After_a_visitor_is_deleted_the_owner_of_the_computer_has_the_same_settings()
    {
        stage.Launch();
        stage.Until(() => !stage.Manager.IsLoading);
        UserInfo visitor = stage.Player.userInfo!;
        (visitor.owUDIDBackUP, visitor.musicOn, visitor.trajectroyReversed) = ("owner", false, false);

        stage.Manager.ResetGame();
        stage.Until(() => stage.Manager.gameLaunched);
        UserInfo owner = stage.Player.userInfo!;
        Assert.Equal(("owner", false, false), (owner.owUDID, owner.musicOn, owner.trajectroyReversed));
    }

    [Fact]
    public void After_a_reset_the_film_is_seen_again()
    {
        stage.Launch();
        stage.Until(() => !stage.Manager.IsLoading);
        // The doors wait for pictures, and are still closed when the first scene replaces them.
        stage.World.Screen.IsUpToDate = false;
        stage.Manager.ResetGame();
        // The film must really be playing before the cover is checked; a screen without a cover
        // would prove nothing earlier.
        stage.Until(() => stage.World.FindFirst<VideoPlayer>() is { IsPlaying: true });
        Assert.False(stage.World.Screen.IsCovered);
    }

    [Fact]
    public void The_walk_to_the_tailor_ends_in_the_hideout()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched && !stage.Manager.sceneSwitcher.IsChanging);
        stage.Scenes.Clear();

        stage.Manager.LoadScene(SceneNames.TailorShopSequence, "", LOADED_LEVEL_TYPE.NONE, 1.5f);
        // One request gives four entries: the walk, when it is over, asks for the hideout by
        // itself.
        stage.Until(() => stage.Scenes.Count == 4);

        Assert.Equal(["to TailorShopSequence", "TailorShopSequence", "to BaseBuilder", "BaseBuilder"], stage.Scenes);
    }

    [Fact]
    public void The_film_has_the_screen_until_it_is_over()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched && !stage.Manager.sceneSwitcher.IsChanging);
        SplashLoader splash = stage.World.Resources.Load<Template>("Prefabs/DevPrefabs/Splash")!.Build().Get<SplashLoader>()!;
        // The splash switches this node off and on again, so a plain node is enough to watch it.
        splash.mainCamera = new Node("the scene's camera");
        (bool wasSeen, bool isOver) = (false, false);
        splash.InitProcess(() => isOver = true);
        // The condition runs again and again while time passes, so it can also note a state that
        // is over by the end: film camera on, scene camera off.
        stage.Until(() =>
        {
            wasSeen |= splash is { videoCamera.Active: true, mainCamera.Active: false };
            return isOver;
        });
        // When the callback comes, the cameras must already have changed back, or the scene would
        // stay dark.
        Assert.Equal((true, false, true), (wasSeen, splash.videoCamera!.Active, splash.mainCamera.Active));
    }

    [Fact]
    public void The_splash_knows_a_longer_way_by_logo_and_street()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched && !stage.Manager.sceneSwitcher.IsChanging);
        SplashLoader splash = stage.World.Resources.Load<Template>("Prefabs/DevPrefabs/Splash")!.Build().Get<SplashLoader>()!;
        stage.Manager.splashContainer = splash.Node;
        int ends = 0;
        splash.InitProcess(() => ends++);
        stage.Until(() => ends == 1);

        // The longer way is started by hand as a routine. It ends in the callback that InitProcess
        // was given, hence a second count and not a new handler.
        splash.StartRoutine(splash.PlayTitleVideo());
        stage.Until(() => ends == 2);

        Assert.Equal("BackWalk", splash.heroAnim!.State);
    }

    /// <summary>
    /// The number in the code becomes the index of the next chapter, counted from zero: L1 gives 1
    /// and L9 gives 9. L10 stays at 9, the last index. L11, L2A and an empty code name no chapter
    /// and leave the player at 0.
    /// </summary>
    [Theory]
    [InlineData("L1", 1)]
    [InlineData("L9", 9)]
    [InlineData("L10", 9)]
    [InlineData("L11", 0)]
    [InlineData("L2A", 0)]
    [InlineData("", 0)]
    public void A_success_moves_the_menu_to_the_next_chapter(string level, int chapter)
    {
        // SetCurrentLevel needs only a player and a manager, so no launch is run.
        using var player = new PlayerStage();
        player.Manager.currentLevelCode = level;
        player.Manager.SetCurrentLevel();

        Assert.Equal(chapter, player.Player.userInfo!.currentLevel);
    }
}
