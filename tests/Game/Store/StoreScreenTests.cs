/*
 * Plays the currency store from the main menu: packs of intel for badges, the tabs, the offers,
 * and what the resource bar shows meanwhile. A test sets the player's amounts first and then opens
 * the store from the bar, because the packs depend on the room left in the storage. Goods gives
 * the cells shown at that moment, so its indices can shift after a purchase. Stage time runs only
 * through Pass, which lets a test look at the state right after a tap and again when the store has
 * settled.
 */
namespace Velbrand.Tests;

/// <summary>In the store, by touches alone.</summary>
public sealed class StoreScreenTests : IDisposable
{
    private readonly MainMenuStage menu = new();

    private GameSessionHandler Player => menu.Player;

    private HudView Bar => menu.World.FindFirst<HudView>()!;

    /// <summary>
    /// Found by its place under the menu, so that it can still be asked after it has closed.
    /// </summary>
    private CurrencyStoreScreen Store => menu.Menu.Node.Find("OffersPanel")!.Get<CurrencyStoreScreen>()!;

    private CurrencyStoreItem[] Goods => [.. Store.Node.GetAllBelow<CurrencyStoreItem>().Where(static cell => cell.Node.IsShown)];

    private Node Sign => Store.noOffersText!.Node.Parent!;

    public StoreScreenTests() => LocalizationManager.Instance.LoadLanguage(GameConstants.ENGLISH);

    public void Dispose() => menu.Dispose();

    [Fact]
    public void Badges_buy_intel_until_the_storage_is_full()
    {
        (Player.intel, Player.badges, Player.totalIntelStorage) = (300, 38, 1000);
        menu.Tap(Bar.intelText!.Node.Parent);
        // Of 1000 there is room for 700, so the largest pack is exactly what fills the storage.
        Assert.Equal([100, 500, 700], Goods.Select(static cell => cell.storeData!.count));
        // The cell and its price are kept from before the purchase, which changes the packs.
        CurrencyStoreItem all = Goods[2];
        int price = all.storeData!.premiumCurrency;
        menu.Pass(0.5f);
        Node button = all.buyButton!.Node;
        menu.Tap(button);
        Assert.Equal((1000, 38 - price), (Player.intel, Player.badges));
        // With no room left the button goes at once; the cells themselves are gone only after the
        // pause below, when the sign takes their place.
        Assert.False(button.IsShown);

        menu.Pass(4);
        Assert.Empty(Goods);
        Assert.True(Sign.IsShown);
        Assert.Equal("YOUR INTEL STORAGE HAS TOO LITTLE ROOM.", Store.emptyHint!.Text);
        menu.Back();
        Assert.False(Store.Node.IsShown);
        // The bar's own label is on again and holds the final sum, so the counting is over.
        Assert.True(Bar.intelText is { On: true, Text: "1000" });
    }

    /// <summary>The picture of the shop is not as high as this window.</summary>
    [Fact]
    public void In_a_high_window_no_button_of_the_menu_below_can_be_pressed()
    {
        menu.World.Screen.Size = new(1080, 1920);
        menu.Pass(0.5f);
        // Noted before the store covers the button; what lies at this point afterwards must be the
        // store itself.
        Vector2 settings = menu.Menu.Node.Find("buttons/settings")!.Area!.ScreenMiddle;
        menu.Tap(Bar.intelText!.Node.Parent);
        menu.Pass(0.5f);
        Assert.Same(Store.Node, menu.World.Interface.At(settings));
    }

    [Fact]
    public void The_plus_of_the_badges_leads_to_their_tab()
    {
        menu.Tap(Bar.intelText!.Node.Parent);
        // Coming from the intel, the player sees no badges tab; the plus of the badges brings it
        // up, selected and without goods.
        Assert.False(Store.badgesButton!.Node.IsShown);
        menu.Pass(0.5f);
        menu.Tap(Bar.intelText.Node.Parent!.Parent!.Find("badges"));
        Assert.True(Store.badgesButton.Node.IsShown);
        Assert.Same(Store.selectedSprite, Store.badgesButton.plate.Sprite);
        Assert.Empty(Goods);
    }

    /// <summary>The packs hold less when some room is taken, and two that have become the same are one.</summary>
    [Fact]
    public void What_is_bought_takes_up_room()
    {
        (Player.intel, Player.badges, Player.totalIntelStorage) = (300, 38, 1000);
        menu.Tap(Bar.intelText!.Node.Parent);
        menu.Pass(0.5f);
        menu.Tap(Goods[1].buyButton!.Node);
        // The 500 bought leave room for 200, so the packs of 500 and 700 both shrink to 200. After
        // the pause the two equal ones have become one.
        Assert.Equal([100, 200, 200], Goods.Select(static cell => cell.storeData!.count));
        menu.Pass(4);
        Assert.Equal([100, 200], Goods.Select(static cell => cell.storeData!.count));
    }

    [Fact]
    public void Whoever_taps_on_buys_once_and_a_moment_later_once_more()
    {
        (Player.intel, Player.badges, Player.totalIntelStorage) = (0, 38, 1000);
        menu.Tap(Bar.intelText!.Node.Parent);
        menu.Tap(Store.intelButton!.Node);
        menu.Pass(0.5f);
        // The same cell is kept for all taps, so that a change in the list cannot move them to
        // another pack.
        CurrencyStoreItem item = Goods[0];
        int price = item.storeData!.premiumCurrency;
        // Four taps with 0.2 seconds after each cost one price. After another 0.5 seconds a tap
        // counts again and costs a second one.
        for (int taps = 0; taps < 4; taps++)
        {
            menu.Tap(item.buyButton!.Node);
            menu.Pass(0.2f);
        }
        Assert.Equal(38 - price, Player.badges);
        menu.Pass(0.5f);
        menu.Tap(item.buyButton!.Node);
        Assert.Equal(38 - 2 * price, Player.badges);
    }

    [Fact]
    public void The_bar_never_counts_further_than_what_he_has()
    {
        (Player.intel, Player.badges) = (100, 0);
        // A gain of nothing lets the bar start from the 100 just set, which the first reading
        // below has to show.
        Player.UpdateScore(0, 0, 0, 0, forceAdd: false);
        menu.Tap(Bar.intelText!.Node.Parent);
        menu.Tap(Store.offersButton!.Node);
        menu.Pass(0.5f);
        // The pack is the one cell with a button to open it; Single fails if there is none or more
        // than one.
        menu.Tap(Goods.Single(static cell => cell.openButton!.Node.IsShown).openButton!.Node);
        menu.Pass(0.4f);
        menu.Tap(menu.World.FindFirst<SpecialPack>()!.Node.Find("stage/sheet/take"));
        List<int> shown = [];
        for (int i = 0; i < 80; i++)
        {
            // While the bar counts, its own label is off and the child carries the running number,
            // so whichever is in use is read. The 80 readings span 8 seconds.
            shown.Add(int.Parse(Bar.intelText.On ? Bar.intelText.Text : Bar.intelText.Node.Child(0).Get<Label>()!.Text));
            menu.Pass(0.1f);
        }
        Assert.Equal((100, 150), (shown[0], shown[^1]));
        // A list equal to its sorted self never falls, and as it ends at 150, it never went above
        // that either.
        Assert.Equal(shown.Order(), shown);
    }

    [Fact]
    public void A_gift_is_taken_once()
    {
        (Player.intel, Player.badges) = (0, 0);
        Player.level = 1;
        menu.Tap(Bar.intelText!.Node.Parent);
        menu.Tap(Store.offersButton!.Node);
        menu.Pass(0.5f);
        // The gift is taken in its cell, while the kit has to be opened first, so the shown button
        // tells them apart.
        CurrencyStoreItem gift = Goods.Single(static cell => cell.buyButton!.Node.IsShown), kit = Goods.Single(static cell => cell.openButton!.Node.IsShown);
        menu.Tap(gift.buyButton!.Node);
        // The second tap must add nothing to the 100.
        menu.Tap(gift.buyButton.Node);
        Assert.Equal((100, "TAKEN"), (Player.intel, gift.takeText!.Text));

        menu.Tap(kit.openButton!.Node);
        SpecialPack page = menu.World.FindFirst<SpecialPack>()!;
        menu.Pass(0.4f);
        // Opening the page hands out nothing yet.
        Assert.Equal(0, Player.badges);
        Assert.Equal(("FIELD KIT", "50", "1", false), (page.specialPackTitle.Text, page.intelReward.Text, page.badgesReward.Text, page.energyReward.Node.IsShown));
        // One badge takes the singular.
        Assert.Equal("BADGE", page.badgesWord!.Node.Get<Label>()!.Text);
        menu.Tap(page.Node.Find("stage/sheet/take"));
        Assert.Equal((150, 1, true), (Player.intel, Player.badges, Store.Node.IsShown));

        menu.Back();
        menu.Tap(Bar.intelText.Node.Parent);
        // With both offers taken, the tab is gone when the store is opened again.
        Assert.False(Store.offersButton.Node.Active);
    }

    [Fact]
    public void A_player_without_badges_learns_where_they_come_from()
    {
        (Player.intel, Player.badges) = (0, 0);
        menu.Tap(Bar.intelText!.Node.Parent);
        menu.Pass(0.5f);
        menu.Tap(Goods[0].buyButton!.Node);
        // The right button of the alert leads to the badges tab, which has a hint instead of
        // goods.
        menu.Tap(menu.Screens.alertController.CurrentAlert!.Get<AlertView>()!.rightButtonText.Node);
        Assert.Empty(Goods);
        Assert.StartsWith("BADGES ARE NOT FOR SALE", Store.emptyHint!.Text, StringComparison.Ordinal);
        menu.Back();
        // A single Back must leave no screen on the stack, although the player changed tabs by way
        // of an alert.
        Assert.Empty(menu.Screens.panelSwitcher.ScreenTraceStack);
    }

    /// <summary>Only then it shows how much fits, and for a moment.</summary>
    [Theory]
    [InlineData(50, false)]
    [InlineData(51, true)]
    public void The_bar_says_when_a_gain_does_not_fit(int gain, bool isSaid)
    {
        // Exactly 50 fit, so a gain of 50 passes without a word and 51 is the first that does not.
        Player.intel = Player.totalIntelStorage - 50;
        Player.UpdateScore(0, 0, 0, 0, forceAdd: false);
        Player.UpdateScore(0, gain, 0, 0, forceAdd: false);
        Assert.Equal(isSaid, Bar.intelDropDown!.IsShown);
        menu.Pass(2);
        // After two seconds the note is gone and the animator at rest, whether or not anything was
        // said.
        Assert.False(Bar.intelDropDown.IsShown);
        Assert.False(Bar.intelAnim!.Get<Animator>()!.On);
    }
}
