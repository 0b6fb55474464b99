/*
 * Plays through the campaign map as a player would: a save is put together from level models, the
 * map is opened from the hideout, and time, taps and steps back are fed in before the visible
 * state is checked. The Open helpers build the stage, run a preparation, open the map and let 0.1
 * seconds pass, so the moments in the tests count from there. Progress comes from the level models
 * and from GameManager.Instance, which the tests also change directly. The last test needs no map
 * and drives LevelMapScroll on a bare MenuStage.
 */
namespace Velbrand.Tests;

public sealed class MapTests
{
    private static MainMenuStage Open(params LevelModel[] levels) => Open(static () => { }, levels);

    /// <summary>
    /// The preparation runs after the stage exists and before the map opens. Both limits matter:
    /// GameManager.Instance and the world must be there to be changed, and the map must find the
    /// changed values when it opens.
    /// </summary>
    private static MainMenuStage Open(Action prepare, params LevelModel[] levels)
    {
        var stage = new MainMenuStage(SceneNames.BaseBuilder, session => session.episodeData[0].AllLevels = [.. levels]);
        prepare();
        stage.World.FindFirst<MainMenuHandler>()!.OpenMap();
        stage.Pass(0.1f);
        return stage;
    }

    /// <summary>
    /// A finished level whose opening has already been shown, so the map has nothing left to open
    /// for it. Tests that compare star totals pass their own number of stars.
    /// </summary>
    private static LevelModel Won(int number, int stars = 2) => new()
    {
        objectCode = $"L{number}", levelUnlocked = true, isRecentlyunlocked = true, levelRating = "B", stars = stars,
    };

    /// <summary>
    /// An unlocked level without stars. With isOpened false its opening is still owed: the map
    /// shows it locked at first and sets isRecentlyunlocked when the way to it has opened.
    /// </summary>
    private static LevelModel Next(int number, bool isOpened = true) =>
        new() { objectCode = $"L{number}", levelUnlocked = true, isRecentlyunlocked = isOpened };

    /// <summary>
    /// Looks only below MapWorld, so it works only while the map is open. A number the map does not
    /// have ends the test with an exception from First.
    /// </summary>
    private static Level At(MainMenuStage stage, int number) => stage.World.Find("MapWorld")!.GetAllBelow<Level>()
        .First(level => level.levelCode == $"L{number}");

    private static string? Music => AudioSources.Instance.music[0].Clip?.Name;

    /// <summary>
    /// Null means that no choice of difficulty is in the world, which is how the tests see that it
    /// has closed.
    /// </summary>
    private static Node? Choice(MainMenuStage stage) => stage.World.FindFirst<DifficultyLevelSelectionScreen>()?.Node;

    /// <summary>
    /// Level 3 starts locked although the save has it unlocked, because its opening is still owed.
    /// Six seconds are enough for the whole opening, after which the flag is set and the camera is
    /// back at 1000. Level 4 is not in the save and has to stay locked.
    /// </summary>
    [Fact]
    public void The_way_to_the_next_level_opens_once()
    {
        using MainMenuStage stage = Open(Won(1), Won(2), Next(3, isOpened: false));
        Assert.True(At(stage, 3).lockedLevel.IsShown);
        stage.Pass(6);
        Assert.True(At(stage, 3).currentIcon.IsShown);
        Assert.True(At(stage, 3).levelModel!.isRecentlyunlocked);
        Assert.True(At(stage, 2).starPanel.IsShown && At(stage, 2).unlockIcon.IsShown);
        Assert.True(At(stage, 4).lockedLevel.IsShown);
        Assert.False(At(stage, 3).flight!.IsShown);
        Assert.Equal(1000, stage.World.Find("Camera")!.Get<Camera>()!.FlatSize, 1f);
    }

    /// <summary>
    /// Open would let 0.1 seconds pass at once and miss the moment in question. Here time goes in
    /// steps of 0.01, at most ten, and stops at the first one with the camera on; the label must be
    /// filled in by then.
    /// </summary>
    [Fact]
    public void The_map_is_seen_when_its_levels_have_their_numbers()
    {
        using var stage = new MainMenuStage(SceneNames.BaseBuilder, static session => session.episodeData[0].AllLevels = [Next(1)]);
        stage.World.FindFirst<MainMenuHandler>()!.OpenMap();
        Camera camera = stage.World.Find("Camera")!.Get<Camera>()!;
        for (int frame = 0; frame < 10 && !camera.On; frame++)
            stage.Pass(0.01f);
        Assert.True(camera.On);
        Assert.Equal("01", At(stage, 1).levelNoText.Text);
    }

    /// <summary>
    /// A value of 1 marks a hint as seen. Agreeing, on the right button, sets both hints back to 0
    /// so that they appear again; declining leaves them at 1. Either answer closes the alert.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_explained_once_is_explained_again_to_whoever_agrees(bool agrees)
    {
        string[] explained = ["hintBehind", "KeysSeen"];
        using MainMenuStage stage = Open(Next(1));
        foreach (string hint in explained)
            Preferences.Player.Set(hint, 1);
        stage.Tap(stage.World.FindFirst<CampaignLevelsManager>()!.Node.Find("tutorial"));
        AlertView question = stage.Screens.alertController.CurrentAlert!.Get<AlertView>()!;
        stage.Tap((agrees ? question.rightButtonText : question.leftButtonText).Node);
        Assert.Null(stage.Screens.alertController.CurrentAlert);
        Assert.All(explained, hint => Assert.Equal(agrees ? 0 : 1, Preferences.Player.Int(hint)));
    }

    /// <summary>
    /// The moments fall at different points of the opening, and the 4 seconds in the hideout give
    /// anything still running time to do harm. The second visit must end with the next level
    /// current and the stars of the one before it shown. Level 9 repeats this in the northern part
    /// of the map.
    /// </summary>
    [Theory]
    [InlineData(3, 0.5f)]
    [InlineData(3, 2.2f)]
    [InlineData(3, 3)]
    [InlineData(3, 4)]
    [InlineData(9, 0.5f)]
    [InlineData(9, 3)]
    public void Who_leaves_before_the_next_level_opens_sees_it_the_next_time(int next, float moment)
    {
        using MainMenuStage stage = Open(static () => { }, [.. Enumerable.Range(1, next - 1).Select(static number => Won(number)), Next(next, isOpened: false)]);
        stage.Pass(moment);
        stage.Back();
        stage.Pass(4);
        stage.World.FindFirst<MainMenuHandler>()!.OpenMap();
        stage.Pass(6);
        Assert.True(At(stage, next).currentIcon.IsShown);
        Assert.True(At(stage, next - 1).starPanel.IsShown && At(stage, next - 1).unlockIcon.IsShown);
    }

    /// <summary>
    /// The game data gets one chapter more than GameConstants.LAST_CHAPTER, while the save has won
    /// them all up to that limit. The current chapter and the total in the progress text must both
    /// stop at the constant and not follow the length of the data.
    /// </summary>
    [Fact]
    public void Chapters_of_a_later_version_are_not_on_the_map()
    {
        LevelModel[] won = [.. Enumerable.Range(1, GameConstants.LAST_CHAPTER).Select(static number => Won(number))];
        using MainMenuStage stage = Open(static () => GameManager.Instance.owDataHolder.episodes =
            [new() { AllLevels = [.. Enumerable.Range(1, GameConstants.LAST_CHAPTER + 1).Select(static number => Won(number))] }], won);
        Assert.Equal(GameConstants.LAST_CHAPTER, GameManager.Instance.currentChapterIndex);
        Assert.EndsWith($"/{GameConstants.LAST_CHAPTER}", stage.World.FindFirst<CampaignLevelsManager>()!.campaignPregress!.Text);
    }

    /// <summary>
    /// The choice is opened while the map still owes the opening of level 5. Whatever the moment,
    /// the check comes 2.8 seconds after Open: 0.3 + 0.5 + 2.0 or 1.6 + 0.5 + 0.7. By then the
    /// camera stands at 550 and the choice is gone; 3 seconds later it is back at 1000.
    /// </summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(1.6f)]
    public void A_choice_beside_an_old_level_closes_when_the_map_turns_to_the_new_one(float moment)
    {
        using MainMenuStage stage = Open(static () => GameManager.Instance.recentCompletedLevel = 4, Won(1), Won(2), Won(3), Won(4), Next(5, isOpened: false));
        stage.Pass(moment);
        stage.Tap(At(stage, 4).Node);
        stage.Pass(0.5f);
        Assert.NotNull(Choice(stage));
        stage.Pass(2.8f - moment - 0.5f);
        Assert.Null(Choice(stage));
        Assert.Equal(550, stage.World.Find("Camera")!.Get<Camera>()!.FlatSize, 1f);
        stage.Pass(3);
        Assert.True(At(stage, 5).currentIcon.IsShown);
        Assert.Equal(1000, stage.World.Find("Camera")!.Get<Camera>()!.FlatSize, 1f);
        // The same tap must work again once the opening is over, so the map may not stay closed to
        // touches.
        stage.Tap(At(stage, 4).Node);
        stage.Pass(0.8f);
        Assert.NotNull(Choice(stage));
    }

    /// <summary>
    /// Level 3 still owes its opening, but level 4 beyond it is already unlocked. Finishing level 2
    /// again must therefore not play the way to 3, and the current icon stays on 4.
    /// </summary>
    [Fact]
    public void Replaying_an_early_level_opens_nothing()
    {
        using MainMenuStage stage = Open(Next(1), Won(2), Next(3, isOpened: false), Next(4));
        GameManager.Instance.recentCompletedLevel = 2;
        stage.Pass(6);
        Assert.False(At(stage, 3).currentIcon.IsShown);
        Assert.True(At(stage, 4).currentIcon.IsShown);
    }

    /// <summary>Whoever leaves the map before they are sees it the next time.</summary>
    [Theory]
    [InlineData(3, true, false, false)]
    [InlineData(3, true, true, false)]
    [InlineData(1, true, false, true)]
    [InlineData(1, true, true, true)]
    [InlineData(1.8f, false, false, false)]
    public void Stars_are_stamped_once(float moment, bool isNextOpen, bool leavesHideout, bool isToCome)
    {
        using MainMenuStage stage = Open(static () => GameManager.Instance.recentCompletedLevel = 2, Won(1), Won(2), Next(3, isOpened: isNextOpen));
        stage.Pass(moment);
        stage.Back();
        stage.Pass(1);
        if (leavesHideout)
        {
            stage.World.Scenes.Load(SceneNames.BaseBuilder);
            stage.Pass(0.1f);
        }
        // A second visit shows whether the stamping is still owed. After 1 second on the first
        // visit it was not done, so the animation plays now; after 1.8 or 3 seconds it was, and
        // the stars just stand there. Loading the hideout anew must not change that.
        stage.World.FindFirst<MainMenuHandler>()!.OpenMap();
        stage.Pass(leavesHideout ? 1.2f : 0.2f);
        Assert.Equal(isNextOpen, At(stage, 3).Node.Get<Animator>()!.State == "CurrentLevel");
        stage.Pass(1.5f);
        // The panel is active in each case; only the animator state tells stars being stamped from
        // stars that were there before. The state has the 2 in its name because Won gives two
        // stars by default.
        Assert.Equal((true, isToCome), (At(stage, 2).starPanel.Active, At(stage, 2).Node.Get<Animator>()!.State == "2Star_anim"));
    }

    /// <summary>
    /// Level 2 has two of three stars, won on hard. The sprite is taken before the stamping and
    /// compared after it, so the animation may not swap it for another; the third star must carry
    /// the sprite for a star that was missed.
    /// </summary>
    [Fact]
    public void Stars_won_on_hard_stay_so_when_they_are_stamped()
    {
        LevelModel won = Won(2);
        won.completedLevelType = DifficultyType.Hard;
        using MainMenuStage stage = Open(static () => GameManager.Instance.recentCompletedLevel = 2, Won(1), won, Won(3), Next(4));
        Sprite? before = At(stage, 2).stars[0].Sprite;
        stage.Pass(3);
        Assert.Equal([before, before, At(stage, 2).failStarSprite], At(stage, 2).stars.Select(static star => star.Sprite));
    }

    /// <summary>
    /// Level 1 is won, level 2 only reached, level 3 locked. A tap on 3 opens no choice. For 2 the
    /// choice opens, but its hard button changes neither the mode nor the screen.
    /// </summary>
    [Theory]
    [InlineData(1, true, true)]
    [InlineData(2, true, false)]
    [InlineData(3, false, false)]
    public void Only_what_was_won_can_be_played_hard(int number, bool isReached, bool isWon)
    {
        using MainMenuStage stage = Open(Won(1), Next(2));
        stage.Tap(At(stage, number).Node);
        stage.Pass(0.8f);
        Assert.Equal(isReached, Choice(stage) is not null);
        if (!isReached)
            return;
        stage.Tap(Choice(stage)!.Find("sheet/choice/hard"));
        stage.Pass(0.1f);
        Assert.Equal(isWon, GameManager.Instance.hardLevelSelected);
        Assert.Equal(isWon ? "LevelSelectionScreenV2" : "DifficultySelectionScreen", stage.Screens.panelSwitcher.CurrentScreenObject!.Name);
        // The level code is set for level 2 as well, though no brief opened: the tap on the level
        // sets it, not the choice of a mode.
        Assert.Equal($"L{number}", GameManager.Instance.currentLevelCode);
    }

    /// <summary>
    /// hardLevelSelected is shared through GameManager.Instance. Stepping back from the brief must
    /// clear it, or the next level would start with a mode that nobody chose for it.
    /// </summary>
    [Fact]
    public void The_mode_chosen_for_a_brief_goes_with_it()
    {
        using MainMenuStage stage = Open(Won(1), Next(2));
        stage.Tap(At(stage, 1).Node);
        stage.Pass(0.8f);
        stage.Tap(Choice(stage)!.Find("sheet/choice/hard"));
        stage.Pass(0.1f);
        Assert.True(GameManager.Instance.hardLevelSelected);
        stage.Back();
        Assert.False(GameManager.Instance.hardLevelSelected);
    }

    /// <summary>
    /// Opening the store closes the choice for good. The first step back leads to the map and not
    /// to the choice, and the second one leaves the map.
    /// </summary>
    [Fact]
    public void The_store_takes_the_place_of_the_choice()
    {
        using MainMenuStage stage = Open(Won(1), Next(2));
        stage.Tap(At(stage, 1).Node);
        stage.Pass(0.8f);
        stage.Tap(stage.World.FindFirst<HudView>()!.Node.Find("plates/intel"));
        Assert.Null(Choice(stage));
        stage.Back();
        Assert.Equal("CampaignMap", stage.Screens.panelSwitcher.CurrentScreenObject?.Name);
        stage.Back();
        Assert.Null(stage.World.Find("MapWorld"));
    }

    [Fact]
    public void The_strip_marks_what_the_map_shows_and_leads_back_there()
    {
        using MainMenuStage stage = Open(static () => GameManager.Instance.recentCompletedLevel = 4,
            [.. Enumerable.Range(1, 8).Select(static i => Won(i)), Next(9)]);
        ChapterMenuHandler strip = stage.World.FindFirst<ChapterMenuHandler>()!;
        Area map = stage.World.FindFirst<MapSheet>()!.Node.Area!;
        Assert.Equal(1, strip.currentIndex);
        float north = map.AnchoredPosition.Y;
        stage.Tap(strip.menuItems[0].Node);
        stage.Pass(0.5f);
        float south = map.AnchoredPosition.Y;
        Assert.NotEqual(north, south);
        // The map is moved by hand, past the strip. A second tap on the same entry must still
        // scroll it south, even though that entry was the last one chosen.
        map.AnchoredPosition = new(0, north);
        stage.Tap(strip.menuItems[0].Node);
        stage.Pass(0.5f);
        Assert.Equal(south, map.AnchoredPosition.Y, 1f);
    }

    /// <summary>
    /// In the usual window the map lies more than 100 off the middle, as it follows the level. Once
    /// the window is 900 high the map must settle at 0 without being opened again.
    /// </summary>
    [Fact]
    public void In_a_window_that_has_become_high_the_whole_map_is_in_the_middle()
    {
        using MainMenuStage stage = Open(Won(1), Next(2));
        Area map = stage.World.FindFirst<MapSheet>()!.Node.Area!;
        Assert.NotEqual(0, map.AnchoredPosition.Y, 100f);
        stage.World.Screen.Size = new(720, 900);
        stage.Pass(0.1f);
        Assert.Equal(0, map.AnchoredPosition.Y, 1f);
    }

    /// <summary>
    /// It lay above the picture of a very wide window, and chapter 8 under the heading. On the next visit, chapter 7 lay below a very wide picture.
    /// </summary>
    [Theory]
    [InlineData(5, 2560)]
    [InlineData(8, 1280)]
    [InlineData(8, 1680)]
    [InlineData(7, 2560, true)]
    public void The_level_that_has_just_opened_is_seen_whole(int next, int width, bool isOpened = false)
    {
        using MainMenuStage stage = Open(() => (GameManager.Instance.recentCompletedLevel, World.Current.Screen.Size) = (next - 1, new(width, 720)),
            [.. Enumerable.Range(1, next - 1).Select(static number => Won(number)), Next(next, isOpened)]);
        stage.Pass(8);
        Area level = At(stage, next).Node.Area!;
        // A point 50 units from the middle of the level has to lie within the 720 of the window's
        // height. The tap that follows proves that nothing covers the level.
        Assert.InRange(level.ToScreen(new(0, 50)).Y, 0, 720);
        stage.Tap(level.Node);
        stage.Pass(0.8f);
        Assert.NotNull(Choice(stage));
    }

    /// <summary>
    /// Back from the brief skips the choice and lands on the map; back from the choice closes only
    /// the choice and returns the camera to 1000; one more leaves the map. The tap in the hideout
    /// at the end shows that its menu answers again.
    /// </summary>
    [Fact]
    public void Each_step_back_leads_one_step_back()
    {
        using MainMenuStage stage = Open(Won(1), Next(2));
        stage.Tap(At(stage, 1).Node);
        stage.Pass(0.8f);
        stage.Tap(Choice(stage)!.Find("sheet/choice/easy"));
        stage.Pass(0.1f);
        stage.Back();
        Assert.Equal("CampaignMap", stage.Screens.panelSwitcher.CurrentScreenObject!.Name);
        stage.Pass(2);
        stage.Tap(At(stage, 1).Node);
        stage.Pass(0.8f);
        stage.Back();
        stage.Pass(0.5f);
        Assert.Null(Choice(stage));
        Assert.Equal(1000, stage.World.Find("Camera")!.Get<Camera>()!.FlatSize, 1f);
        stage.Back();
        Assert.Null(stage.World.Find("MapWorld"));
        stage.Tap(stage.World.FindFirst<MainMenuHandler>()!.menuItems[4].Node);
        stage.Pass(0.5f);
        Assert.Equal(4, stage.World.FindFirst<MainMenuHandler>()!.currentIndex);
    }

    /// <summary>
    /// Touches are off while the camera goes to a chosen level, and while a new level opens.
    /// Leaving in the middle must turn them on again, which the taps in the hideout and on the
    /// reopened map prove. In the first case level 2 is already open, so that only the choice moves
    /// the map.
    /// </summary>
    [Theory]
    [InlineData(true, 0.1f)]
    [InlineData(false, 2.4f)]
    public void Left_while_it_moves_the_map_gives_the_touches_back(bool hasChosen, float moment)
    {
        using MainMenuStage stage = Open(Won(1), Next(2, isOpened: hasChosen));
        if (hasChosen)
            stage.Tap(At(stage, 1).Node);
        stage.Pass(moment);
        Assert.False(MainCanvas.MainCanvasInstance!.Node.Get<Canvas>()!.Touchable);
        stage.Back();
        Assert.Null(stage.World.Find("MapWorld"));

        MainMenuHandler hideout = stage.World.FindFirst<MainMenuHandler>()!;
        stage.Tap(hideout.menuItems[4].Node);
        stage.Pass(0.5f);
        Assert.Equal(4, hideout.currentIndex);
        Assert.Empty(stage.Screens.panelSwitcher.ScreenTraceStack);
        hideout.OpenMap();
        stage.Pass(0.1f);
        stage.Tap(At(stage, 1).Node);
        stage.Pass(0.8f);
        Assert.NotNull(Choice(stage));
    }

    /// <summary>
    /// With three stars each, the south holds eight levels and 24 stars, the north two levels and 6
    /// stars. Seven wins give 21/24 and a locked north; the eighth gives 24/24 and opens it. The
    /// other entry can be chosen in both cases, even when it is locked.
    /// </summary>
    [Theory]
    [InlineData(7, 0, false)]
    [InlineData(8, 1, true)]
    public void The_strip_shows_the_part_where_the_player_is(int won, int part, bool isNorthOpen)
    {
        using MainMenuStage stage = Open([.. Enumerable.Range(1, won).Select(static i => Won(i, 3)), Next(won + 1)]);
        ChapterMenuHandler strip = stage.World.FindFirst<ChapterMenuHandler>()!;
        Assert.Equal(part, strip.currentIndex);
        Assert.Equal(!isNorthOpen, strip.menuItems[1].lockObject!.IsShown);
        Assert.Equal($"{3 * Math.Min(won, 8)}/24", strip.menuItems[0].starCountText!.Get<Label>()!.Text);
        if (isNorthOpen)
            Assert.Equal("0/6", strip.menuItems[1].starCountText!.Get<Label>()!.Text);
        stage.Tap(strip.menuItems[1 - part].Node);
        stage.Pass(0.5f);
        Assert.Equal(1 - part, strip.currentIndex);
        Assert.Equal(strip.menuItems[1 - part].Node.Name, strip.chapterName.Text);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(6)]
    public void The_strip_cuts_through_no_stars(int next)
    {
        using MainMenuStage stage = Open([.. Enumerable.Range(1, next - 1).Select(static i => Won(i)), Next(next)]);
        // The foot begins at the lower edge of the screen, so twice the height of its middle is
        // its upper edge. A row of stars is uncut when its middle is further from that edge than
        // half its own height.
        float edge = 2 * stage.World.Find("CampaignMap")!.Find("foot")!.Area!.ScreenMiddle.Y;
        for (int i = 1; i < next; i++)
        {
            Area stars = At(stage, i).starPanel.Area!;
            float half = stars.ToScreen(new(0, stars.Height / 2)).Y - stars.ToScreen(Vector2.Zero).Y;
            Assert.True(MathF.Abs(stars.ScreenMiddle.Y - edge) > half, $"level {i}");
        }
    }

    /// <summary>The button that begins the search lies where the raid button was.</summary>
    [Fact]
    public void Whoever_taps_on_the_raid_button_until_the_brief_opens_begins_no_raid()
    {
        using MainMenuStage stage = Open(Won(1), Next(2));
        stage.Player.gameSession!.BBCompletedStage = GameSession.BaseBuilderStages.StageII;
        PVPController raids = GameManager.Instance.pvpController = GameManager.Instance.AddComponent<PVPController>();
        int searches = 0;
        raids.OnPvPSearchStart += () => searches++;
        // The place is taken once, before anything opens. From then on the touches go to a point
        // and not to a node, so they reach whatever lies there at that time.
        Vector2 place = stage.World.FindFirst<ChapterMenuHandler>()!.pvpSearch!.Node.Area!.ScreenMiddle;
        // Five clicks of 0.06 + 0.24 seconds make 1.5 seconds of impatient tapping, none of which
        // may start a search. After half a second of rest the same place must work.
        for (int i = 0; i < 5; i++)
        {
            Click();
            stage.Pass(0.24f);
        }
        Assert.Equal(0, searches);
        stage.Pass(0.5f);
        Click();
        Assert.NotEqual(0, searches);

        void Click()
        {
            stage.World.Touches.Down(1, place);
            stage.World.Touches.Up(1, place);
            stage.Pass(0.06f);
        }
    }

    /// <summary>
    /// The brief can be opened from the plain map or over an open choice. Either way one step back
    /// gives the map with the choice closed and the camera at 1000, and the next step leaves the
    /// map.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_brief_of_a_raid_leads_back_to_it(bool isChoosing)
    {
        using MainMenuStage stage = Open(Won(1), Next(2));
        stage.Player.gameSession!.BBCompletedStage = GameSession.BaseBuilderStages.StageII;
        if (isChoosing)
        {
            stage.Tap(At(stage, 1).Node);
            stage.Pass(1.6f);
        }
        stage.Tap(stage.World.FindFirst<ChapterMenuHandler>()!.pvpSearch!.Node);
        Assert.NotNull(stage.World.FindFirst<LevelScreen>());
        stage.Back();
        Assert.Equal("CampaignMap", stage.Screens.panelSwitcher.CurrentScreenObject?.Name);
        Assert.Null(Choice(stage));
        Assert.Equal(1000, stage.World.Find("Camera")!.Get<Camera>()!.FlatSize, 1f);
        stage.Back();
        Assert.Null(stage.World.Find("MapWorld"));
    }

    [Fact]
    public void Its_music_stays_while_a_screen_leads_back_to_it()
    {
        using MainMenuStage stage = Open(Won(1), Next(2));
        // The clips are set after the map has opened, so the test goes back to the hideout and
        // enters the map again to hear both pieces of music.
        stage.World.Clips = new(ContentFolder.Find());
        stage.Back();
        stage.Pass(0.1f);
        Assert.Null(stage.World.FindFirst<CampaignLevelsManager>());
        Assert.Equal("music_basebuilder", Music);

        stage.World.FindFirst<MainMenuHandler>()!.OpenMap();
        stage.Pass(3);
        stage.Tap(At(stage, 1).Node);
        stage.Pass(0.5f);
        stage.Tap(Choice(stage)!.Get<DifficultyLevelSelectionScreen>()!.EasyLevelButton.Node);
        stage.Pass(0.5f);
        Assert.NotNull(stage.World.FindFirst<LevelScreen>());
        Assert.Equal("music_levelmap", Music);
    }

    /// <summary>
    /// Three sheets of 100 stand at 0, -100 and -200, and the limits lie 50 to either side. At
    /// height 100 sheet A passes the upper limit and goes below C, 300 further down: from 100 to
    /// -200, while C stays at -100. At -100 sheet C goes to the top in the same way, and at 0
    /// nothing moves.
    /// </summary>
    [Theory]
    [InlineData(100, "BCA", -300)]
    [InlineData(-100, "CAB", 300)]
    [InlineData(0, "ABC", 0)]
    public void The_ground_goes_round_without_a_seam(float height, string order, float way)
    {
        using var stage = new MenuStage();
        Area ground = stage.AddChild("ground").Area!;
        foreach (char name in "ABC")
        {
            Area sheet = new Node(name.ToString(), ground.Node).Add<Area>();
            sheet.Size = new(100, 100);
            sheet.AnchoredPosition = new(0, -100 * (name - 'A'));
        }
        ground.AnchoredPosition = new(0, height);
        // Adds the ground's own position, so the check is about where a sheet is seen and still
        // holds if the ground itself is shifted together with its sheets.
        float Height(string name) => ground.AnchoredPosition.Y + ground.Node.Find(name)!.Area!.AnchoredPosition.Y;
        float[] before = [Height("A"), Height("B"), Height("C")];
        LevelMapScroll scroll = ground.Node.Add<LevelMapScroll>();
        (scroll.myRT, scroll.mapBGCount) = (ground, 3);
        // The limits are set around the world position the ground would have at height 0. Without
        // subtracting the height they would move along with the ground, and no case would cross
        // them.
        int middle = (int)(ground.Node.Position.Y - height);
        (scroll.upLimit, scroll.downLimit) = (middle + 50, middle - 50);
        stage.World.Frame(0.02f);
        Assert.Equal(order, string.Concat(ground.Node.Children.Select(static sheet => sheet.Name)));
        string moved = height > 0 ? "A" : "C";
        foreach ((string name, float was) in new[] { "A", "B", "C" }.Zip(before))
            Assert.Equal(name == moved ? was + way : was, Height(name));
    }
}
