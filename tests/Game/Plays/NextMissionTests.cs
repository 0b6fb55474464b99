/*
 * Checks that campaign progress, chosen mode and one-time messages survive the way through menus,
 * missions and restarts. Each test first calls StartWith, which writes a player's progress
 * straight into the session, and then presses buttons by name, so each press needs the screen that
 * the one before it opened. WinFromBrief and PlayOnMap stop at the result screen, and the test
 * presses its own way out. A second StartProgram within a test plays the closing and reopening of
 * the program, after which only kept progress can satisfy the checks.
 */
namespace Velbrand.Tests;

/// <summary>What the menus promise is what is played next. Missions are won at once, all else is pressed.</summary>
public sealed class NextMissionTests : PlayedProgram
{
    [Fact]
    public void A_mission_keeps_its_mode_and_the_player_keeps_his()
    {
        StartWith(wonChapters: 10);
        menu.Press("settings");
        menu.Press("hardButton");
        menu.Press("Settings_Panel/stage/back");
        menu.Press("mode");
        menu.Press("choice/easy");
        menu.Press("startButton");
        WaitForMission();
        Assert.False(GameManager.Instance.hardLevelSelected);
        // The checkpoint gives the later press on "resume" a mission to go back to.
        game.Mission.SaveCheckpoint(game.Hero.Node.Place);
        menu.Press("exitButton");
        menu.Press("quitToMenu");
        menu.Press("right/button");
        WaitForMenu();
        // Easy was chosen for this one mission, so the menu must still show the hard mode set in
        // the settings.
        Assert.True(menu.Sees("mode/HardText"));

        menu.Press("Chapter10/tapToPlay");
        menu.Press("resume");
        WaitForMission();
        // The resumed mission stays easy although the menu stands on hard.
        Assert.False(GameManager.Instance.hardLevelSelected);
    }

    [Fact]
    public void The_last_chapters_played_from_the_hideout_leave_no_card_without_its_button()
    {
        // Eight wins leave chapter 9 open and unrated. Winning it opens chapter 10, which is then
        // played from the map and has no successor to move on to.
        StartWith(wonChapters: 8);
        menu.Press("Chapter9/tapToPlay");
        WinFromBrief();
        menu.Press("success/home");
        PlayOnMap(10);
        menu.Press("nextSuccessButton");
        WaitForMenu();
        Assert.True(menu.Sees("Chapter10/tapToPlay"));
    }

    [Fact]
    public void The_lock_that_falls_is_that_of_the_new_chapter()
    {
        StartWith(wonChapters: 4);
        menu.Press("Chapter5/tapToPlay");
        WinFromBrief();
        menu.Press("success/home");
        // Chapter 1 is now the last one played, but chapter 6 is the one newly opened, so a lock
        // chosen by the last mission would fall on the wrong card.
        PlayOnMap(1);
        menu.Press("nextSuccessButton");
        game.Until(() => menu.Sees("Chapter6/unlockAnimation"), 30, "sees the lock");
        menu.Press("Chapter6/tapToPlay");
        menu.Press("LevelSelectionScreenV2/stage/back");

        menu.Press("hideout");
        menu.Press("campaign");
        WaitForMenu();
        Assert.False(menu.Sees("Chapter6/unlockAnimation"));
    }

    [Fact]
    public void The_message_about_winning_everything_on_hard_appears_until_it_was_read_once()
    {
        StartWith(wonChapters: 10, onHard: true);
        game.Until(() => menu.Offers("right/button"), 40, "sees the message");
        // Restarting without pressing the button leaves the message unread, so it has to come
        // again.
        StartProgram();
        game.Until(() => menu.Offers("right/button"), 40, "sees it again");
        game.World.Touches.PressBack();
        menu.Press("hideout");
        menu.Press("campaign");
        WaitForMenu();
        // Gives a message time to turn up; without the wait the check for null could pass too
        // early.
        game.Wait(1);
        Assert.Null(GameManager.Instance.uiManager.alertController.CurrentAlert);
    }

    /// <summary>The ways out: a film, two films, a rope ladder.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(6)]
    public void Whoever_closes_the_program_after_the_end_of_a_mission_has_won_it(int chapter)
    {
        // For chapter 3 this lists L1 to L3 with L3 unrated and no L4, so the checks at the end
        // can't be met by the starting data.
        StartWith(wonChapters: chapter - 1);
        menu.Press($"Chapter{chapter}/tapToPlay");
        menu.Press("startButton");
        WaitForMission();
        game.Until(static () => DialogueController.instance is { isHUDActive: true, displaying: false }, 60, "has the controls");
        game.Mission.enemyController.DeleteEnemies();
        // Single throws unless exactly one way out is not a failing one.
        game.Hero.Node.Place = game.World.FindAll<MissionAchieved>().Single(static way => !way.IsLevelFail).Node.Place;
        game.Wait(2);
        // Proves that the program is closed before the mission counts as completed; otherwise the
        // test would only cover an ordinary win.
        Assert.False(game.Mission.missionCompleted);

        StartProgram();
        WaitForMenu();
        Assert.True(CampaignLevels.Level($"L{chapter}") is { levelRating.Length: > 0 });
        Assert.True(CampaignLevels.Level($"L{chapter + 1}") is { levelUnlocked: true });
    }

    /// <summary>The back key opens the pause menu while somebody speaks.</summary>
    [Theory]
    [InlineData("quitToMenu")]
    [InlineData("restart")]
    public void Whoever_leaves_a_mission_during_its_last_words_has_won_it(string way)
    {
        StartWith(wonChapters: 0);
        menu.Press("Chapter1/tapToPlay");
        menu.Press("startButton");
        WaitForMission();
        game.Until(() => menu.Offers("exitButton"), 120, "has seen the film");
        game.Hero.Node.Place = game.World.FindAll<MissionAchieved>().Single(static way => !way.IsLevelFail).Node.Place;
        game.Wait(1);
        game.World.Touches.PressBack();
        menu.Press(way);
        menu.Press("right/button");
        game.Wait(1);
        Assert.False(AudioSources.Instance.uiAudio[2].IsPlaying); // the song of a won mission
        Assert.True(CampaignLevels.Level("L1") is { levelRating.Length: > 0 });
        Assert.True(CampaignLevels.Level("L2") is { levelUnlocked: true });
    }

    [Fact]
    public void Whoever_closes_the_program_instead_of_reading_about_the_hard_mode_reads_it_the_next_day()
    {
        StartWith(wonChapters: 10, hasRead: false);
        game.Until(() => menu.Offers("HMInfoPopUp/okay"), 20, "hears of the hard mode");
        StartProgram();
        // The order matters, as each button belongs to the step that the previous one leads to.
        foreach (string button in (string[])["HMInfoPopUp/okay", "HMSettingsInfoPopUp/okay", "Settings_Panel/stage/back", "HMOkButton"])
            menu.Press(button);
        game.Wait(1);
        StartProgram();
        WaitForMenu();
        game.Wait(1);
        Assert.False(menu.Sees("HardModePopUp"));
    }

    private void StartWith(int wonChapters, bool onHard = false, bool hasRead = true)
    {
        StartProgram();
        LetHimHaveComeFar();
        // Counts from zero: four wins give 4, which is chapter 5. Ten wins are capped at 9, the
        // last chapter.
        Player.userInfo!.currentLevel = Math.Min(wonChapters, 9);
        Player.gameSession!.displayedHMPopUp = hasRead;
        // Lists the won chapters and the next open one, at most ten. Four wins give L1 to L4 rated
        // "B" and L5 with an empty rating, which means not yet won.
        Player.gameSession.episodeData[0].AllLevels = [.. Enumerable.Range(1, Math.Min(wonChapters + 1, 10)).Select(i => new LevelModel
        {
            objectCode = $"L{i}", levelUnlocked = true, isRecentlyunlocked = true, levelRating = i <= wonChapters ? "B" : "",
            hardLevelRating = onHard ? "C" : "",
        })];
        // In the other cases a message is expected, and the test waits for that itself.
        if (!onHard && hasRead)
            WaitForMenu();
    }

    /// <summary>
    /// Needs the briefing to be open. The finish is called directly, so nothing in the mission has
    /// to be played.
    /// </summary>
    private void WinFromBrief()
    {
        menu.Press("startButton");
        WaitForMission();
        game.Mission.ShowMissionFinishedScreen();
    }

    /// <summary>
    /// Starts from the hideout, where the map is reached, and always picks easy.
    /// </summary>
    private void PlayOnMap(int chapter)
    {
        menu.Press("scrollMenu/map");
        menu.Press("map/panel/sheet/open");
        game.Wait(8);
        menu.Press($"levels/L{chapter}");
        menu.Press("choice/easy");
        WinFromBrief();
    }
}
