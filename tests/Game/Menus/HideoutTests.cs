/*
 * Plays the hideout scene on a MainMenuStage and covers two things: the menu of seven items, which
 * turns as a ring or slides as a row, and the alerts about raids that appear over it. For the
 * menu, the tests tap or drag and then read currentIndex and movementFinished from the scene's
 * MainMenuHandler. For the alerts, they hand raids to RaidVisitor.Tell and look at CurrentAlert of
 * the alert controller. Time matters in both: the menu needs its duration for a step, and an alert
 * takes no answer that comes too soon after it appeared.
 */
namespace Velbrand.Tests;

public sealed class HideoutTests : IDisposable
{
    private readonly MainMenuStage stage = new(SceneNames.BaseBuilder);

    private MainMenuHandler Hub => stage.World.FindFirst<MainMenuHandler>()!;

    private Node Focused => Hub.menuItems[Hub.currentIndex].Node;

    /// <summary>
    /// Needs an alert on the screen and fails without one. After an answer it may be a different
    /// view, so it is looked up again on each use.
    /// </summary>
    private AlertView View => stage.Screens.alertController.CurrentAlert!.Get<AlertView>()!;

    public void Dispose()
    {
        // Static as well, so it would otherwise reach the tests that follow.
        GameConstants.ORRINWELL_URL = "";
        stage.Dispose();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(6)]
    public void A_tapped_item_comes_into_the_middle_the_shorter_way(int index)
    {
        // The first panel opens by itself after three seconds.
        stage.Pass(3.3f);
        Assert.True(Hub.baseItem.menuItemPanel!.IsShown);
        Node item = Hub.menuItems[index].Node;
        // Also for whoever double-clicks everything.
        stage.DoubleClick(item);
        // The menu starts at 3. Item 0 is three steps away in one direction and four in the other,
        // and the wait is reckoned for the three.
        stage.Pass(Math.Abs(index - 3) * Hub.duration + 0.2f);
        Assert.Same(item, Focused);
        Assert.Equal(stage.World.Screen.Size.X / 2, item.Area!.ScreenMiddle.X, 0.5f);
        // Only the item in the middle has its panel open; those passed on the way must have closed
        // theirs.
        Assert.Equal([item.Name], Hub.menuItems.Where(static other => other.menuItemPanel!.IsShown).Select(static other => other.Node.Name));
        // The hero has to stand on the spot of the room that bears the item's name, so items and
        // rooms must be named alike.
        Assert.True(stage.World.Find("house")!.Find($"rooms/{item.Name}/spot")!.Place == stage.World.Find("house")!.Find("rooms/Zuvek")!.Place);
        Assert.False(Hub.editModeButton!.IsShown);

        // From one end of the list to the other it is one step on the ring.
        stage.Tap(Hub.menuItems[(index + 1) % 7].Node);
        // From item 6 the next is 0, and the time allows a single step, not six back through the
        // list.
        stage.Pass(Hub.duration + 0.2f);
        Assert.Equal((index + 1) % 7, Hub.currentIndex);
    }

    /// <summary>It shows nothing for three seconds.</summary>
    [Fact]
    public void A_tap_on_the_first_item_opens_its_panel_at_once()
    {
        stage.Pass(0.1f);
        Assert.False(Hub.baseItem.menuItemPanel!.IsShown);
        stage.Tap(Hub.baseItem.Node);
        Assert.True(Hub.baseItem.menuItemPanel.IsShown && Hub.menuItemName.Node.IsShown);
    }

    [Fact]
    public void The_hero_stands_in_the_picture_of_an_upright_window_in_every_room()
    {
        // An upright window shows less of the house from side to side, so the camera has to follow
        // the hero more closely.
        stage.World.Screen.Size = new(720, 1280);
        stage.Pass(3.3f);
        Camera camera = stage.World.Find("HouseCamera")!.Get<Camera>()!;
        for (int i = 0; i < Hub.menuItems.Count; i++)
        {
            // Going to the next item as often as there are items visits every room and ends where
            // it began.
            stage.Tap(Hub.menuItems[(Hub.currentIndex + 1) % Hub.menuItems.Count].Node);
            stage.Pass(2);
            // The viewport runs from 0 to 1 across the picture, so a tenth is kept free on either
            // side.
            Assert.InRange(camera.ToViewport(stage.World.Find("house")!.Find("rooms/Zuvek")!.Place).X, 0.1f, 0.9f);
        }
    }

    [Theory]
    [InlineData(true, -100, 4)]
    [InlineData(true, 100, 2)]
    [InlineData(false, -100, 4)]
    [InlineData(false, 25, 3)]
    public void A_drag_in_one_movement_is_one_step(bool isRing, float way, int expected)
    {
        Hub.isRotatingMenu = isRing;
        // The drag begins on item 3. To the left leads to 4, to the right to 2, and a way of 25 is
        // too short to count.
        Vector2 from = Focused.Area!.ScreenMiddle;
        stage.World.Touches.Down(1, from);
        stage.Pass(0.02f);
        // The whole way is covered in one movement, and still the menu goes one step at most.
        stage.World.Touches.Move(1, from + new Vector2(way, 0));
        stage.Pass(0.02f);
        stage.World.Touches.Up(1, from + new Vector2(way, 0));
        stage.Pass(0.5f);
        Assert.Equal((expected, true), (Hub.currentIndex, Hub.movementFinished));
    }

    [Fact]
    public void A_row_stops_at_its_ends_and_stays_ready()
    {
        Hub.isRotatingMenu = false;
        stage.Tap(Hub.menuItems[0].Node);
        // The index does not jump to the tapped item; it gets there step by step, here after three
        // durations.
        Assert.Equal(3, Hub.currentIndex);
        stage.Pass(3 * Hub.duration + 0.1f);
        Assert.Equal(0, Hub.currentIndex);
        // A drag to the right asks for the item before the first. A ring would go on to 6; a row
        // stays at 0 and must not be left waiting for a movement that never comes.
        Hub.UpdatePosition(new(50, 0));
        Assert.Equal((0, true), (Hub.currentIndex, Hub.movementFinished));
    }

    [Fact]
    public void The_back_key_leads_out_only_when_nothing_is_open()
    {
        // Two things are opened one after the other, and each press may close just the one on top.
        // Only the third press, with nothing left open, leads to the main menu.
        GameManager.Instance.ShowLevelUpAlertWithInfo();
        stage.Pass(0.1f);
        stage.Back();
        Assert.Null(stage.World.FindFirst<LevelUpScreen>());
        Hub.OpenMap();
        stage.Pass(0.1f);
        stage.Back();
        // The press that closed the map must not have begun to load the main menu as well.
        Assert.False(GameManager.Instance.IsLoading);
        stage.Back();
        Assert.Equal(SceneNames.MainMenu, GameManager.Instance.sceneSwitcher.CurrentLoadedLevel);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_reads_of_a_raid_while_the_doors_close(bool isLeaving)
    {
        // Back with nothing open starts the way to the main menu, and from then on a raid must not
        // raise an alert.
        if (isLeaving)
            stage.Back();
        RaidVisitor.Tell([new() { ["ts"] = "5", ["intel"] = "30" }]);
        Assert.Equal(!isLeaving, stage.Screens.alertController.CurrentAlert is not null);
    }

    /// <summary>The player was on his way out of the hideout.</summary>
    [Fact]
    public void The_back_key_does_not_answer_an_alert_that_nobody_can_have_read()
    {
        RaidVisitor.Tell([new() { ["ts"] = "5", ["intel"] = "30" }]);
        stage.Pass(0.1f);
        // The key comes 0.1 s after the alert appeared, too early to be an answer. The later Back
        // does close it.
        stage.World.Touches.PressBack();
        stage.Pass(0.04f);
        Assert.NotNull(stage.Screens.alertController.CurrentAlert);
        stage.Back();
        Assert.Null(stage.Screens.alertController.CurrentAlert);
    }

    /// <summary>The player has pressed twice to close the news of his new level.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_the_level_up_screen_twice_does_not_answer_the_alert_below(bool hasKeys)
    {
        RaidVisitor.Tell([new() { ["ts"] = "5", ["intel"] = "30" }]);
        GameManager.Instance.ShowLevelUpAlertWithInfo();
        // The alert is as old as the screen above it, but has been covered all the while. The
        // second press meets it just as it comes into view, so its age alone must not make it
        // ready for an answer.
        stage.Pass(1);
        for (int i = 0; i < 2; i++)
            if (hasKeys)
                stage.PressEnter();
            else
            {
                stage.World.Touches.PressBack();
                stage.Pass(0.04f);
            }
        Assert.Null(stage.World.FindFirst<LevelUpScreen>());
        Assert.NotNull(stage.Screens.alertController.CurrentAlert);
        stage.Back();
        Assert.Null(stage.Screens.alertController.CurrentAlert);
    }

    /// <summary>The news of a raid comes when the server answers, while the player taps through his rooms.</summary>
    [Fact]
    public void A_tap_that_meets_an_alert_as_it_appears_does_not_answer_it()
    {
        RaidVisitor.Tell([new() { ["ts"] = "5", ["intel"] = "30" }]);
        stage.Pass(0.9f);
        Node button = stage.Screens.alertController.CurrentAlert!.Get<AlertView>()!.rightButtonText.Node;
        // The finger goes down and up within one frame, 0.9 s after the news came, and even that
        // is too soon. The full tap below is accepted.
        stage.World.Touches.Down(1, button.Area!.ScreenMiddle);
        stage.World.Touches.Up(1, button.Area!.ScreenMiddle);
        stage.Pass(0.06f);
        Assert.NotNull(stage.Screens.alertController.CurrentAlert);
        stage.Tap(button);
        Assert.Null(stage.Screens.alertController.CurrentAlert);
    }

    /// <summary>The question about his shield has its "yes" where "revenge" was. Many tap until they see the raid begin.</summary>
    [Fact]
    public void Whoever_taps_on_after_revenge_does_not_give_up_his_shield()
    {
        GameConstants.ORRINWELL_URL = "http://localhost:9";
        // With an hour of shield left, revenge is not begun at once: a question about the shield
        // comes first.
        stage.Player.shieldEndTime = ServerTimer.Instance.ServerTimeStamp + 3600;
        RaidVisitor.Tell([new() { ["ts"] = "5", ["intel"] = "30" }]);
        // The place is kept before the tap, because View then means the question and no longer the
        // news of the raid.
        Vector2 place = View.leftButtonText.Node.Area!.ScreenMiddle;
        stage.Tap(View.leftButtonText.Node);
        Node question = stage.Screens.alertController.CurrentAlert!;
        // Four taps, 0.3 s apart, fall on the same place for 1.2 s. None of them may answer the
        // question, not even the last.
        for (int i = 0; i < 4; i++)
        {
            stage.Pass(0.24f);
            stage.World.Touches.Down(1, place);
            stage.Pass(0.06f);
            stage.World.Touches.Up(1, place);
        }
        stage.Pass(0.06f);
        // It must be the very same alert, neither answered nor replaced by another.
        Assert.Same(question, stage.Screens.alertController.CurrentAlert);
    }

    /// <summary>The program may end while the question about revenge is on the screen.</summary>
    [Fact]
    public void A_raid_counts_as_told_once_the_player_has_answered()
    {
        AlertController alerts = stage.Screens.alertController;
        List<Dictionary<string, object?>> raids = [new() { ["ts"] = "5", ["intel"] = "30" }];
        RaidVisitor.Tell(raids);
        // The same raid told twice while it waits for an answer stands in the queue once.
        RaidVisitor.Tell(raids);
        Assert.Single(alerts.AlertQueue);
        // This takes the alert away without an answer, as when the program ends, so the raid has
        // to be told again.
        alerts.RemoveAndDeQueueAlert();
        RaidVisitor.Tell(raids);
        Assert.NotNull(alerts.CurrentAlert);
        // Back is an answer, and after it the raid stays untold for good.
        stage.Back();
        RaidVisitor.Tell(raids);
        Assert.Null(alerts.CurrentAlert);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_next_raid_is_told_as_soon_as_one_is_answered(bool hasKeys)
    {
        // An empty list must not get in the way of the raids that follow.
        RaidVisitor.Tell([]);
        RaidVisitor.Tell([new() { ["ts"] = "7", ["intel"] = "30" }, new() { ["ts"] = "5", ["intel"] = "30" }]);
        for (int i = 0; i < 2; i++)
        {
            // The second round finds its alert right after the first answer, without another call
            // to Tell and without a wait here.
            Assert.NotNull(stage.Screens.alertController.CurrentAlert);
            if (hasKeys)
                stage.Back();
            else
                stage.Tap(View.rightButtonText.Node);
        }
        Assert.Null(stage.Screens.alertController.CurrentAlert);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_keeps_his_shield_for_now_is_offered_revenge_again_when_it_is_down(bool hasKeys)
    {
        GameConstants.ORRINWELL_URL = "http://localhost:9";
        stage.Player.shieldEndTime = ServerTimer.Instance.ServerTimeStamp + 3600;
        // A thread remembers the raids whose revenge waits, and may run both cases.
        List<Dictionary<string, object?>> raids = [new() { ["ts"] = hasKeys ? "8" : "9", ["intel"] = "30" }];
        RaidVisitor.Tell(raids);
        stage.Pass(1);
        // This is the button for revenge; since the shield is up, it opens the question.
        stage.Tap(View.leftButtonText.Node);
        stage.Pass(1);
        // The back key and the right button both keep the shield and put the revenge off.
        if (hasKeys)
            stage.Back();
        else
            stage.Tap(View.rightButtonText.Node);
        // While the shield lasts, the raid is not offered again. It is not forgotten either: with
        // the end time at 0 the same list brings it back.
        RaidVisitor.Tell(raids);
        Assert.Null(stage.Screens.alertController.CurrentAlert);
        stage.Player.shieldEndTime = 0;
        RaidVisitor.Tell(raids);
        Assert.NotNull(stage.Screens.alertController.CurrentAlert);
    }

    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(0, 30, true)] // he had no intel
    public void The_player_reads_only_of_raids_that_have_cost_him_something(int intel, int honor, bool isTold)
    {
        // The numbers come as long here and as text in the other tests; Tell has to read both.
        RaidVisitor.Tell([new() { ["ts"] = "5", ["intel"] = (long)intel, ["honorPoints"] = (long)honor }]);
        Assert.Equal(isTold, stage.Screens.alertController.CurrentAlert is not null);
    }

    [Fact]
    public void Nobody_reads_of_a_raid_while_he_looks_for_a_house_himself()
    {
        PVPController raids = GameManager.Instance.pvpController = GameManager.Instance.AddComponent<PVPController>();
        // Nobody answers, however slow this machine is.
        raids.owPvPHandler = null;
        raids.CanStartPvpRevengeBattle("neighbour", "raid", guestname: null);
        // Makes sure the search is really under way; otherwise the missing alert below would prove
        // nothing.
        Assert.True(raids.IsWaiting);
        RaidVisitor.Tell([new() { ["ts"] = "5", ["intel"] = "30" }]);
        Assert.Null(stage.Screens.alertController.CurrentAlert);
    }

    [Fact]
    public void The_weapons_are_counted_before_the_player_has_looked_at_them()
    {
        stage.Player.gameSession!.episodeData[0].AllLevels.Add(new() { objectCode = "L2", levelUnlocked = true });
        // The second chapter's safe holds it. It is no weapon.
        stage.Player.gameSession.armoryData.UnlockArmory(Constants.ARMOR);
        stage.Pass(3.3f);
        Node item = Hub.menuItems.Find(static item => item.Node.Name == "armory")!.Node;
        stage.Tap(item);
        stage.Pass(1);
        Node panel = item.Find("panel/sheet")!;
        // Read before the armory is opened for the first time and again after it. Both must give 3
        // of 8, so the count may not depend on that visit, and the armor must not add to it.
        string before = Count();
        stage.Tap(panel.Find("open"));
        stage.Back();
        stage.Pass(0.1f);
        Assert.Equal(("3/8", "3/8"), (before, Count()));

        // Finds the label anew on each call, so it gives what is shown at that moment.
        string Count() => panel.Find("well/number")!.Get<Label>()!.Text;
    }

    [Fact]
    public void A_player_without_a_name_reads_the_heros_in_his_own_letters()
    {
        // The language is loaded before the scene is loaded again, so the scene starts with
        // Russian texts.
        LocalizationManager.Instance.LoadLanguage(GameConstants.RUSSIAN);
        stage.World.Scenes.Load(SceneNames.BaseBuilder);
        stage.Pass(3.3f);
        // The test gives the player no name, so the label falls back to the hero's, written in
        // Cyrillic capitals.
        Assert.Equal("ЗУВЕК", stage.World.Find("who")!.Get<Label>()!.Text);
    }
}
