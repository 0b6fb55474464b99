/*
 * Covers the pause of a running mission: what stops, what a returning player finds, and what the
 * menu shows, saves and asks. Each test begins in a playable Level3, which the constructor loads,
 * and pauses through MainDriver, the back button or notices sent to the World. Input and time only
 * move on when the stage runs frames, so a press on back is followed by a wait before the result
 * is read.
 */
namespace Velbrand.Tests;

public sealed class PauseTests : IDisposable
{
    private readonly MissionStage stage = new();

    public PauseTests() => stage.Play("Level3", 3);

    private MainDriver Driver => stage.Mission.mainDriver!;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_mission_stands_still_and_then_goes_on_as_it_was(bool hadPausedTimers)
    {
        // Timers are held per owner. The pause menu may only give up its own hold, so with this
        // test as a second owner they are still paused after the menu has closed.
        if (hadPausedTimers)
            stage.Mission.timeManager.Pause(this);
        Driver.PauseGame();
        // A second call must not stack: one press on back is enough to undo both.
        Driver.PauseGame();
        Assert.Equal((0, true), (stage.World.Time.Scale, stage.World.Mixer.HidesBackground));
        Assert.True(stage.Mission.timeManager.IsPaused);

        stage.World.Touches.PressBack();
        stage.Wait(0.1f);
        Assert.Equal((1, false), (stage.World.Time.Scale, stage.World.Mixer.HidesBackground));
        Assert.Equal(hadPausedTimers, stage.Mission.timeManager.IsPaused);
        Assert.Null(stage.World.FindFirst<MenuScene>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_back_from_another_window_finds_the_pause_menu_and_a_dialogue_as_it_was(bool isTalking)
    {
        if (isTalking)
            DialogueController.instance!.DisplayDialogue(0, disableHUD: true, darkenScreen: true);
        stage.Wait(0.3f);
        stage.World.Tell(Notice.LostFocus);
        stage.World.Tell(Notice.WentToBackground);
        stage.World.Frame(0);
        // In a dialogue no pause menu opens, yet the timers are held while the window is away.
        // After the return the dialogue runs on at scale 1 with the timers free; without a
        // dialogue the menu is up, at scale 0 with the timers still held.
        Assert.Equal((!isTalking, true), (Driver.pauseScreen is not null, stage.Mission.timeManager.IsPaused));
        stage.World.Tell(Notice.CameBack);
        stage.World.Tell(Notice.GotFocus);
        Assert.Equal((isTalking ? 1 : 0, !isTalking), (stage.World.Time.Scale, stage.Mission.timeManager.IsPaused));
    }

    [Theory]
    [InlineData(Notice.LostFocus, Notice.WentToBackground)]
    [InlineData(Notice.WentToBackground, Notice.LostFocus)]
    public void No_countdown_ends_while_the_window_is_minimised_whatever_the_system_tells_first(Notice first, Notice second)
    {
        ServerTimer.Instance.ServerStartupTime = 1000;
        stage.Mission.timeManager.AddTimer(20, stage.Mission.LevelFailed);
        stage.World.Tell(first);
        stage.World.Tell(second);
        // The server's clock jumps by 600 while the window is away, far beyond the 20 of the
        // timer. If that counted, LevelFailed would be called in the second after the menu is
        // closed.
        ServerTimer.Instance.ServerStartupTime = 1600;
        stage.World.Tell(Notice.GotFocus);
        stage.World.Tell(Notice.CameBack);
        Driver.pauseScreen!.ResumeGame();
        stage.Wait(1);
        Assert.False(stage.Mission.HasFailed);
    }

    [Fact]
    public void The_menu_says_what_the_mission_asks_for_and_what_of_it_is_done()
    {
        stage.Wait(1);
        stage.Mission.objectiveController.UpdateObjective(ObjectiveType.kSearchLab);
        stage.Mission.objectiveController.UpdateObjective(ObjectiveType.CollectAllSafes);
        Driver.PauseGame();
        // Each row is compared as description, count and star. The laboratory row hides its count,
        // and a hidden count is read as empty text.
        Assert.Equal([("SEARCH THE LABORATORY COMPUTER.", "", true), ("STRIKE DOWN 5 GUARDS FROM BEHIND.", "0/5", false), ("OPEN ALL 3 SAFES.", "1/3", false)],
            Driver.pauseScreen!.objectives.Select(static row => (row.description.Text, row.count.Node.IsShown ? row.count.Text : "", row.star.Active)));
    }

    [Fact]
    public void The_way_to_aim_that_is_chosen_in_the_pause_outlives_a_power_cut()
    {
        Assert.True(UserInfo.LoadFromFile().trajectroyReversed);
        Driver.PauseGame();
        stage.Wait(0.1f);
        stage.Tap(Driver.pauseScreen!.trajectroyIcon.Node.Parent!.Area!);
        // Read from the file while the menu is still open: the tap itself has to save, not the
        // closing of the menu.
        Assert.False(UserInfo.LoadFromFile().trajectroyReversed);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_switch_for_the_full_screen_is_right_in_the_first_picture_of_the_menu(bool isWhole)
    {
        stage.World.Screen.IsWhole = isWhole;
        Driver.PauseGame();
        // No frame has run since PauseGame, so the switch must take its state while the menu is
        // being built.
        WholeScreenSwitch shown = stage.World.FindFirst<WholeScreenSwitch>()!;
        Assert.Equal((isWhole, !isWhole), (shown.whole.Active, shown.framed.Active));
    }

    [Fact]
    public void What_goes_on_behind_the_pause_menu_does_not_set_the_time_going()
    {
        Driver.PauseGame();
        // A pace set during the pause is kept for later: the scale stays 0 now and becomes 0.5,
        // not 1, when the menu closes.
        stage.Manager.timeManager.Pace = 0.5f;
        stage.Mission.timeManager.Pause(this);
        stage.Mission.timeManager.Resume(this);
        stage.World.Tell(Notice.LostFocus);
        stage.World.Tell(Notice.GotFocus);
        Assert.Equal((0, true), (stage.World.Time.Scale, stage.Mission.timeManager.IsPaused));
        stage.World.Touches.PressBack();
        stage.Wait(0.1f);
        Assert.Equal((0.5f, false), (stage.World.Time.Scale, stage.Mission.timeManager.IsPaused));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_restart_is_asked_for_and_begins_level7_with_its_first_part(bool isSure)
    {
        // Only the name is changed, Level3 stays loaded. A yes turns Level7_2 into Level7_1, sets
        // the scale back to 1 and starts the scene change; a no keeps both the name and the pause.
        stage.Manager.CurrentBaseName = "Level7_2";
        Driver.PauseGame();
        Driver.pauseScreen!.OnClickedRestartButton();
        AlertView alert = stage.Manager.uiManager.alertController.CurrentAlert!.Get<AlertView>()!;
        if (isSure)
            alert.OnRightButtonClick();
        else
            alert.OnLeftButtonClick();
        stage.World.Frame(0.02f);
        Assert.Equal(isSure, stage.Manager.sceneSwitcher.IsChanging);
        Assert.Equal(isSure ? "Level7_1" : "Level7_2", stage.Manager.CurrentBaseName);
        Assert.Equal(isSure ? 1 : 0, stage.World.Time.Scale);
    }

    [Theory]
    [InlineData(1, false, "quitAtCheckpoint")]
    [InlineData(0, false, "missionIsLost")]
    [InlineData(0, true, "TL72")] // he has won, and is only asked whether he is sure
    public void A_player_who_quits_is_told_what_he_loses(int retries, bool isNearlyWon, string result)
    {
        LocalizationManager.Instance.LoadLanguage(GameConstants.ENGLISH);
        // The checkpoint is saved in all three cases, so only the retries and IsNearlyWon decide
        // the text. With 0 retries the checkpoint no longer helps, and the mission counts as lost.
        stage.Mission.SaveCheckpoint(stage.Hero.Place);
        stage.Player.gameSession!.LevelRetryCount = retries;
        stage.Mission.IsNearlyWon = isNearlyWon;
        Driver.PauseGame();
        Driver.pauseScreen!.OnQuitButtonClick();
        string told = stage.Manager.uiManager.alertController.CurrentAlert!.Get<AlertView>()!.messageText.Text;
        Assert.EndsWith(LocalizationManager.Instance.GetText(result), told, StringComparison.OrdinalIgnoreCase);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Of_all_that_was_heard_only_his_yes_sounds_on_when_he_leaves(bool quits)
    {
        SoundSource source = AudioSources.Instance.uiAudio[1];
        var typing = new Clip("typing", Recording.Plain(new short[Mixer.Rate], 1));
        SoundManager.Instance.PlaySound(source, typing, isLoop: true, pitch: 1, volume: 1, uniqueLoop: false);
        Driver.PauseGame();
        if (quits)
            Driver.pauseScreen!.OnQuitButtonClick();
        else
            Driver.pauseScreen!.OnClickedRestartButton();
        AlertView question = stage.Manager.uiManager.alertController.CurrentAlert!.Get<AlertView>()!;
        stage.Wait(0.5f);
        stage.Tap(question.rightButtonText.Node.Area!);

        // Pausing and resuming the loops would bring back one that was merely paused, so this
        // shows that the typing was stopped for good. The sound on source 0 has to outlast the
        // same two calls.
        SoundManager.Instance.PauseAllLoops(true);
        SoundManager.Instance.PauseAllLoops(false);
        Assert.Equal((false, true), (source.IsPlaying, AudioSources.Instance.uiAudio[0].IsPlaying));
    }

    [Fact]
    public void An_alarm_that_began_in_silence_is_heard_once_the_sounds_are_on()
    {
        SettingsHandler.Change(static user => user.soundOn = false);
        SoundManager.Instance.UpdateAudioSettings();
        // The loop starts while sound is off. It has to be kept on a source all the same, since
        // nothing here starts it again after the sound is switched on.
        Sound.Loop("sfx_alarm");
        Driver.PauseGame();
        stage.Wait(0.1f);
        stage.Tap(Driver.pauseScreen!.soundOff.Parent!.Area!);
        stage.World.Touches.PressBack();
        stage.Wait(0.1f);
        SoundSource alarm = AudioSources.Instance.sfxAudio.Find(static source => source.Clip?.Name == "sfx_alarm")!;
        Assert.Equal((true, false, false, 1), (alarm.IsPlaying, alarm.IsPaused, alarm.Mute, alarm.Volume));
    }

    [Fact]
    public void A_lesson_about_weapons_still_holds_the_hero_after_a_pause()
    {
        stage.Play("Level1", 1);
        DialogueController talk = DialogueController.instance!;
        talk.DisplayDialogue(24, disableHUD: true);
        stage.Wait(0.1f);
        Assert.False(talk.isHUDActive);
        // One frame per round, for 12 seconds at most, until the dialogue lets the HUD come back.
        for (int i = 0; i < 600 && !talk.isHUDActive; i++)
            stage.Wait(0.02f);
        Assert.True(talk.displaying && Driver.CanPause);

        stage.World.Touches.PressBack();
        stage.Wait(0.1f);
        Assert.False(stage.Mission.inputController.IsEnabled);
        stage.World.Touches.PressBack();
        stage.Wait(0.1f);
        // Closing the menu gives back the input as a whole, but the lesson keeps its own hold on
        // movement until it is dismissed.
        Assert.Equal((true, false), (stage.Mission.inputController.IsEnabled, stage.Mission.inputController.MovementEnabled));
        talk.DismissDialogue(false);
        Assert.True(stage.Mission.inputController.MovementEnabled);
    }
}
