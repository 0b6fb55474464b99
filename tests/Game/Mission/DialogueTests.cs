/*
 * Checks how dialogues share the screen and the controls with the rest of a mission: who gives
 * way, what comes back afterwards and when a talk ends. A test opens a level with Open, which
 * silences whatever speaks at its start, then asks for a talk by its index and lets time pass,
 * because boxes and controls change over several frames. The talks come from the script of the
 * current level, so an index means something only together with the level that was opened.
 */
namespace Velbrand.Tests;

public sealed class DialogueTests : IDisposable
{
    private readonly MissionStage stage = new();
    /// <summary>
    /// Counts the calls of the end callbacks, so that a talk ending twice shows as well as one that
    /// never ends.
    /// </summary>
    private int ends;

    private static DialogueController Player => DialogueController.instance!;

    private DialogueLine[][] Script => DialogueScript.Of(stage.Manager.currentLevelCode);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_dialogue_takes_the_controls_and_gives_them_back_at_its_end()
    {
        Open("Level3", 3);
        Player.DisplayDialogue(1, ping: true, onDialogueEnd: () => ends++, disableHUD: true, darkenScreen: true);
        stage.Wait(0.8f);
        Assert.False(Player.isHUDActive);
        // A talk that has taken the controls keeps them: enabling them from elsewhere has no
        // effect until it ends.
        Player.EnableHUD();
        Assert.False(Player.isHUDActive);

        for (int line = 0; line < Script[1].Length; line++)
        {
            // The first skip completes the line, so that its full text can be compared; the second
            // one moves on. The wait leaves time for the next line, or for the end after the last.
            Player.SkipTyping();
            Assert.Equal(Invariant.Upper(LocalizationManager.Instance.GetText(Script[1][line].Text)), Shown);
            Player.SkipTyping();
            stage.Wait(1.2f);
        }
        Assert.Equal((false, true, 1), (Player.displaying, Player.isHUDActive, ends));
    }

    /// <summary>A resumed mission shows the controls after two seconds. Somebody may speak by then.</summary>
    [Fact]
    public void Controls_that_appear_while_somebody_speaks_answer_at_once()
    {
        Open("Level3", 3);
        // The controls are off before the talk begins and this talk does not ask for them, so
        // EnableHUD has to work in the middle of it. The tap on the exit button proves that they
        // answer.
        Player.DisableHUD();
        Ask(1);
        stage.Wait(0.6f);
        Player.EnableHUD();
        MainDriver driver = stage.Mission.mainDriver!;
        driver.isEngageButtonClicked = true;
        stage.Tap(driver.exitButton.Node.Area!);
        Assert.NotNull(driver.pauseScreen);
        Assert.True(Player.displaying);
    }

    [Fact]
    public void A_new_dialogue_ends_the_old_one()
    {
        Open("Level3", 3);
        Player.DialogueEndAction += () => ends++;
        Ask(1);
        Ask(2);
        // The script has no talk 99, so this request must neither end talk 2 nor replace it. The
        // single end counted is that of talk 1.
        Ask(99);
        stage.Wait(0.6f);
        Assert.Equal((true, 2, 1), (Player.displaying, Player.currentDialogueIndex, ends));
    }

    [Fact]
    public void Between_two_speakers_there_is_a_moment_even_if_the_first_one_has_long_been_gone()
    {
        Open("Level3", 3);
        // The search starts at index 2 and takes the first talk that another speaker opens. The
        // level needs such a talk, as FindIndex gives -1 otherwise.
        int other = Array.FindIndex(Script, 2, talk => talk[0].Who != Script[1][0].Who);
        // The same speaker shows within 0.1 seconds, even the second time. Another one is still
        // missing then and has to be there after 0.5, although the last box was dismissed a second
        // earlier.
        foreach ((int talk, bool waits) in ((int, bool)[])[(1, false), (1, false), (other, true)])
        {
            Ask(talk);
            stage.Wait(0.1f);
            Assert.Equal(!waits, Player.leftDialogueBox.Node.Active || Player.rightDialogueBox.Node.Active);
            stage.Wait(0.4f);
            Assert.True(Player.leftDialogueBox.Node.Active || Player.rightDialogueBox.Node.Active);
            Player.DismissDialogue(false);
            stage.Wait(1);
        }
    }

    [Fact]
    public void The_list_of_keys_makes_room_for_the_speaker_and_the_countdown_and_comes_back()
    {
        Open("Level3", 3);
        Node keys = stage.World.FindFirst<KeyHints>()!.sheet;
        const Key wholeScreen = (Key)68;
        stage.World.Keys.Press(wholeScreen);
        // This key leaves the list hidden, while D, pressed next, brings it up. The list must be
        // showing before the talk, or its vanishing would prove nothing.
        stage.Wait(0.1f);
        Assert.False(keys.Active);
        stage.World.Keys.Press(Key.D);
        stage.Wait(0.1f);
        Assert.True(keys.Active);
        Ask(1);
        stage.Wait(0.1f);
        Assert.False(keys.Active);
        Player.DismissDialogue(false);
        stage.Wait(0.1f);
        Assert.True(keys.Active);

        // The parent is switched by hand, so the countdown's effect on the list is tested without
        // waiting for a real one.
        Node clock = stage.Mission.mainDriver!.levelCountdown!.Node.Parent!;
        clock.Active = true;
        stage.Wait(0.1f);
        Assert.False(keys.Active);
        clock.Active = false;
        stage.Wait(0.1f);
        Assert.True(keys.Active);
    }

    [Fact]
    public void The_objectives_make_room_for_the_speaker_and_come_back()
    {
        Open("Level3", 3);
        MainDriver driver = stage.Mission.mainDriver!;
        driver.objectives.ShowObjectives();
        stage.Wait(0.6f);
        Assert.True(driver.objectives.campaignObjectivesPopUp.Active);
        Ask(1);
        stage.Wait(1);
        Assert.False(driver.objectives.campaignObjectivesPopUp.Active);
        Player.DismissDialogue(false);
        stage.Wait(0.6f);
        Assert.True(driver.objectives.campaignObjectivesPopUp.Active);
    }

    /// <summary>
    /// Both orders count: the box may have to avoid a clock that is already there, or one that
    /// appears while somebody speaks.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_dialogue_in_a_fight_does_not_hide_the_turn_clock(bool isFightFirst)
    {
        Open("Level3", 3);
        MainDriver driver = stage.Mission.mainDriver!;
        if (isFightFirst)
            driver.ShowCombatTimerText();
        Ask(0);
        stage.Wait(0.6f);
        driver.ShowCombatTimerText();
        stage.Wait(0.1f);
        Area box = Player.Node.GetBelow<DialogueBox>()!.Node.Area!;
        // The box has to contain its own middle. This shows that Contains and ScreenMiddle use the
        // same coordinates, without which the next check could pass for nothing.
        Assert.True(box.Contains(box.ScreenMiddle));
        Assert.False(box.Contains(driver.clocks.combatTimerText.Node.Area!.ScreenMiddle));
    }

    /// <summary>The hero aims from the air, or along the first curve of the lesson; there is nothing to aim at when the last guard lies.</summary>
    [Theory]
    [InlineData(30, true, true)]
    [InlineData(10, false, true)]
    [InlineData(36, true, false)]
    public void Nobody_talks_where_the_hero_has_to_aim(int dialogue, bool isInAir, bool isLow)
    {
        Open("Level1", 1);
        PlayerControl hero = stage.Mission.playerController!;
        if (isInAir)
            hero.Do(new Hovering(hero, default, default));
        Ask(dialogue);
        stage.Wait(0.6f);
        Area box = Player.Node.GetBelow<DialogueBox>()!.Node.Area!;
        // Screen heights grow upwards, so a middle below a quarter of the height means that the
        // box is at the bottom.
        Assert.Equal(isLow, box.ScreenMiddle.Y / stage.World.Screen.Size.Y < 0.25f);
        // Nor does a face hide the guard who stands above the box.
        if (isLow && box.Node.Get<DialogueBox>()!.speakerIcon is { Area: var face })
            Assert.True(Top(face) <= Top(box), $"{Top(face)} above {Top(box)}");

        // At half the width the layout changes, and the box must stay at the same end of the
        // screen.
        stage.World.Screen.Size *= new Vector2(0.5f, 1);
        stage.Wait(0.1f);
        Assert.Equal(isLow, box.ScreenMiddle.Y / stage.World.Screen.Size.Y < 0.25f);

        // Areas have their own coordinates, so the upper corner is turned into screen coordinates
        // before two of them are compared.
        static float Top(Area area) => area.ToScreen(area.Corner + area.Size).Y;
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(3, true)]
    public void Advice_on_how_not_to_be_found_ends_when_he_is_found_and_the_story_goes_on(int dialogue, bool goesOn)
    {
        Open("Level4", 4);
        Ask(dialogue);
        stage.Wait(0.6f);
        // Nothing waits between this call and the check, so advice has to end at once when the
        // fight begins.
        stage.Mission.mainDriver!.EnterCombatMode();
        Assert.Equal(goesOn, Player.displaying);
    }

    [Fact]
    public void A_step_of_a_lesson_stands_until_it_is_done()
    {
        Open("Level1", 1);
        Ask(11);
        // Nine seconds without any input: the step must neither run out nor put a second box
        // beside the first.
        stage.Wait(9);
        Assert.True(Player.displaying);
        Assert.Single(Player.Node.GetAllBelow<DialogueBox>());
        Player.DismissDialogue(false);
        Assert.Empty(Player.Node.GetAllBelow<DialogueBox>());
    }

    [Fact]
    public void A_zone_speaks_once_until_the_hero_goes_on_before_it()
    {
        Open("Level1", 1);
        // Speaks walks back to the place before the zone each time, so each call enters it anew.
        // Only ResetTrigger makes it speak again.
        DialogueTrigger zone = stage.World.FindAll<DialogueTrigger>().First(static zone => zone.dialogueIndex == 1);
        Vector2 before = stage.Hero.Place;
        Assert.True(Speaks());
        Assert.False(Speaks());
        zone.ResetTrigger();
        Assert.True(Speaks());

        bool Speaks()
        {
            stage.Walk(before);
            stage.Walk(zone.Node.Place);
            bool speaks = Player.displaying;
            // Dismissed before returning, so that the next call can't take this talk for a new
            // one.
            Player.DismissDialogue(false);
            return speaks;
        }
    }

    private string Shown => Player.Node.GetBelow<UITextTypeWriter>()!.txt.Text;

    /// <summary>
    /// Starts the level and ends its opening talk, so that a test begins in silence.
    /// </summary>
    private void Open(string layout, int chapter)
    {
        stage.Play(layout, chapter);
        Player.DismissDialogue(false);
    }

    private static void Ask(int dialogue) => Player.DisplayDialogue(dialogue);
}
