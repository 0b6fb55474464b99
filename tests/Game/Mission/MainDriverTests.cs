/*
 * Checks what the player sees and hears around a mission through MainDriver: films, dialogues,
 * pop-ups, the objectives panel, clocks, counters and the ways out. A test plays a level on its
 * MissionStage, triggers something on the driver, the mission or the dialogues, lets time run with
 * Wait and reads nodes, texts and flags. Begin goes through the opening of a level, and AskMentor
 * and PressBack act through touch input. Many cases are about two messages that compete for the
 * screen, so the length of the waits and the order of the calls are part of what is tested.
 */
using Velbrand.Engine.Tests;

namespace Velbrand.Tests;

public sealed class MainDriverTests : IDisposable
{
    private readonly MissionStage stage = new();

    /// <summary>
    /// Read anew at each use, so a test gets the driver of the mission being played; it needs a
    /// level to have been loaded.
    /// </summary>
    private MainDriver Driver => stage.Mission.mainDriver!;

    private static DialogueController Dialogues => DialogueController.instance!;

    /// <summary>
    /// Relies on the streak being zero when the stage is new, so it tells whether a win was
    /// recorded since the test began.
    /// </summary>
    private bool IsWon => stage.Player.gameSession!.campaignWinStreakCount > 0;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_chapter_begins_with_its_film_and_then_gives_the_controls()
    {
        Begin("Level6", 6);
        // The opening is sampled twice: after 1 s the film is being prepared but not shown, and
        // after 2.5 s it runs while the controls are still withheld.
        stage.Wait(1);
        // Reading it takes a while: the screen is not to stay black for that.
        Assert.True(Driver is { showingCutscene: false, videoPreparing: true } && Driver.Node.Get<VideoPlayer>()!.IsPrepared);
        stage.Wait(1.5f);
        Assert.True(Driver is { showingCutscene: true, films.videoCamera.Node.Active: true, isEngageButtonClicked: false });
        Assert.False(Driver.skipButton.Active);

        // Called twice on purpose: a second skip while the first is still taking effect must not
        // upset the change to the game, nor note the film twice, as the single code at the end
        // shows.
        Driver.SkipVideoAction();
        Driver.SkipVideoAction();
        stage.Wait(3);
        Assert.True(Driver is { showingCutscene: false, mainCamera.Node.Active: true, isEngageButtonClicked: true });
        Assert.True(Dialogues.isHUDActive);
        Assert.True(Driver.objectives.campaignObjectivesPopUp.Active);
        Assert.Equal(["L6_1"], stage.Player.gameSession!.cutSceneCodes);
    }

    /// <summary>
    /// In the cut-scene that opens the chapter the key does nothing, then skips it where that is offered; in the dialogue after it, it pauses.
    /// </summary>
    [Fact]
    public void The_back_key_skips_a_film_and_stops_a_talk()
    {
        Begin("Level6", 6);
        stage.Wait(2.5f);
        // The skip button is not shown yet, so the key must neither end the film nor open the
        // pause screen.
        PressBack();
        Assert.True(Driver is { showingCutscene: true, pauseScreen: null });
        // Shown by hand instead of waiting for it; from here on the key skips.
        Driver.skipButton.Active = true;
        PressBack();
        stage.Wait(3);
        Assert.True(Driver is { showingCutscene: false, isEngageButtonClicked: true, pauseScreen: null });
        Dialogues.DisplayDialogue(0, disableHUD: true, darkenScreen: true);
        stage.Wait(0.5f);
        PressBack();
        Assert.NotNull(Driver.pauseScreen);
        // The key must stop at the pause screen and not leave the mission.
        Assert.False(stage.Manager.sceneSwitcher.IsChanging);
    }

    /// <summary>The news of the checkpoint had to wait for that of the fight, and the panel slides in a second after an objective was reached.</summary>
    [Fact]
    public void Whoever_dies_as_he_gets_somewhere_reads_only_that()
    {
        stage.Play("Level3", 3);
        stage.Wait(1);
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        Driver.ShowCheckPointPopUp();
        stage.Mission.objectiveController.UpdateObjective(ObjectiveType.CollectAllSafes);
        // A hit of ten million kills him at once, while the news of the checkpoint and of the
        // objective are both still pending.
        stage.Mission.playerController.CheckAndDie(new(10_000_000));
        Assert.True(stage.Mission.HasFailed);
        // Looks every 0.1 s for 2 s, because a message that flashed up and went again would escape
        // a single check at the end.
        for (float waited = 0; waited < 2; waited += 0.1f)
        {
            stage.Wait(0.1f);
            Assert.Empty(stage.World.FindAll<QuestPopUp>());
            Assert.False(Driver.objectives.campaignObjectivesPopUp.Active);
        }
    }

    [Fact]
    public void The_news_of_a_checkpoint_unfolds_and_folds_up_before_it_goes()
    {
        stage.Play("Level3", 3);
        stage.Wait(1);
        Driver.ShowCheckPointPopUp();
        List<float> heights = [];
        // Takes the height of the plate every 0.04 s until the pop-up has left the scene, which
        // also ends the loop.
        while (stage.World.FindFirst<QuestPopUp>() is { questDescription.Node.Parent: { } plate })
        {
            stage.Wait(0.04f);
            heights.Add(plate.Scale.Y);
        }
        // The first sample catches the plate still unfolding and the last one nearly folded up. In
        // between, 45 to 60 samples at full height mean 1.8 to 2.4 s of reading time.
        Assert.InRange(heights[0], 0, 0.9f);
        // Long enough to be read.
        Assert.InRange(heights.Count(static height => height == 1), 45, 60);
        Assert.InRange(heights[^1], 0, 0.1f);
    }

    /// <summary>He touches both just as the screen turns dark.</summary>
    [Fact]
    public void What_is_reached_and_found_right_before_a_film_is_told_when_the_game_is_seen_again()
    {
        stage.Play("Level3", 3);
        stage.Wait(12);
        Driver.PlayVideo("L6_2");
        // Both messages come right after the film was started, with no time in between, so they
        // have to be kept until it is over.
        Driver.ShowCheckPointPopUp();
        Driver.ShowFind("C15");
        stage.Wait(3);
        Driver.SkipVideoAction();
        // Remembers the notes already seen: one that stays for many samples is counted once, and
        // the screen is checked at its first appearance.
        List<QuestPopUp> told = [];
        for (float waited = 0; waited < 9; waited += 0.1f)
        {
            stage.Wait(0.1f);
            if (stage.World.FindFirst<QuestPopUp>() is not { } note || told.Contains(note))
                continue;
            told.Add(note);
            Assert.True(Driver is { canvas.On: true, cutsceneBgFadeImage.Node.Active: false });
        }
        // Neither message may be lost, and neither may be told twice.
        Assert.Equal(2, told.Count);
    }

    /// <summary>Somebody was still speaking.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void What_is_told_after_the_end_of_a_mission_leaves_its_report_readable(bool isAward)
    {
        stage.Play("Level3", 3);
        stage.Wait(1);
        Dialogues.DisplayDialogue(0);
        if (isAward)
            QuestManager.Count(QuesTypes.kHackCamera, 3);
        else
            Driver.ShowFind("C15");
        stage.Wait(1);
        stage.Mission.MissionAchieved();
        stage.Wait(1.5f);
        Area note = stage.World.FindFirst<QuestPopUp>()!.Node.Area!, report = stage.World.FindFirst<MissionCompleteScene>()!.successReport.Node.Area!;
        // Heights on the screen grow upwards, so the note's middle has to lie below the lower edge
        // of the report. Height is unscaled while ScreenMiddle is in pixels, hence the factor: a
        // middle of 400, a height of 300 and a scale of 1.5 put that edge at 400 - 225 = 175.
        Assert.InRange(note.ScreenMiddle.Y, 0, report.ScreenMiddle.Y - report.Height / 2 * stage.World.Screen.Scale);
    }

    [Fact]
    public void The_panel_counts_the_safes_ticks_them_off_and_then_says_what_is_next()
    {
        stage.Play("Level3", 3);
        stage.Wait(12);
        ObjectiveSlide panel = Driver.objectives;
        var seen = new List<(string, bool)>();
        // Each safe is checked 2 s after it was opened. The extra wait after the first puts the
        // second 3.5 s behind it, and the panel must still speak of the safes then.
        for (int i = 0; i < 3; i++)
        {
            stage.Mission.objectiveController.UpdateObjective(ObjectiveType.CollectAllSafes);
            stage.Wait(2);
            Assert.Equal((true, "• OPEN ALL 3 SAFES."), (panel.campaignObjectivesPopUp.Active, panel.dalmerHint.Text));
            seen.Add((panel.dalmerHint2.Text, panel.tick.Active));
            // The second safe comes just before the panel would say what is next.
            if (i == 0)
                stage.Wait(1.5f);
        }
        Assert.Equal([("1/3", false), ("2/3", false), ("3/3", true)], seen);
        // Five seconds after the last safe the panel has moved on by itself, and the tick went
        // with the finished objective.
        stage.Wait(3);
        Assert.Equal((true, "• SEARCH THE LABORATORY COMPUTER.", false), (panel.campaignObjectivesPopUp.Active, panel.dalmerHint.Text, panel.tick.Active));
    }

    /// <summary>The news of a checkpoint makes room for that of the fight.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Whoever_is_detected_as_he_earns_an_award_can_read_both(bool isAward)
    {
        stage.Play("Level3", 3);
        stage.Wait(1);
        Area detected = Driver.banners.playerDetectedText.Area!;
        // Taken before anything is shown, to tell later whether the banner has moved aside.
        float usual = detected.ScreenMiddle.Y;
        if (isAward)
            QuestManager.Count(QuesTypes.kHackCamera, 3);
        else
            Driver.ShowCheckPointPopUp();
        stage.Wait(0.8f);
        // Makes sure that the pop-up is on the screen when the fight begins; without it there
        // would be nothing to make room for.
        Assert.NotNull(stage.World.FindFirst<QuestPopUp>());
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        stage.Wait(0.7f);
        Assert.True(detected.Node.IsShown);
        // An award stays, so the banner has to keep its middle at least 60 pixels below it. The
        // news of a checkpoint gives way instead, and the banner appears at its usual height.
        if (isAward)
            Assert.InRange(detected.ScreenMiddle.Y, 0, stage.World.FindFirst<QuestPopUp>()!.Node.Area!.ScreenMiddle.Y - 60);
        else
            Assert.Equal(usual, detected.ScreenMiddle.Y, 1f);
    }

    /// <summary>Any lower, the banner would cover the icon over the guard.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(960, 720)]
    [InlineData(1720, 720)]
    public void Whoever_is_detected_while_somebody_speaks_reads_it_right_below(int width, int height)
    {
        // Set before the level is loaded, so that it opens at this size. The three cases are 16:9,
        // 4:3 and a very wide screen.
        stage.World.Screen.Size = new(width, height);
        stage.Play("Level3", 3);
        stage.Wait(1);
        Dialogues.DisplayDialogue(0);
        stage.Wait(1);
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        stage.Wait(0.7f);
        Area detected = Driver.banners.playerDetectedText.Area!;
        Area speech = stage.World.FindAll<DialogueBox>().Single(static box => box.Node.IsShown).Node.Area!;
        // Dividing by the scale turns pixels into the units of Height. Taking off half of both
        // heights leaves the gap between the edges: a way of 150 with heights of 120 and 60 leaves
        // 60. Below 0 the two would overlap, and above 100 the banner would hang too low.
        float way = (speech.ScreenMiddle.Y - detected.ScreenMiddle.Y) / stage.World.Screen.Scale;
        Assert.InRange(way - (speech.Height + detected.Height) / 2, 0, 100);
    }

    [Fact]
    public void The_end_of_the_base_is_the_end_of_the_mission()
    {
        stage.Play("Level9", 9);
        stage.Wait(1);
        // Has to be set before the timer is started, so that the countdown runs for 3 s and not
        // for the level's own time.
        Driver.countdown.selfDestructionModeTime = 3;
        Driver.ShowLevelShutDownTimer();
        Assert.True(stage.World.Find("LevelFinishTrigger")!.Find("LevelFinish")!.Active);
        stage.Wait(1.5f);
        // Of 3 s, 1.5 are left, shown as 1.
        Assert.Equal(1, Driver.countdown.TimerText.Number);

        // Pause and Resume are given the same owner. The 4 s in between are longer than the time
        // left, so a clock that ran on during the pause would end the mission here.
        stage.Mission.timeManager.Pause(this);
        stage.Wait(4);
        Assert.False(stage.Mission.missionCompleted);
        // Music and a dialogue are started during the pause, so that the end of the mission has
        // both to silence.
        SoundManager.Instance.PlayMusic("music_gameplay", 0);
        Dialogues.DisplayDialogue(1);
        stage.Mission.timeManager.Resume(this);
        stage.Wait(2.5f);
        Assert.True(stage.Mission.missionCompleted);
        Assert.False(Dialogues.isHUDActive);
        Assert.False(IsWon);
        Assert.False(AudioSources.Instance.music[0].IsPlaying);
        // The end of the base counts as a death of the hero, not as a win.
        Assert.Equal(1, stage.Mission.playerDeathCount);
    }

    [Fact]
    public void An_alarm_counts_to_nothing_by_itself()
    {
        stage.Play("Level3", 3);
        stage.Wait(1);
        Driver.ShowCountDownTimer();
        stage.Wait(0.1f);
        Assert.Equal(15, Driver.countdown.TimerText.Number);
        stage.Wait(18);
        // More than 18 s have passed on a clock that began at 15: it stops at 0 instead of going
        // below, and unlike the end of the base it leaves the mission running.
        Assert.Equal(0, Driver.countdown.TimerText.Number);
        Assert.False(stage.Mission.missionCompleted);
        Driver.DisableCountDownTimer();
        Assert.False(Driver.countdown.canvasRedTexture.Active);
    }

    /// <summary>One guard fights, another one searches.</summary>
    [Fact]
    public void The_time_of_a_search_makes_room_for_the_turn_clock()
    {
        stage.Play("Level3", 3);
        Area clock = Driver.CombatTimerPanel.Area!, search = Driver.SearchModeAlertPanel.Area!;
        Driver.ShowSearchModeTimerText();
        // With no fight going on, the search panel takes the very place of the clock.
        Assert.Equal(clock.AnchoredPosition.X, search.AnchoredPosition.X);
        Driver.ShowCombatTimerText();
        // The positions are taken as the middles of the panels, so they stay clear of each other
        // from half the sum of their widths: 100 and 140 wide need a distance of 120.
        Assert.True(search.AnchoredPosition.X - clock.AnchoredPosition.X >= (clock.Width + search.Width) / 2);
        Driver.ExitCombatMode();
        Assert.Equal(clock.AnchoredPosition.X, search.AnchoredPosition.X);
    }

    [Fact]
    public void The_bar_of_the_cameras_rests_while_somebody_speaks()
    {
        stage.Play("Level3", 3);
        Driver.ChangeIncrementState(true);
        stage.Wait(3);
        Assert.Equal(0.5f, Driver.GetCameraTimerProgressValue(), 0.02f);
        Dialogues.DisableHUD();
        stage.Wait(3);
        // Three seconds of filling reached one half, and three more without the HUD must not have
        // added or taken anything.
        Assert.Equal(0.5f, Driver.GetCameraTimerProgressValue(), 0.02f);
        Dialogues.EnableHUD();
        Driver.ChangeIncrementState(false);
        stage.Wait(6.5f);
        Assert.False(Driver.detection.CameraDetectionProgressbar.Active);
    }

    [Fact]
    public void Charges_of_the_glasses_are_spent_and_given_back()
    {
        stage.Play("Level3", 3);
        Driver.UpdateArModeHackCount();
        Driver.UpdateArModeHackCount();
        Assert.Equal((false, 0), (Driver.CanHackInArMode(), Driver.ArHackCountText.Number));
        Driver.ReduceArHackCount(5);
        // ArModeHackCount holds the charges spent, GetARAmmoCount those left. Giving back 5 when 2
        // are spent stops at 0 and leaves 2, not 5. Setting 1 left then makes the spent count 2 -
        // 1 = 1.
        Assert.Equal((0, 2), (Driver.ArModeHackCount, Driver.GetARAmmoCount()));
        Driver.SetARAmmoCount(1);
        Assert.Equal((1, 1), (Driver.ArModeHackCount, Driver.ArHackCountText.Number));
    }

    [Fact]
    public void What_was_achieved_is_shown_when_nobody_speaks_any_more()
    {
        stage.Play("Level3", 3);
        stage.Wait(10);
        Dialogues.DisplayDialogue(1);
        stage.Mission.objectiveController.UpdateObjective(stage.Mission.objectiveController.GetPrimaryObjectiveType());
        stage.Wait(1.5f);
        // The panel holds its news back while the dialogue is up, and has to be there 0.3 s after
        // it was dismissed. A press on its button then puts it away.
        Assert.False(Driver.objectives.campaignObjectivesPopUp.Active);
        Dialogues.DismissDialogue(false);
        stage.Wait(0.3f);
        Assert.True(Driver.objectives.campaignObjectivesPopUp.Active);
        Driver.objectives.OnDalmerButtonClick();
        stage.Wait(0.3f);
        Assert.False(Driver.objectives.campaignObjectivesPopUp.Active);
    }

    [Fact]
    public void The_mentor_still_knows_what_is_left_when_much_is_done()
    {
        stage.Play("Level3", 3);
        for (int safe = 0; safe < 3; safe++)
            stage.Mission.objectiveController.UpdateObjective(ObjectiveType.CollectAllSafes);
        Assert.Contains("SEARCH THE LABORATORY COMPUTER", AskMentor());
    }

    [Fact]
    public void The_mentor_does_not_ask_a_hero_who_was_noticed_to_go_unnoticed()
    {
        stage.Play("Level6", 6);
        ObjectiveController objectives = stage.Mission.objectiveController;
        objectives.UpdateObjective(ObjectiveType.kInfiltrateMordecastHQ);
        // One of two papers, so this objective stays open beside that of going unnoticed, which
        // the mentor names first.
        objectives.UpdateObjective(ObjectiveType.RetrieveDocuments);
        Assert.Contains("WITHOUT EVER BEING NOTICED", AskMentor());

        // Once he has been noticed, that objective is passed over for the papers still missing,
        // and after the second paper for the way out.
        stage.Mission.playerController!.isPlayerDetectedAtleaseOnce = true;
        Assert.Contains("PAPERS FROM BOTH WINGS", AskMentor());
        objectives.UpdateObjective(ObjectiveType.RetrieveDocuments);
        Assert.Contains("FIND THE WAY OUT", AskMentor());
    }

    /// <summary>What the panel says after a tap on the mentor.</summary>
    private string AskMentor()
    {
        // Lets the panel's own messages run out. The check that it is closed makes sure that the
        // text returned was called up by the tap and is not left over from earlier news.
        stage.Wait(12);
        Assert.False(Driver.objectives.campaignObjectivesPopUp.Active);
        // Touches the middle of the mentor's view instead of calling the handler, so the test also
        // fails if something covers it or it does not react to touches.
        Vector2 mentor = Driver.objectives.DalmerView.Area!.ScreenMiddle;
        stage.World.Touches.Down(1, mentor);
        stage.World.Touches.Up(1, mentor);
        stage.Wait(0.3f);
        Assert.True(Driver.objectives.campaignObjectivesPopUp.Active);
        return Driver.objectives.dalmerHint.Text;
    }

    [Fact]
    public void A_number_of_things_is_shown_until_the_last_is_spent()
    {
        stage.Play("Level3", 3);
        Node cell = Driver.missionBottomHUD.keyPanel;
        stage.Mission.playerController!.keysCount = 1;
        Driver.refreshLockables(true);
        Assert.True(cell.Active);
        stage.Mission.playerController!.keysCount = 0;
        Driver.deductLockables();
        stage.Wait(2);
        // Two seconds after the last key was spent the cell still shows 0, so that the player sees
        // it go; a second later the cell is hidden.
        Assert.Equal((true, 0), (cell.Active, Driver.missionBottomHUD.keyPanelText.Number));
        stage.Wait(1);
        Assert.False(cell.Active);
    }

    [Theory]
    [InlineData("0", 9)]
    [InlineData("40", 95)]
    [InlineData("7", 3)]
    public void Numbers_count_up_to_their_end(string from, long to)
    {
        stage.Play("Level3", 3);
        Driver.missionBottomHUD.keyPanelText.Text = from;
        Driver.StartRoutine(Driver.UpdateTextWithAnimation(Driver.missionBottomHUD.keyPanelText, to));
        stage.Wait(1);
        // The text only counts up. 40 runs to 95, but a start of 7 with an end of 3 stays at 7,
        // hence the larger of the two.
        Assert.Equal(Math.Max(to, int.Parse(from, System.Globalization.CultureInfo.InvariantCulture)), Driver.missionBottomHUD.keyPanelText.Number);
    }

    // Ways out

    [Fact]
    public void The_last_film_wins_the_mission()
    {
        stage.Play("Level3", 3);
        // A looping clip of silence gives the scene music whose pausing can be observed.
        SoundSource music = AudioSources.Instance.music[0];
        (music.Clip, music.Loop) = (new("music", Recording.Plain(new short[Mixer.Rate], 1)), true);
        music.Play();
        stage.Walk(Exit.Node.Place);
        stage.Wait(2);
        Assert.True(Driver.showingCutscene);
        Assert.False(IsWon);
        Driver.SkipVideoAction();
        stage.Wait(0.5f);
        // The screen stays black until the result: the game is not heard in between.
        Assert.True(music.IsPaused);
        // The win is recorded only now, within 1.5 s of the skip, and not by the skip itself.
        stage.Wait(1);
        Assert.True(IsWon);
    }

    [Fact]
    public void The_film_about_the_boss_leads_to_the_last_one()
    {
        stage.Play("Level5", 5);
        stage.Walk(Exit.Node.Place);
        // One walk to the exit sets off both films. Skipping the first has to bring up the second
        // within 4 s and must not yet count as a win; only skipping the second does.
        foreach (string film in (string[])["L5_2", "L6_1"])
        {
            stage.Wait(4);
            Assert.Equal((film, true, false), (Driver.currentCutsceneCode, Driver.showingCutscene, IsWon));
            Driver.SkipVideoAction();
        }
        stage.Wait(1.5f);
        Assert.True(IsWon);
    }

    [Fact]
    public void Another_dialogue_at_the_exit_does_not_keep_the_hero_there()
    {
        stage.Play("Level1", 1);
        stage.SendGuardsAway();
        stage.Walk(Exit.Node.Place);
        stage.Wait(2);
        Assert.False(IsWon);
        // Takes the place of the dialogue that the exit was waiting for. The win has to come all
        // the same, and no dialogue may stay open after it.
        Dialogues.DisplayDialogue(Lessons.FirstIsDown, disableHUD: true);
        stage.Wait(1);
        Assert.True(IsWon);
        Assert.False(Dialogues.displaying);
    }

    /// <summary>The hero dies while the last cut-scene or the last dialogue runs.</summary>
    [Theory]
    [InlineData("Level3", 3)]
    [InlineData("Level1", 1)]
    public void A_hero_who_dies_on_the_way_out_has_not_won_but_may_try_again(string layout, int chapter)
    {
        stage.Play(layout, chapter);
        stage.Mission.TakeSnapshot();
        // Kept in a variable because Exit searches the scene at each use, and the check at the end
        // is about this very object.
        MissionAchieved exit = Exit;
        Vector2 before = stage.Hero.Place;
        stage.Walk(exit.Node.Place);
        stage.Wait(2);
        stage.Mission.LevelFailed();
        // Gives the interrupted film or dialogue time to come back with a win, which a defeat must
        // rule out. The main camera has to be on again as well, even if a film was running.
        stage.Wait(15);
        Assert.True(stage.Mission.missionCompleted);
        Assert.False(IsWon);
        Assert.True(Driver.mainCamera!.Node.Active);

        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.True(Dialogues.isHUDActive);
        // Takes him off the exit again, which has to be active for another try.
        stage.Walk(before);
        Assert.True(exit.Node.Active);
    }

    /// <summary>
    /// Finds an exit whose node is inactive too; a level without one makes the index fail.
    /// </summary>
    private MissionAchieved Exit => stage.World.FindAll<MissionAchieved>(hidden: true)[0];

    /// <summary>Opens a level as the loading overlay does.</summary>
    private void PressBack()
    {
        stage.World.Touches.PressBack();
        stage.Wait(0.1f);
    }

    /// <summary>Its author has misspelt a field.</summary>
    [Fact]
    public void Without_readable_dialogues_a_mission_begins_all_the_same()
    {
        var written = new Resources();
        // Answers for the dialogues alone and gives null for any other name.
        written.Read(static path => path == "datafiles/dialogues" ? """{ "L4": [[{ "who": "dalmer", "txt": "TL178" }]] }""" : null);
        stage.World.Resources.Add(written);
        // Has to exist before Begin, since the fault turns up while the level is being opened.
        using var faults = new FoundFaults();
        Begin("Level4", 4);
        stage.Wait(3);
        Assert.True(Dialogues is { isHUDActive: true, displaying: false });
        Assert.Contains(faults.All, static fault => fault.StartsWith("data/Dialogues.json, line 1: ", StringComparison.Ordinal));
    }

    private void Begin(string layout, int chapter)
    {
        stage.Play(layout, chapter);
        // Takes back the two marks of a mission under way, so that LevelStart runs from the state
        // before the controls were given. Callers wait for both to return as the sign that the
        // opening is over.
        Driver.isEngageButtonClicked = false;
        Dialogues.DisableHUD();
        Driver.LevelStart();
    }
}
