namespace Velbrand.Tests;

/// <summary>In the store, by touches alone.</summary>
public sealed class StoreScreenTests : IDisposable
{
    private readonly MainMenuStage menu = new();

    private GameSessionHandler Player => menu.Player;

    private HudView Bar => menu.World.FindFirst<HudView>()!;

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
        Assert.Equal([100, 500, 700], Goods.Select(static cell => cell.storeData!.count));
        CurrencyStoreItem all = Goods[2];
        menu.Pass(0.5f);
        menu.Tap(all.buyButton!.Node);
        Assert.Equal((1000, 38 - all.storeData!.premiumCurrency), (Player.intel, Player.badges));

        menu.Pass(4);
        menu.Tap(Store.intelButton!.Node);
        Assert.Empty(Goods);
        Assert.True(Sign.IsShown);
        Assert.Equal("YOUR INTEL STORAGE IS FULL.", Store.emptyHint!.Text);
        menu.Back();
        Assert.False(Store.Node.IsShown);
        Assert.True(Bar.intelText is { On: true, Text: "1000" });
    }

    [Fact]
    public void A_gift_is_taken_once()
    {
        (Player.intel, Player.badges) = (0, 0);
        Player.level = 1;
        menu.Tap(Bar.intelText!.Node.Parent);
        menu.Tap(Store.offersButton!.Node);
        menu.Pass(0.5f);
        CurrencyStoreItem gift = Goods.Single(static cell => cell.buyButton!.Node.IsShown), kit = Goods.Single(static cell => cell.openButton!.Node.IsShown);
        menu.Tap(gift.buyButton!.Node);
        menu.Tap(gift.buyButton.Node);
        Assert.Equal((100, "TAKEN"), (Player.intel, gift.takeText!.Text));

        menu.Tap(kit.openButton!.Node);
        SpecialPack page = menu.World.FindFirst<SpecialPack>()!;
        menu.Pass(0.4f);
        Assert.Equal(0, Player.badges);
        Assert.Equal(("FIELD KIT", "50", "1", false), (page.specialPackTitle.Text, page.intelReward.Text, page.badgesReward.Text, page.energyReward.Node.IsShown));
        menu.Tap(page.Node.Find("stage/sheet/take"));
        Assert.Equal((150, 1, true), (Player.intel, Player.badges, Store.Node.IsShown));

        menu.Back();
        menu.Tap(Bar.intelText.Node.Parent);
        Assert.False(Store.offersButton.Node.Active);
    }

    [Fact]
    public void Who_lacks_badges_learns_where_they_come_from()
    {
        (Player.intel, Player.badges) = (0, 0);
        menu.Tap(Bar.intelText!.Node.Parent);
        menu.Pass(0.5f);
        menu.Tap(Goods[0].buyButton!.Node);
        menu.Tap(menu.Screens.alertController.CurrentAlert!.Get<AlertView>()!.rightButtonText.Node);
        Assert.Empty(Goods);
        Assert.StartsWith("BADGES ARE NOT FOR SALE", Store.emptyHint!.Text, StringComparison.Ordinal);
        menu.Back();
        Assert.Empty(menu.Screens.panelSwitcher.ScreenTraceStack);
    }

    /// <summary>Only then it shows how much fits, and for a moment.</summary>
    [Theory]
    [InlineData(50, false)]
    [InlineData(51, true)]
    public void The_bar_says_when_a_gain_does_not_fit(int gain, bool isSaid)
    {
        Player.intel = Player.totalIntelStorage - 50;
        Player.UpdateScore(0, 0, 0, 0, forceAdd: false);
        Player.UpdateScore(0, gain, 0, 0, forceAdd: false);
        Assert.Equal(isSaid, Bar.intelDropDown!.IsShown);
        menu.Pass(2);
        Assert.False(Bar.intelDropDown.IsShown);
        Assert.False(Bar.intelAnim!.Get<Animator>()!.On);
    }

    [Fact]
    public void Bought_hours_stand_on_the_bar()
    {
        Player.badges = 10;
        Assert.False(Bar.shieldText!.Node.IsShown);
        menu.Tap(Bar.bedgesText!.Node.Parent);
        menu.Tap(Store.shieldButton!.Node);
        menu.Pass(0.5f);
        menu.Tap(Goods[0].buyButton!.Node);
        menu.Pass(1.1f);
        menu.Back();
        Assert.Equal(("8 HR", true, false), (Bar.shieldText.Text, Bar.shieldText.Node.IsShown, Bar.energyText!.Node.IsShown));
    }
}
