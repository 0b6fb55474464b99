/*
 * Checks how a shield is bought with badges, shown on the bar and given up for a raid, with a test
 * server running beside the base builder stage. OpenShelf and OpenRaid walk the two ways in by
 * taps, and the tests then look at the bar, the store, the alert or the level screen. Some tests
 * change static settings and shared instances, and being in a named collection keeps this class
 * from running beside the others of that collection.
 */
namespace Velbrand.Tests;

/// <summary>A shield keeps other players out, and they come by way of a server.</summary>
[Collection(ServerTests.Name)]
public sealed class ShieldTests : IDisposable
{
    /// <summary>
    /// A field initialiser runs before the constructor's body, so the server is there when the
    /// stage is built. Dispose goes the other way round.
    /// </summary>
    private readonly TestServer server = new();
    private readonly MainMenuStage stage;

    public ShieldTests()
    {
        stage = new(SceneNames.BaseBuilder);
        LocalizationManager.Instance.LoadLanguage(GameConstants.ENGLISH);
        stage.Player.badges = 10;
    }

    private HudView Bar => stage.World.FindFirst<HudView>()!;

    private CurrencyStoreScreen Store => stage.World.FindFirst<CurrencyStoreScreen>()!;

    /// <summary>
    /// Null while no alert is open, which one test relies on.
    /// </summary>
    private AlertView? Alert => stage.Screens.alertController.CurrentAlert?.Get<AlertView>();

    public void Dispose()
    {
        stage.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_double_click_buys_hours_once_and_they_stand_on_the_bar()
    {
        Assert.False(Bar.shieldText!.Node.IsShown);
        CurrencyStoreItem hours = OpenShelf();
        // While the shelf is open, the bar shows the shield in the place of the energy; closing
        // the store must not undo that once hours are bought.
        Assert.Equal((true, false), (Bar.shieldText.Node.IsShown, Bar.energyText!.Node.IsShown));
        stage.Tap(hours.buyButton!.Node);
        // No time passes between the two taps, and together they must give 8 hours, not twice as
        // many.
        stage.Tap(hours.buyButton.Node);
        stage.Pass(1.1f);
        stage.Back();
        Assert.Equal(("8 HR", true, false), (Bar.shieldText.Text, Bar.shieldText.Node.IsShown, Bar.energyText.Node.IsShown));
    }

    [Fact]
    public void Whoever_has_just_lost_his_network_keeps_his_badges_because_the_server_would_not_hear_of_it()
    {
        InternetValidator internet = InternetValidator.Instance;
        // An answer from before could still arrive.
        internet.RunInternetCheckingThread = false;
        server.IsOnline = internet.IsInternetAvailable = false;
        stage.Tap(OpenShelf().buyButton!.Node);
        Assert.Equal("Please check your connection and try again.", Alert!.messageText.Text, ignoreCase: true);
        // Nothing is paid and nothing is given: the end time is still 0.
        Assert.Equal((10, 0), (stage.Player.badges, stage.Player.shieldEndTime));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_raid_of_his_own_is_prepared_only_if_he_gives_it_up_for_that(bool lowers)
    {
        stage.Player.shieldEndTime = ServerTimer.Instance.ServerTimeStamp + 100;
        OpenRaid();
        // The left button gives the shield up and the right one keeps it. Either way it still
        // stands afterwards; only the left leads on to the level screen.
        stage.Tap((lowers ? Alert!.leftButtonText : Alert!.rightButtonText).Node);
        // He may still turn back.
        Assert.True(RaidEntry.HasShield);
        Assert.Equal(lowers, stage.World.FindFirst<LevelScreen>() is not null);
    }

    [Fact]
    public void Where_nobody_can_come_it_is_neither_sold_nor_shown_nor_asked_about()
    {
        GameConstants.ORRINWELL_URL = "";
        // Two hours are still running, so it is not for want of a shield that the bar shows none
        // and the raid opens without a question.
        stage.Player.shieldEndTime = ServerTimer.Instance.ServerTimeStamp + 7200;
        stage.Pass(1.1f);
        stage.Tap(Bar.bedgesText!.Node.Parent);
        Assert.Equal((false, false), (Store.shieldButton!.Node.IsShown, Bar.shieldText!.Node.IsShown));
        stage.Back();
        OpenRaid();
        Assert.Null(Alert);
        Assert.NotNull(stage.World.FindFirst<LevelScreen>());
    }

    [Fact]
    public void Offline_it_is_not_sold_because_raiders_would_come_all_the_same()
    {
        GameManager.Instance.isOfflineMode = true;
        stage.Player.shieldEndTime = ServerTimer.Instance.ServerTimeStamp + 7200;
        stage.Pass(1.1f);
        stage.Tap(Bar.bedgesText!.Node.Parent);
        Assert.False(Store.shieldButton!.Node.IsShown);
        // The hours that are left stay on the bar, and lead to the empty shelf.
        stage.Tap(Bar.shieldText!.Node.Parent);
        stage.Pass(0.5f);
        Assert.DoesNotContain(Store.Node.GetAllBelow<CurrencyStoreItem>(), static cell => cell.Node.IsShown);
        Assert.Equal("Please check your connection and try again.", Store.emptyHint!.Text, ignoreCase: true);
    }

    /// <summary>
    /// Reaches the shelf through the badges on the bar and the shield tab, and so works only where
    /// that tab is shown. Hidden cells are passed over.
    /// </summary>
    private CurrencyStoreItem OpenShelf()
    {
        stage.Tap(Bar.bedgesText!.Node.Parent);
        stage.Tap(Store.shieldButton!.Node);
        stage.Pass(0.5f);
        return Store.Node.GetAllBelow<CurrencyStoreItem>().First(static cell => cell.Node.IsShown);
    }

    /// <summary>
    /// Opens the panel of the seventh menu entry, gives it a second, and taps its button. Whether
    /// an alert or the level screen follows is left to the caller.
    /// </summary>
    private void OpenRaid()
    {
        MainMenuHandler hub = stage.World.FindFirst<MainMenuHandler>()!;
        stage.Tap(hub.menuItems[6].Node);
        stage.Pass(1);
        stage.Tap(hub.menuItems[6].menuItemPanel!.Find("sheet/open"));
    }
}
