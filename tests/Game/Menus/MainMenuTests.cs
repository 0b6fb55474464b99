/*
 * Plays the menus as a player would and checks what is shown, chosen, paid and saved. A test first
 * puts the session, the GameManager or the saved files into the state it needs, then taps, drags
 * or presses keys through MainMenuStage, and reads the result from the screens or the same shared
 * objects. Frames run only inside the stage's methods, 0.02 s each. What the menu settles while it
 * is being built needs the scene to be loaded again after the preparation.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

public sealed class MainMenuTests : IDisposable
{
    private readonly MainMenuStage stage = new();

    private UIManager Screens => stage.Screens;

    private GameSession Session => stage.Player.gameSession!;

    /// <summary>
    /// The stage keeps the first menu it has found. After loading the scene again, tests therefore
    /// look for the new one through the world.
    /// </summary>
    private MainMenu Menu => stage.Menu;

    /// <summary>
    /// The first card in the tree. Checkpoints that are meant to fit it are saved under the code
    /// L1.
    /// </summary>
    private ChapterBehaviour First => Menu.Node.GetBelow<ChapterBehaviour>()!;

    public void Dispose() => stage.Dispose();

    /// <summary>In capitals, as everything else is written, it could be another folder.</summary>
    [Fact]
    public void A_player_whose_saves_cannot_be_read_learns_in_which_folder_they_are()
    {
        (GameManager.Instance.gameLaunched, GameManager.Instance.IsLoading, stage.Player.isProgressLost) = (true, false, true);
        // The flags only set the scene; the alert is raised by the frames that follow.
        stage.Pass(0.1f);
        // The comparison minds capitals, and the line break before the path demands that the
        // folder stands on a line of its own.
        Assert.EndsWith($"\n{GameFiles.Persistent.Resolve(SavedFiles.Own)}", Screens.alertController.CurrentAlert!.Get<AlertView>()!.messageText.Text);
    }

    /// <summary>The player has made room, and would close the game in the belief that everything is saved.</summary>
    [Fact]
    public void A_player_whose_disk_is_full_once_more_is_told_again()
    {
        (GameManager.Instance.gameLaunched, GameManager.Instance.IsLoading) = (true, false);
        // Where a folder stands, the new file cannot be written.
        string disk = GameFiles.Persistent.Resolve("a.json.new");
        // Each round fails twice and then succeeds. Only the first failure is told; the successful
        // save ends the silence, which is why the second round must begin with an alert again.
        for (int i = 0; i < 2; i++)
        {
            Directory.CreateDirectory(disk);
            Assert.True(IsToldAfterSave());
            Assert.False(IsToldAfterSave());
            Directory.Delete(disk);
            Assert.False(IsToldAfterSave());
        }

        bool IsToldAfterSave()
        {
            GameFiles.Persistent.WriteText("a.json", "");
            stage.Pass(0.1f);
            bool isTold = Screens.alertController.CurrentAlert is not null;
            // Without this the alert would still be there at the next call and pass for a new one.
            Screens.AlertControllerInstance.RemoveAndDeQueueAlert();
            return isTold;
        }
    }

    [Theory]
    [InlineData(false, "quitGameInfo")]
    [InlineData(true, "notSaved")]
    public void Whoever_quits_reads_whether_his_progress_is_saved(bool isDiskFull, string expected)
    {
        if (isDiskFull)
            Directory.CreateDirectory(GameFiles.Persistent.Resolve("a.json.new"));
        // This save fails or succeeds according to the folder above, and the question about
        // quitting depends on how it ended.
        GameFiles.Persistent.WriteText("a.json", "");
        new BackButtonController().ShowQuitAlert();
        string told = Screens.alertController.CurrentAlert!.Get<AlertView>()!.messageText.Text;
        // Capitals are ignored because the alert may write its text in them, and only the end is
        // compared, so other words may come before it.
        Assert.EndsWith(LocalizationManager.Instance.GetText(expected), told, StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public void The_hero_walks_beside_the_chapter_in_an_upright_window_too()
    {
        const float swing = 2.5f;
        // The window changes after the menu has been built, so the town has to arrange itself anew
        // within the next 0.2 s.
        stage.World.Screen.Size = new(720, 1280);
        stage.Pass(0.2f);
        MenuTown town = stage.World.FindFirst<MenuTown>()!;
        Vector2 front = town.camera.ToScreen(town.sheets[4].Place + new Vector2(swing, 0));
        Area card = First.ChapterBorder!.Area;
        // From the window's left edge to the left edge of the card. Width is in units of the
        // interface and the middle in pixels, hence the scale on the half width.
        Assert.InRange(front.X, 0, card.ScreenMiddle.X - card.Width / 2 * stage.World.Screen.Scale);
    }

    [Fact]
    public void A_chapter_with_a_checkpoint_offers_to_go_on()
    {
        // Three things have to agree before the question appears: a readable record, at least one
        // retry and a session whose code fits the card. Tests further down take away one of them
        // at a time.
        ReloadLevelSession.SaveToFile(new());
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (2, "L1");
        First.OnChapterClick();
        Assert.True(Menu.resumePopUp.Node.IsShown);
        Assert.Equal("2", Menu.RetryCountText.Text);
        Assert.Equal(First.Node.Area!.ScreenMiddle, Menu.resumePopUp.ScreenMiddle);
    }

    /// <summary>Before the campaign is won the menu is always set to normal.</summary>
    [Fact]
    public void A_hard_mission_that_waits_says_so_and_begins_again_as_a_hard_one()
    {
        ReloadLevelSession.SaveToFile(new() { isHard = true });
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (2, "L1");
        stage.Tap(First.tapToPlay.Node);
        // The text is the only hint that the waiting mission is a hard one, since the menu itself
        // stands at normal.
        Assert.NotEmpty(Menu.waitingMode.Text);
        stage.Tap(Menu.resumePopUp.Node.Find("sheet/restart"));
        Assert.True(GameManager.Instance.hardLevelSelected);
        // Restart has chosen hard for this brief only; leaving the brief must bring normal back,
        // or the next mission would begin hard.
        stage.Tap(Screens.panelSwitcher.CurrentScreenObject!.Find("stage/back"));
        Assert.False(GameManager.Instance.hardLevelSelected);
    }

    [Fact]
    public void Whoever_taps_restart_and_comes_back_from_the_brief_can_still_go_on()
    {
        ReloadLevelSession.SaveToFile(new());
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (2, "L1");
        stage.Tap(First.tapToPlay.Node);
        // Restart only opens the brief. Record, retries and code must survive it, because the
        // second tap on the card below needs all three to offer the checkpoint again.
        stage.Tap(Menu.resumePopUp.Node.Find("sheet/restart"));
        Node brief = Screens.panelSwitcher.CurrentScreenObject!;
        Assert.Equal("LevelSelectionScreenV2", brief.Name);
        stage.Tap(brief.Find("stage/back"));
        stage.Tap(First.tapToPlay.Node);
        stage.Tap(Menu.resumePopUp.Node.Find("sheet/resume"));
        Assert.True(GameManager.Instance.ReloadGameplayFromSavePoint);
    }

    [Fact]
    public void Nobody_goes_on_from_a_record_that_cannot_be_read()
    {
        // An opening brace alone is not valid JSON. Retries and code fit the card, so the broken
        // record is the only reason not to ask.
        GameFiles.Persistent.WriteText(SavedFiles.Mission, "{");
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (2, "L1");
        stage.Tap(First.tapToPlay.Node);
        Assert.False(Menu.resumePopUp.Node.IsShown);
    }

    [Theory]
    [InlineData("""{"isHard": true}""", false, true)]
    [InlineData("""{"isHard": false}""", true, false)]
    [InlineData("{}", true, true)] // an older record does not know, but his session does
    public void A_mission_goes_on_as_hard_as_it_was_begun(string record, bool isHardChosen, bool expected)
    {
        GameFiles.Persistent.WriteText(SavedFiles.Mission, record);
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (2, "L1");
        // In the first two cases session and menu say the opposite of the record, so the result
        // can come only from the record. With the empty record it has to come from here.
        Session.HardModePlayed = GameManager.Instance.hardLevelSelected = isHardChosen;
        stage.Tap(First.tapToPlay.Node);
        stage.Tap(Menu.resumePopUp.Node.Find("sheet/resume"));
        Assert.Equal((true, expected), (GameManager.Instance.ReloadGameplayFromSavePoint, GameManager.Instance.hardLevelSelected));
    }

    [Theory]
    [InlineData("", false, false)]
    [InlineData("B", false, true)]
    [InlineData("", true, true)] // won before a new version added a chapter
    public void Hard_stays_chosen_only_when_the_campaign_is_won(string lastGrade, bool wasAnnounced, bool expected)
    {
        Session.displayedHMPopUp = wasAnnounced;
        // L10 counts as the last chapter. A grade there is enough, and so is an earlier
        // announcement; with neither, the hard mode set below must be dropped.
        Session.episodeData[0].AllLevels.Add(new() { objectCode = "L10", levelRating = lastGrade });
        Session.HardModePlayed = true;
        // The mode is settled while the menu comes up, so the session has to be ready before this.
        stage.World.Scenes.Load(SceneNames.MainMenu);
        stage.Pass(0.1f);
        Assert.Equal(expected, GameManager.Instance.hardLevelSelected);
    }

    [Fact]
    public void Finds_of_a_mission_that_he_has_left_are_saved_in_the_menu()
    {
        Session.level = 1;
        Session.allCollections.Add(new() { collectibleCode = "C7", collectCount = 1 });
        stage.World.Scenes.Load(SceneNames.MainMenu);
        stage.Pass(0.1f);
        // Reading the file again shows that the find was really written; the session in memory has
        // held it since the line above the reload.
        Assert.Single(GameSession.LoadFromFile().allCollections);
    }

    [Fact]
    public void A_checkpoint_of_another_chapter_is_not_offered()
    {
        // The session has come from another computer, where he played this chapter.
        ReloadLevelSession.SaveToFile(new() { level = "L4" });
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (2, "L1");
        // Retries and session both speak for L1, and only the record names L4. That one
        // contradiction must hold the question back.
        stage.Tap(First.tapToPlay.Node);
        Assert.False(Menu.resumePopUp.Node.IsShown);
    }

    [Fact]
    public void A_checkpoint_without_retries_is_not_offered()
    {
        ReloadLevelSession.SaveToFile(new());
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (0, "L1");
        stage.Tap(First.tapToPlay.Node);
        Assert.False(Menu.resumePopUp.Node.IsShown);
        // One entry means that the tap has opened a single screen and left nothing beneath it to
        // go back to.
        Assert.Single(Screens.panelSwitcher.ScreenTraceStack);
    }

    [Fact]
    public void A_look_at_another_chapter_leaves_the_checkpoint_alone()
    {
        ReloadLevelSession.SaveToFile(new());
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (2, "L4");
        stage.Tap(First.tapToPlay.Node);
        Assert.False(Menu.resumePopUp.Node.IsShown);
        Assert.Equal("LevelSelectionScreenV2", Screens.panelSwitcher.CurrentScreenObject!.Name);
        // Opening the brief of another chapter must delete neither the file nor the code: the
        // checkpoint of L4 is still worth resuming.
        Assert.Equal((true, "L4"), (ReloadLevelSession.HasSavedFile, Session.currentSavedLevelCode));
    }

    [Fact]
    public void The_back_key_closes_what_lies_on_top()
    {
        // Three layers are opened from the bottom up: settings, alert, news of a level. Each step
        // back may take away only the topmost one.
        Menu.ShowSettingsPanel();
        Screens.alertController.ShowCommonAlert("a", "b");
        GameManager.Instance.ShowLevelUpAlertWithInfo();
        stage.Back();
        Assert.Null(stage.World.FindFirst<LevelUpScreen>());
        Assert.NotNull(Screens.alertController.CurrentAlert);
        stage.Back();
        Assert.Null(Screens.alertController.CurrentAlert);
        Assert.True(Menu.settingsPanel.IsShown);
        stage.Back();
        Assert.False(Menu.settingsPanel.IsShown);
        // On the bare menu the first step back asks whether to quit and the second takes the
        // question away, which must not count as a yes. Only the third, answered by the right
        // button, ends the game.
        stage.Back();
        stage.Back();
        Assert.Null(Screens.alertController.CurrentAlert);
        Assert.False(stage.World.WantsToQuit);
        stage.Back();
        Screens.alertController.CurrentAlert!.Get<AlertView>()!.OnRightButtonClick();
        Assert.True(stage.World.WantsToQuit);
    }

    [Theory]
    [InlineData("Settings_Panel", "stage/sheet/pages/credits", "CreditsPanel")]
    [InlineData("Settings_Panel", "stage/sheet/pages/privacy", "PrivacyPanel")]
    [InlineData("Settings_Panel", "stage/sheet/pages/terms", "TermsPanel")]
    public void Back_leads_one_step_back(string screen, string door, string behind)
    {
        Screens.CreateScreen(screen);
        // The first round returns by the back key, the second by the arrow on the screen; both
        // have to end at the same place.
        for (int i = 0; i < 2; i++)
        {
            stage.Tap(Screens.panelSwitcher.CurrentScreenObject!.Find(door));
            Assert.Equal(behind, Screens.panelSwitcher.CurrentScreenObject!.Name);
            if (i == 0)
                stage.Back();
            else
                stage.Tap(Screens.panelSwitcher.CurrentScreenObject!.Find("stage/back"));
            Assert.Equal(screen, Screens.panelSwitcher.CurrentScreenObject!.Name);
        }
        // After two visits a single step leaves the settings. Had a visit left an entry behind, a
        // screen would still be open here.
        stage.Back();
        Assert.Null(Screens.panelSwitcher.CurrentScreenObject);
    }

    [Fact]
    public void The_pages_of_a_screen_are_turned_back_first()
    {
        Menu.ShowCollections();
        CollectionsPanel panel = stage.World.FindFirst<CollectionsPanel>()!;
        panel.ShowCollectionScreen(2);
        stage.Back();
        Assert.True(panel.homeScreen.IsShown);
        // Called directly and not tapped, because the collections still lie over the card.
        First.OnChapterClick();
        LevelScreen brief = stage.World.FindFirst<LevelScreen>()!;
        // Turns the brief to its second page, so it takes two steps to leave: one to the first
        // page, one out of the brief.
        brief.NextClick();
        stage.Back();
        Assert.True(brief.LevelInfoPanel.IsShown);
        stage.Back();
        Assert.False(brief.Node.IsShown);
    }

    [Theory]
    [InlineData(false, "hard")]
    [InlineData(true, "easy")]
    public void A_look_at_the_other_mode_changes_nothing(bool isHard, string other)
    {
        // With grades in L1 and L10 the campaign is won, so both modes are open to him and neither
        // is reset.
        Session.episodeData[0].AllLevels =
            [new() { objectCode = "L1", levelUnlocked = true, levelRating = "B" }, new() { objectCode = "L10", levelRating = "B" }];
        GameManager.Instance.SetMode(isHard);
        stage.Tap(Menu.Node.Find("player/mode"));
        stage.Pass(0.2f);
        stage.Tap(Menu.difficultyPanel!.Node.Find($"sheet/choice/{other}"));
        Assert.Equal((!isHard, !isHard), (GameManager.Instance.hardLevelSelected, Menu.HardText.Active));
        LevelScreen brief = Screens.panelSwitcher.CurrentScreenObject!.Get<LevelScreen>()!;
        // The dot in the title stands there only in hard mode, so the brief itself has to show the
        // mode that was looked at.
        Assert.Equal(!isHard, brief.chapterText!.Text.Contains('·'));
        stage.Tap(Screens.panelSwitcher.CurrentScreenObject!.Find("stage/back"));
        Assert.Equal((isHard, isHard), (GameManager.Instance.hardLevelSelected, Menu.HardText.IsShown));
        // The chapter is opened once more by its card, to make sure that the mode he had before
        // also reaches the brief.
        stage.Tap(First.tapToPlay.Node);
        Assert.Equal(isHard, GameManager.Instance.hardLevelSelected);
    }

    /// <summary>The lock falls after two seconds, and the effect takes two more.</summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(3)]
    [InlineData(5)]
    public void A_new_chapter_can_be_played_whenever_the_mode_was_looked_at(float moment)
    {
        Session.episodeData[0].AllLevels.Add(new() { objectCode = "L2", levelUnlocked = true });
        (GameManager.Instance.recentCompletedLevel, GameManager.Instance.showChapterUnlockAnimation) = (1, true);
        stage.Player.userInfo!.currentLevel = 1;
        stage.World.Scenes.Load(SceneNames.MainMenu);
        // The three moments lie before the fall of the lock (0.5 s), during the effect (3 s) and
        // after its end at 4 s (5 s).
        stage.Pass(moment);
        MainMenu menu = stage.World.FindFirst<MainMenu>()!;
        stage.Tap(menu.Node.Find("player/mode"));
        stage.Back();
        stage.Pass(5);
        // Chapter 2 alone may be ready to tap: opening and closing the question must neither stop
        // the unlocking nor bring back the button of another card.
        Assert.Equal([2], menu.Node.GetAllBelow<ChapterBehaviour>().Where(static card => card.tapToPlay.Node.IsShown)
            .Select(static card => card.chapterIndex));
    }

    /// <summary>A player who goes to the hideout before the lock has fallen sees it the next time; others have seen it.</summary>
    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(2.5f, false)]
    public void A_lock_falls_once(float moment, bool isToCome)
    {
        Session.episodeData[0].AllLevels.Add(new() { objectCode = "L2", levelUnlocked = true });
        (GameManager.Instance.recentCompletedLevel, GameManager.Instance.showChapterUnlockAnimation) = (1, true);
        stage.World.Scenes.Load(SceneNames.MainMenu);
        stage.Pass(moment);
        // This tap leaves for another scene, which is why no menu is found 1.5 s later. The flag
        // belongs to the GameManager and outlives the scene: still set after 0.2 s, cleared after
        // 2.5 s.
        stage.Tap(stage.World.FindFirst<MainScene>()!.Node);
        stage.Pass(1.5f);
        Assert.Null(stage.World.FindFirst<MainMenu>());
        Assert.Equal(isToCome, GameManager.Instance.showChapterUnlockAnimation);
    }

    [Fact]
    public void Enter_closes_the_news_of_a_new_level()
    {
        GameManager.Instance.ShowLevelUpAlertWithInfo();
        stage.Pass(0.1f);
        stage.PressEnter();
        Assert.Null(stage.World.FindFirst<LevelUpScreen>());
    }

    [Fact]
    public void Enter_presses_the_bright_button_of_a_page_unless_several_stand_out()
    {
        Session.armoryData.UnlockArmory(Constants.GUN);
        (Session.intel, long had) = (5000, 5000);
        Menu.ShowArmoryPanel();
        stage.Pass(1);
        stage.PressEnter();
        // He could pay, yet Enter buys nothing, because the armoury has more than one bright
        // button and none of them may be picked for him.
        Assert.Equal(had, Session.intel);
        stage.Back();
        stage.Pass(1);
        stage.PressEnter();
        // Back on the menu the same key has one clear target and opens the brief.
        Assert.Equal("LevelSelectionScreenV2", Screens.panelSwitcher.CurrentScreenObject?.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lock_falls_when_the_player_can_see_it(bool isInArmory)
    {
        Session.episodeData[0].AllLevels.Add(new() { objectCode = "L2", levelUnlocked = true });
        (GameManager.Instance.recentCompletedLevel, GameManager.Instance.showChapterUnlockAnimation) = (1, true);
        stage.World.Scenes.Load(SceneNames.MainMenu);
        stage.Pass(0.5f);
        if (isInArmory)
            stage.World.FindFirst<MainMenu>()!.ShowArmoryPanel();
        else
            GameManager.Instance.ShowLevelUpAlertWithInfo();
        // Five times as long as the lock needs in open view. Whatever covers the menu has to hold
        // the fall back, not merely hide it.
        stage.Pass(10);
        ChapterBehaviour next = stage.World.FindFirst<MainMenu>()!.Node.GetAllBelow<ChapterBehaviour>().First(static card => card.chapterIndex == 2);
        Assert.False(next.unlockedChapter.Active);
        stage.Back();
        // One second is enough here, although the lock otherwise waits for two.
        stage.Pass(1);
        Assert.True(next.unlockedChapter.Active);
        // A size near zero shows that the lock has gone through its animation and was not just
        // switched off.
        Assert.InRange(next.unlockAnimation.Find("lock")!.Scale.X, 0, 0.1f);
    }

    /// <summary>Progress of another computer would cover the moment, or load the menu again.</summary>
    [Fact]
    public void A_lock_falls_before_the_menu_turns_to_anything_else()
    {
        Session.episodeData[0].AllLevels.Add(new() { objectCode = "L2", levelUnlocked = true });
        (GameManager.Instance.recentCompletedLevel, GameManager.Instance.showChapterUnlockAnimation) = (1, true);
        stage.World.Scenes.Load(SceneNames.MainMenu);
        // At 3 s the lock has fallen but its effect still runs until 4 s, so the menu must not yet
        // count as idle. At 8 s it does.
        stage.Pass(3);
        Assert.False(GameManager.Instance.IsIdleInMenu);
        stage.Pass(5);
        Assert.True(GameManager.Instance.IsIdleInMenu);
    }

    [Theory]
    [InlineData(9, 5, true)]
    [InlineData(5, 9, false)]
    [InlineData(0, 40, true)]
    public void The_mark_on_the_ranking_says_which_way_he_went(int before, int now, bool isUp)
    {
        // A new player has no use of this button yet, so it is switched on by hand.
        Menu.leaderBoardButton.Node.Active = Menu.leaderBoardButton.Interactable = true;
        (Session.lbResponseRecieved, Session.oldUserRank, Session.userRank) = (true, before, now);
        // A smaller rank is the better one: from 9 to 5 is up, from 5 to 9 down. Zero stands for
        // no rank before, so 0 to 40 is up as well. Exactly one of the marks may show.
        GameManager.Instance.UpdateLeaderBoardBadge!();
        Assert.Equal((isUp, !isUp), (Menu.rankUp.IsShown, Menu.rankDown.IsShown));
    }

    /// <summary>It lay on its card, far beside the picture, and left all of the menu dark.</summary>
    [Fact]
    public void The_question_how_hard_closes_when_he_turns_to_another_chapter()
    {
        stage.Tap(Menu.Node.Find("player/mode"));
        Assert.True(Menu.difficultyPanel!.Node.IsShown);
        // The finger moves in five steps over several frames, so this is a drag and no tap on the
        // card or the button.
        stage.Drag(First.Node, Menu.Node.Find("player/mode")!);
        Assert.False(Menu.difficultyPanel.Node.IsShown);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_card_in_the_middle_asks_how_hard(bool isWon)
    {
        // A grade in the first chapter is all that the choice of hard asks for here; an empty one
        // means not yet won.
        Session.episodeData[0].AllLevels[0].levelRating = isWon ? "C" : "";
        stage.Tap(Menu.Node.Find("player/mode"));
        stage.Back();
        Assert.False(Menu.difficultyPanel!.Node.IsShown);
        stage.Tap(Menu.Node.Find("player/mode"));
        stage.Pass(0.2f);
        Assert.Equal(First.Node.Area!.ScreenMiddle, Menu.difficultyPanel.ScreenMiddle);
        stage.Tap(Menu.difficultyPanel.Node.Find("sheet/choice/hard"));
        Assert.Equal(isWon, GameManager.Instance.hardLevelSelected);
        // When hard is refused, no brief opens either, so he cannot slip into a normal mission
        // that he has not chosen.
        Assert.Equal(isWon ? "LevelSelectionScreenV2" : null, Screens.panelSwitcher.CurrentScreenObject?.Name);
    }

    [Fact]
    public void What_is_locked_says_what_is_missing()
    {
        ChapterBehaviour second = Menu.Node.GetAllBelow<ChapterBehaviour>().First(static card => card.chapterIndex == 2);
        stage.Tap(second.lockedChapter.Find("shade"));
        Assert.NotNull(Screens.alertController.CurrentAlert);
        stage.Back();
        Menu.ShowSettingsPanel();
        stage.Pass(0.2f);
        // The second way to the hard mode, through the settings, has to refuse in the same manner:
        // with an alert and without changing the mode.
        stage.Tap(Menu.settingsPanel.Find("stage/sheet/hardButton"));
        Assert.NotNull(Screens.alertController.CurrentAlert);
        Assert.False(GameManager.Instance.hardLevelSelected);
    }

    [Fact]
    public void Quests_of_the_player_are_copies_and_pay_once()
    {
        // Opening the page fills the session's list from the known quests; without it there would
        // be no first quest to take below.
        Menu.ShowAchievements();
        QuestModal quest = Session.questsList[0];
        Assert.Equal(GameManager.Instance.owDataHolder.questsInfo.Count, Session.questsList.Count);
        (quest.currentCount, quest.isCompleted) = (quest.totalCount, true);
        // The quest was completed in the session only. If both lists shared their objects, the
        // game's own data would now hold a completed quest.
        Assert.False(GameManager.Instance.owDataHolder.questsInfo.Exists(static known => known.isCompleted));

        // Rows are made from the state of the quests, so they are loaded again after the change.
        Menu.LoadAchievements();
        QuestItemView row = Menu.Node.GetAllBelow<QuestItemView>().First(view => view.rewardModal == quest);
        long before = stage.Player.intel;
        row.CollectAction(0);
        // The second call stands for a quick second tap. It must pay nothing, or the sum below
        // would contain the reward twice.
        row.CollectAction(0);
        Assert.Equal(before + quest.reward!.intel, stage.Player.intel);
    }

    [Fact]
    public void An_award_that_only_another_version_has_waits_for_it_and_takes_no_place_here()
    {
        // Neither code is known here. One award is already won, the other has the type that is
        // counted next.
        Session.questsList = [new() { questCode = "won elsewhere", isCompleted = true }, new() { questCode = "begun elsewhere", questType = (int)QuesTypes.kBreakGlass, currentCount = 3 }];
        QuestManager.Count(QuesTypes.kBreakGlass);
        Menu.ShowAchievements();
        // Both sides are sorted, so this checks which awards have a row and not their order.
        Assert.Equal(GameManager.Instance.owDataHolder.questsInfo.Select(static quest => quest.questCode).Order(),
            Menu.Node.GetAllBelow<QuestItemView>().Select(static row => row.rewardModal!.questCode).Order());
        // The won one cannot be collected, and the begun one stays at 3 although its type was just
        // counted. Both remain in the session, untouched for the version that knows them.
        Assert.Equal((false, 3, false), (Session.questsList[0].CanCollect, Session.questsList[1].currentCount, Session.questsList[1].isCompleted));
    }

    [Fact]
    public void An_award_that_asks_for_less_than_before_is_earned_by_what_he_has_done()
    {
        GameManager.Instance.questManager!.SyncAllQuests();
        QuestModal quest = Session.questsList.Find(static quest => quest.questType == (int)QuesTypes.kBreakGlass)!;
        quest.currentCount = 4;
        // The demand falls to 3 when 4 are already done. Nothing more is counted afterwards:
        // opening the page has to notice it.
        GameManager.Instance.owDataHolder.questsInfo.Find(known => known.questCode == quest.questCode)!.totalCount = 3;
        Menu.ShowAchievements();
        Assert.True(quest.CanCollect);
    }

    [Fact]
    public void An_award_waits_until_all_of_it_fits_into_the_storage()
    {
        (QuestModal quest, QuestItemView row) = EarnAwardWithoutRoom();
        stage.Tap(row.collectButton.Node);
        // The alert is answered so that it no longer lies over the button for the second attempt.
        stage.Tap(Screens.alertController.CurrentAlert!.Get<AlertView>()!.rightButtonText.Node);

        stage.Player.intel = 0;
        stage.Tap(row.collectButton.Node);
        // An award pays once. Had the first tap already used it up, the second would add nothing
        // and he would stand at 0.
        Assert.Equal((quest.reward!.intel, true), (stage.Player.intel, quest.rewardsCollected));
    }

    [Fact]
    public void An_award_waits_for_no_purchase_when_everything_is_bought()
    {
        PlayedGame.MarkReached(GameConstants.LAST_CHAPTER);
        stage.Player.KeepChapterWeapons();
        // A weapon's level equal to the number of its steps is the highest, so with all weapons
        // owned nothing is left to spend on and waiting for room would never end.
        foreach (ArmoryModel weapon in Session.armoryData.allArmories)
            weapon.objectLevel = GameManager.Instance.owDataHolder.GetArmory(weapon.objectCode)!.armoryLevelData.Length;
        (QuestModal quest, QuestItemView row) = EarnAwardWithoutRoom();
        stage.Tap(row.collectButton.Node);
        // Collected at the first tap with the storage still one short of full, and no alert to
        // answer.
        Assert.True(quest.rewardsCollected);
    }

    /// <summary>
    /// Hands out a completed quest and its row while the storage has room for 1 more. The page is
    /// opened first, since that fills the list, and loaded again at the end, since rows show the
    /// state they were built with.
    /// </summary>
    private (QuestModal Quest, QuestItemView Row) EarnAwardWithoutRoom()
    {
        Menu.ShowAchievements();
        QuestModal quest = Session.questsList[0];
        (quest.currentCount, quest.isCompleted) = (quest.totalCount, true);
        stage.Player.intel = stage.Player.totalIntelStorage - 1;
        Menu.LoadAchievements();
        stage.Pass(0.1f);
        return (quest, Menu.Node.GetAllBelow<QuestItemView>().First(view => view.rewardModal == quest));
    }

    [Fact]
    public void Back_leads_from_somebodys_things_to_the_overview_and_then_to_the_menu()
    {
        Menu.ShowCollections();
        stage.Pass(0.04f);
        CollectionsPanel panel = stage.World.FindFirst<CollectionsPanel>()!;
        // The step back has to see the open page before the panel: one step for the page, a second
        // for the panel.
        panel.ShowCollectionScreen(6);
        stage.Back();
        Assert.True(panel.homeScreen.IsShown);
        stage.Back();
        Assert.False(panel.Node.IsShown);
    }

    /// <summary>The arrow that leaves a screen lies over the player's level, and a tap on the guide's page closes it.</summary>
    [Fact]
    public void Whoever_double_clicks_everything_gets_where_a_single_click_leads()
    {
        Node buttons = Menu.Node.Find("buttons")!;
        stage.DoubleClick(buttons.Find("guide"));
        Assert.Equal("HelpScreen", Screens.panelSwitcher.CurrentScreenObject?.Name);
        stage.Back();
        stage.Back();
        stage.DoubleClick(buttons.Find("settings"));
        // The second click lands 0.3 s later where the arrow was, now on the menu beneath. It must
        // open nothing, or a screen would be found below.
        stage.DoubleClick(Screens.panelSwitcher.CurrentScreenObject!.GetBelow<DismissPanel>()!.Node);
        Assert.Null(Screens.panelSwitcher.CurrentScreenObject);
    }

    /// <summary>Beside the question lies what closes it.</summary>
    [Fact]
    public void Whoever_double_clicks_a_chapter_with_a_checkpoint_is_asked_whether_to_go_on()
    {
        ReloadLevelSession.SaveToFile(new());
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (2, "L1");
        // The question appears over the card, so the second click falls on the question itself and
        // must neither close nor answer it.
        stage.DoubleClick(First.tapToPlay.Node);
        Assert.True(Menu.resumePopUp.Node.IsShown);
    }

    [Fact]
    public void A_collection_without_its_last_thing_pays_nothing()
    {
        Session.allCollections.AddRange([new() { collectibleCode = "C20" }, new() { collectibleCode = "C21" }]);
        Menu.ShowCollections();
        CollectionsPanel panel = stage.World.FindFirst<CollectionsPanel>()!;
        stage.Pass(0.04f);
        // The two finds added above do not complete the set on this page, so the button that pays
        // must stay away and not merely refuse.
        panel.ShowCollectionScreen(6);
        Assert.False(panel.collectButton.Node.IsShown);
    }

    /// <summary>
    /// One letter before the sign is enough, and so are several dots behind it. Refused are a host
    /// without a dot, nothing before the sign, and a second sign.
    /// </summary>
    [Theory]
    [InlineData("a@bc.de", true)]
    [InlineData("ab@mail.example.org", true)]
    [InlineData("ab@c", false)]
    [InlineData("@mail.com", false)]
    [InlineData("a@b@mail.com", false)]
    public void Ordinary_addresses_are_accepted(string address, bool expected) => Assert.Equal(expected, SettingsHandler.IsAddress(address));
}
