/*
 * Checks the armory of the main menu: prices, purchases, upgrades and what the cards say. The
 * constructor opens the panel once; after that a test calls Cell to reset the player's weapons and
 * intel and to refresh a card. Tests of the rules call the click methods directly, while tests of
 * the touch behaviour turn the carousel to the card and tap its button. Spent measures the cost of
 * an action from the change in the player's intel, so a refused purchase shows as 0.
 */
namespace Velbrand.Tests;

public sealed class ArmoryTests : IDisposable
{
    private const string Pistol = Constants.GUN;

    /// <summary>No chapter hands it out.</summary>
    private const string Lasso = Constants.ELECTRIC_LASSO;

    private readonly MainMenuStage menu = new();

    public ArmoryTests()
    {
        LocalizationManager.Instance.LoadLanguage(GameConstants.ENGLISH);
        // The lasso is made visible and given a price of 100 and the knife's level rows before the
        // panel opens, so that there is a weapon which can be bought outright.
        ArmoryModel lasso = GameManager.Instance.owDataHolder.GetArmory(Lasso)!;
        (lasso.visibilityState, lasso.weaponCost) = (1, 100);
        lasso.armoryLevelData = GameManager.Instance.owDataHolder.GetArmory(Constants.KNIFE)!.armoryLevelData;
        menu.Menu.ShowArmoryPanel();
    }

    private GameSessionHandler Player => menu.Player;

    private ArmoryData Owned => Player.gameSession!.armoryData;

    private AlertView? Alert => menu.Screens.alertController.CurrentAlert?.Get<AlertView>();

    public void Dispose() => menu.Dispose();

    [Fact]
    public void Each_round_raises_the_price_of_the_next_until_an_upgrade()
    {
        ArmoryUpgradeCell cell = Cell(Pistol, intel: 1000);
        // Each price is half as much again as the one before, cut to a whole number: 10, 15, 22
        // (from 22.5), 33, and then 49 (from 49.5).
        int[] prices = [.. Enumerable.Range(0, 4).Select(_ => Spent(cell.AmmoPurchasePanelClick))];
        Assert.Equal([10, 15, 22, 33], prices);
        // Four rounds are there and the pack fills the store to eight, charging the current price
        // of 49 for each of the four missing.
        Assert.Equal(49 * 4, Spent(cell.AmmoPACKPurchasePanelClick));
        Assert.Equal((8, 49), (Owned.GetArmoryAmmoCount(Pistol), cell.lastAmmoCost));
        // With 724 intel left the pack could be paid for; it is refused because the store is full.
        Assert.Equal(0, Spent(cell.AmmoPACKPurchasePanelClick));
        Assert.NotNull(Alert);
        Assert.Equal(120, Spent(cell.ArmoryUpgradeClick));
        // The upgrade sets the price back to the base of the new level, which Cell has made 20 for
        // level 2.
        Assert.Equal((2, 20), (Owned.GetArmoryLevel(Pistol), cell.lastAmmoCost));
    }

    /// <summary>
    /// 99 is one short and brings the alert, 100 is just enough, and 350 shows that no more than
    /// the price is taken.
    /// </summary>
    [Theory]
    [InlineData(99, false)]
    [InlineData(100, true)]
    [InlineData(350, true)]
    public void A_weapon_is_bought_with_what_it_costs(int intel, bool isBought)
    {
        ArmoryUpgradeCell cell = Cell(Lasso, intel);
        TurnTo(cell);
        menu.Tap(cell.buyButton!.Node);
        Assert.Equal(isBought, !Owned.IsArmoryLocked(Lasso));
        Assert.Equal((isBought, !isBought), (cell.mainPanel.IsShown, Alert is not null));
        Assert.Equal(isBought ? intel - 100 : intel, Player.intel);
        Assert.Equal($"{Player.intel}", menu.World.FindFirst<HudView>()!.intelText!.Text);
    }

    /// <summary>
    /// The glasses have a count that can be used up, so their number is shown, while the knife gets
    /// the endless sign.
    /// </summary>
    [Theory]
    [InlineData(Constants.AR_GLASSES, "2")]
    [InlineData(Constants.KNIFE, "∞")]
    public void Only_what_never_runs_out_is_called_endless(string code, string rounds) =>
        Assert.Equal(rounds, Cell(code, intel: 0).ammoCountText.Text);

    [Fact]
    public void The_page_that_explains_the_glasses_names_them()
    {
        ArmoryUpgradeCell glasses = Cell(Constants.AR_GLASSES, intel: 0);
        TurnTo(glasses);
        menu.Tap(glasses.tutorialButton);
        Assert.Equal("AR GLASSES", menu.Menu.weaponname!.Text);
    }

    /// <summary>A later version may have more levels, and the player another computer with it.</summary>
    [Theory]
    [InlineData(Constants.AR_GLASSES, 0, "–")]
    [InlineData(Pistol, 8, "130")]
    public void A_weapon_that_cannot_get_better_says_so_whenever_the_armory_opens(string code, int improvements, string damage)
    {
        ArmoryUpgradeCell cell = Cell(code, intel: 1000);
        // Eight improvements go past the last row of the pistol, so the card has to show that
        // row's damage, 130. The glasses have no damage to show and get a dash.
        Owned.UpdateArmoryLevel(code, improvements);
        // Closing and opening the panel makes the card read the level again, which is when the
        // text for the last level has to appear.
        menu.Back();
        menu.Menu.ShowArmoryPanel();
        menu.Pass(0.1f);
        Assert.Equal((LocalizationManager.Instance.GetText("max"), damage), (cell.upgradeText!.Text, cell.damageText.Text));
    }

    /// <summary>In the campaign it would be of no use before that chapter, and after it he has it anyway.</summary>
    [Fact]
    public void What_a_chapter_hands_out_is_not_sold()
    {
        ArmoryUpgradeCell cell = Cell(Constants.GRENADE, intel: 1000);
        // The intel would suffice, so it is not the price that hides the button.
        Assert.Equal((true, false), (cell.lockPanel.IsShown, cell.buyButton!.Node.IsShown));
    }

    [Theory]
    [InlineData(Constants.UMBRELLAGUN, "Level3", "unlocksUmbrellaGun")]
    [InlineData(Constants.GRENADE, "Level4", "unlocksGrenade")]
    [InlineData(Constants.AUTOMATIC_RIFFLE, "Level5", "unlocksRifle")]
    [InlineData(Constants.CUFFLINK_MINE, "Level6", "unlocksCufflinkMine")]
    [InlineData(Constants.POISON_DART, "Level7_1", "unlocksSleepDart")]
    public void The_card_names_the_chapter_in_whose_safe_the_weapon_lies(string code, string layout, string unlocks)
    {
        // The chapter is taken from the level table whose safe holds the unlocking key, so moving
        // a weapon to another chapter without changing the card fails here. The space before the
        // number keeps chapter 1 from matching 11.
        LevelTable level = LevelTable.Parse(layout, ContentSource.Read($"levels/{layout}.json"));
        Assert.Contains(level["safes"], safe => safe.Set.TryGetProperty(unlocks, out _));
        Assert.EndsWith($" {level.Chapter}.", Cell(code, intel: 0).chapterText!.Text);
    }

    [Fact]
    public void A_double_click_improves_once()
    {
        ArmoryUpgradeCell cell = Cell(Pistol, intel: 1000);
        TurnTo(cell);
        menu.Tap(cell.upgradeButton!.Node);
        // No time passes between the two taps, so the second is ignored; after half a second a tap
        // counts again.
        menu.Tap(cell.upgradeButton.Node);
        Assert.Equal(2, Owned.GetArmoryLevel(Pistol));
        menu.Pass(0.5f);
        menu.Tap(cell.upgradeButton.Node);
        Assert.Equal(3, Owned.GetArmoryLevel(Pistol));
    }

    /// <summary>Its price lies where the guide's page before said "tap to continue".</summary>
    [Fact]
    public void A_tap_on_the_weapon_beside_the_middle_buys_nothing()
    {
        ArmoryUpgradeCell cell = Cell(Pistol, intel: 1000);
        TurnTo(cell);
        menu.Tap(cell.Node.GetAbove<CarouselScroll>()!.leftButton!.Node);
        // Lets the carousel come to rest, so that the tap below is refused for the card's position
        // and not for coming too soon after another.
        menu.Pass(0.5f);
        menu.Tap(cell.upgradeButton!.Node);
        Assert.Equal(1000, Player.intel);
        TurnTo(cell);
        menu.Tap(cell.upgradeButton.Node);
        Assert.Equal(2, Owned.GetArmoryLevel(Pistol));
    }

    /// <summary>Beside a weapon that he does not have yet stands a single price, of the weapon before it.</summary>
    [Fact]
    public void Enter_buys_nothing()
    {
        // Refreshes the pistol's card, whose upgrade could be paid for, before the umbrella gun is
        // brought to the middle.
        Cell(Pistol, intel: 1000);
        TurnTo(Cell(Constants.UMBRELLAGUN, intel: 1000));
        menu.PressEnter();
        Assert.Equal(1000, Player.intel);
    }

    [Fact]
    public void What_is_left_after_a_purchase_decides_the_colour_of_all_prices()
    {
        // Both calls name the same intel because each one sets it anew. The knife's upgrade is
        // within 200, but not within the 80 left after the pistol's 120.
        ArmoryUpgradeCell cell = Cell(Pistol, intel: 200), other = Cell(Constants.KNIFE, intel: 200);
        Assert.Equal(other.affordable, other.levelUpIntelText!.Colour);
        TurnTo(cell);
        menu.Tap(cell.upgradeButton!.Node);
        Assert.Equal(other.tooDear, other.levelUpIntelText.Colour);
    }

    /// <summary>Improving the pistol is an award too.</summary>
    [Fact]
    public void The_menu_counts_an_award_that_a_purchase_has_earned()
    {
        ArmoryUpgradeCell cell = Cell(Pistol, intel: 1000);
        // The awards have to be synchronised before the list is searched. The count is then set
        // one short, so that a single upgrade completes the award.
        GameManager.Instance.questManager!.SyncAllQuests();
        QuestModal award = Player.gameSession!.questsList.Find(static quest => quest.questType == (int)QuesTypes.kUpgradeGun)!;
        award.currentCount = award.totalCount - 1;
        TurnTo(cell);
        menu.Tap(cell.upgradeButton!.Node);
        Assert.Equal((true, "1"), (award.CanCollect, menu.World.FindAll<HudView>().Find(static bar => bar.questBadgeText is not null)!.questBadgeText!.Text));
    }

    [Fact]
    public void A_player_without_intel_is_led_to_the_store_and_back()
    {
        ArmoryUpgradeCell cell = Cell(Lasso, intel: 0);
        TurnTo(cell);
        menu.Tap(cell.buyButton!.Node);
        Assert.Contains(Lasso, Alert!.Node.Get<UpgradeAlertView>()!.icon!.Sprite!.Name);
        menu.Tap(Alert.rightButtonText.Node);
        Assert.Equal(1, menu.World.FindFirst<CurrencyStoreScreen>()!.currentStore);
        // Going back from the store has to end in the armory, where the purchase was begun, and
        // not in the menu.
        menu.Back();
        Assert.NotNull(menu.World.FindFirst<ArmoryUpgradeScreen>());
    }

    [Fact]
    public void The_panel_buys_rounds_for_the_weapon_that_opened_it()
    {
        ArmoryUpgradeScreen screen = menu.World.FindFirst<ArmoryUpgradeScreen>()!;
        // Opens the panel for the pistol, and the screen's own buttons then buy for it. The first
        // round costs 10, the seven that fill the store of eight cost 15 each, and once the panel
        // is closed the same button buys nothing.
        Cell(Pistol, intel: 1000).AmmoBuyClick();
        Assert.Equal(10, Spent(screen.AmmoBuyClick));
        Assert.Equal(15 * 7, Spent(screen.AmmoPackBuyClick));
        screen.AmmpPanelCloseClick();
        Assert.Equal(0, Spent(screen.AmmoBuyClick));
    }

    [Fact]
    public void The_last_level_is_the_last()
    {
        ArmoryUpgradeCell cell = Cell(Pistol, intel: 10_000);
        // Six attempts for four possible upgrades, from level 1 to 5. The pause after each keeps
        // the guard against double clicks from being what stops the last two.
        for (int i = 0; i < 6; i++)
        {
            cell.ArmoryUpgradeClick();
            menu.Pass(0.6f);
        }
        Assert.Equal(5, Owned.GetArmoryLevel(Pistol));
        Assert.Equal(10_000 - 120 - 180 - 270 - 400, Player.intel);
        Assert.False(cell.upgradeButton!.Interactable);
    }

    /// <summary>Of a weapon whose ammunition costs something; the player has the pistol, without a round.</summary>
    private ArmoryUpgradeCell Cell(string code, long intel)
    {
        // Changes the master data in place: a round costs 10 at level 1, 20 at level 2 and so on.
        // The expected ammunition prices rest on this.
        ArmoryModel known = GameManager.Instance.owDataHolder.GetArmory(Pistol)!;
        for (int i = 0; i < known.armoryLevelData.Length; i++)
            known.armoryLevelData[i].ammoCost = 10 * (i + 1);
        Owned.allArmories = [new() { objectCode = Pistol, objectLevel = 1 }];
        Player.intel = intel;
        Player.UpdateScore(0, 0, 0, 0, forceAdd: false);
        ArmoryUpgradeCell cell = menu.Menu.Node.GetAllBelow<ArmoryUpgradeCell>().First(cell => cell.weaponData?.objectCode == code);
        // Weapons and intel are set above, so the card reads its data and draws itself from the
        // new state; a change made after this call needs a refresh of its own.
        cell.setData();
        cell.setUI();
        return cell;
    }

    /// <summary>Brings its card to the middle.</summary>
    private void TurnTo(ArmoryUpgradeCell cell)
    {
        CarouselScroll row = cell.Node.GetAbove<CarouselScroll>()!;
        // Inactive cards are left out, since currentIndex is compared with places among the active
        // ones.
        List<Node> cards = [.. cell.Node.Parent!.Children.Where(static card => card.Active)];
        // One tap moves one card, and the pause lets the row settle before the next. The loop ends
        // once the card is in the middle, so it relies on the arrows moving the row.
        while (cards[row.currentIndex] != cell.Node)
        {
            menu.Tap((row.currentIndex < cards.IndexOf(cell.Node) ? row.rightButton : row.leftButton)!.Node);
            menu.Pass(0.5f);
        }
    }

    private int Spent(Action action)
    {
        // Spending gives a positive number; 0 means that nothing was bought.
        long before = Player.intel;
        action();
        return (int)(before - Player.intel);
    }
}
