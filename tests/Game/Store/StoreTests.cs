/*
 * Presses the buy button of store cells directly, without opening the store, and checks what the
 * player holds, what the alert says and how the resource bar counts. Offer builds a cell from its
 * prefab and fills it with a kind, an amount and the fixed price; Build does the same for other
 * prefabs, such as the loadout card. Further tests cover the last day of offers, the pictures of
 * the plans and the weapon card. Amounts and clock are set before the click, since the results are
 * compared with them.
 */
using static Velbrand.StoreModel.StoreType;

namespace Velbrand.Tests;

/// <summary>Buys with badges in the main menu, whose resource bar counts along.</summary>
public sealed class StoreTests : IDisposable
{
    /// <summary>
    /// With 4 badges the player is one short, which the message must say in the singular.
    /// </summary>
    private const int Price = 5;

    private readonly MainMenuStage menu = new();

    private GameSessionHandler Player => menu.Player;

    private HudView Bar => menu.World.FindFirst<HudView>()!;

    /// <summary>
    /// Read anew at each use, since tests move the clock through ServerStartupTime.
    /// </summary>
    private static long Now => ServerTimer.Instance.ServerTimeStamp;

    public StoreTests() => LocalizationManager.Instance.LoadLanguage(GameConstants.ENGLISH);

    public void Dispose() => menu.Dispose();

    [Theory]
    [InlineData(Badge, 5, 20, 0)]
    [InlineData(Intel, 5, 0, 20)]
    // One intel is missing; the player does not pay for what he would not get.
    [InlineData(Intel, 4, 4, 0)]
    [InlineData(Briefcase, 5, 5, 0)]
    public void What_is_paid_for_is_given(StoreModel.StoreType kind, int badges, int badgesAfter, int intelGained)
    {
        Player.badges = badges;
        // There is room for 10 while the pack holds 20, and the whole 20 are expected: a pack
        // already on offer is not cut down at the purchase.
        Player.intel = Player.totalIntelStorage - 10;
        CurrencyStoreItem item = Offer(kind, 20);
        item.BuyButtonClick();
        Assert.Equal((badgesAfter, Player.totalIntelStorage - 10 + intelGained), (Player.badges, Player.intel));
        // No alert is expected where he can pay, not even for the briefcase, which takes no badges
        // and gives nothing.
        Assert.Equal(badges < Price ? "YOU NEED 1 MORE BADGE." : null,
            menu.Screens.alertController.CurrentAlertInfo?.Data["message"]);
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 3)]
    [InlineData(-100, 2)]
    public void Bought_hours_of_shield_and_energy_follow_what_is_left(int hoursLeft, int hoursAfter)
    {
        ServerTimer.Instance.ServerStartupTime = 1_800_000_000;
        // Enough for both purchases below.
        Player.badges = 2 * Price;
        // One hour left and two bought make three. An end that is 0 or 100 hours past counts from
        // now instead, so two remain, and old time is not taken off the new.
        Player.shieldEndTime = Player.energyFreeTime = hoursLeft == 0 ? 0 : Now + hoursLeft * 3600;
        Offer(Shield, 2).BuyButtonClick();
        Offer(Energy, 2).BuyButtonClick();
        Assert.Equal((hoursAfter * 3600L, hoursAfter * 3600L), (Player.shieldEndTime - Now, Player.energyFreeTime - Now));
    }

    /// <summary>The server sends the last day, which still counts. An offer without an end has the last day of all.</summary>
    [Theory]
    [InlineData("2027-01-14", false)]
    [InlineData("2027-01-15", true)]
    [InlineData("9999-12-31", true)]
    public void Gifts_and_announcements_end_with_their_last_day(string lastDay, bool isThere)
    {
        // It is 20:00 UTC on the 15th, late on the last day, so an offer ending on the 15th still
        // runs and one ending on the 14th does not. IsOffered and IsRunning have to agree.
        ServerTimer.Instance.ServerStartupTime = new DateTimeOffset(2027, 1, 15, 20, 0, 0, default).ToUnixTimeSeconds();
        StoreModel gift = new() { objectCode = "o9", specialPack = new() { lastAvailability = lastDay } };
        Assert.Equal((isThere, isThere), (Player.IsOffered(gift), new OfferModal { toDate = lastDay }.IsRunning));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_bar_counts_what_arrives_until_the_store_is_closed(bool closesEarly)
    {
        Player.badges = Price;
        Player.intel = 10;
        CurrencyStoreItem item = Offer(Intel, 20);
        item.BuyButtonClick();
        Label sum = Bar.intelText!, count = sum.Node.Child(0).Get<Label>()!;
        // Right after the purchase the bar's own label is off but already holds the final 30,
        // while its child starts counting at 10.
        Assert.Equal((false, "10", "30"), (sum.On, count.Text, sum.Text));
        menu.Pass(1.8f);
        // Still on the way after 1.8 seconds: past 10 and short of 30.
        Assert.InRange(int.Parse(count.Text), 11, 29);
        // Switching the cell off stands for closing the store and must end the count at once;
        // otherwise it has run out after 3 seconds in all. Both ways lead to the same state below.
        if (closesEarly)
            item.Node.Active = false;
        else
            menu.Pass(1.2f);
        Assert.Equal((true, "", "30"), (sum.On, count.Text, sum.Text));
        Assert.False(Bar.intelAnim!.Get<Animator>()!.On);
        menu.Pass(0.1f);
        Assert.True(item.intel is null or { Gone: true });
    }

    /// <summary>
    /// The picture's name does not follow from the type, as automaticGun with bp_rifle shows, so
    /// each pair is written out. A type without a picture gives null, which GetFileName passes on.
    /// </summary>
    [Theory]
    [InlineData(BluePrintModel.BluePrintType.knife, "bp_knife")]
    [InlineData(BluePrintModel.BluePrintType.pistol, "bp_pistol")]
    [InlineData(BluePrintModel.BluePrintType.AR, "bp_ar")]
    [InlineData(BluePrintModel.BluePrintType.shoeKnife, "bp_shoeKnife")]
    [InlineData(BluePrintModel.BluePrintType.umbrellaGun, "bp_umbrellaGun")]
    [InlineData(BluePrintModel.BluePrintType.automaticGun, "bp_rifle")]
    [InlineData(BluePrintModel.BluePrintType.cufflinkMine, "bp_cufflink")]
    [InlineData(BluePrintModel.BluePrintType.sleepDart, "bp_dart")]
    [InlineData(BluePrintModel.BluePrintType.grenade, "br_granide")]
    [InlineData(BluePrintModel.BluePrintType.armor, "bp_armor")]
    [InlineData(BluePrintModel.BluePrintType.Orange, null)]
    public void Every_weapon_has_its_own_plans(BluePrintModel.BluePrintType type, string? picture) =>
        Assert.Equal(picture, Path.GetFileName(new Node("pack").Add<SpecialPack>().GetBluePrintImageForType(type)?.Name), ignoreCase: true);

    [Fact]
    public void The_loadout_improves_weapons_too()
    {
        Player.gameSession!.armoryData.allArmories = [new() { objectCode = Constants.GUN, objectLevel = 1, ammoCount = 7 }];
        Player.intel = 100;
        // A cost of 5 makes sure that the 100 intel pay for ammunition while the upgrade is still
        // too dear.
        GameManager.Instance.owDataHolder.GetArmory(Constants.GUN)!.armoryLevelData[0].ammoCost = 5;
        MapArmoryUpgradeCell card = Build("LoadoutCard").Get<MapArmoryUpgradeCell>()!;
        card.Init(GameManager.Instance.owDataHolder.GetArmory(Constants.GUN)!);
        Assert.Equal(("7/8", card.tooDear), (card.ammoCountText.Text, card.levelUpIntelText!.Colour));
        card.AmmoPACKPurchasePanelClick();
        Assert.Equal(("8/8", 8), (card.ammoCountText.Text, Player.gameSession.armoryData.GetArmoryAmmoCount(Constants.GUN)));
        // The one free place has been filled, so this click must end in the message rather than a
        // ninth round.
        card.AmmoPACKPurchasePanelClick();
        Assert.Equal("YOUR STORAGE IS FULL.", menu.Screens.alertController.CurrentAlertInfo?.Data["message"]);

        Player.intel = 300;
        // The amount was changed behind the card's back; after this click its price must have the
        // colour of something affordable.
        card.InfoButtonAction();
        Assert.Equal((card.affordable, true), (card.levelUpIntelText.Colour, card.infoPanel!.IsShown));
        card.ArmoryUpgradeClick();
        // The upgrade takes 120 of the 300. The card then stands at level 2 and sets its damage of
        // 75 beside the 90 of the next step.
        Assert.Equal((180, "LEVEL 2", "75 <color=mint>> 90</color>"), (Player.intel, card.levelNoText.Text, card.damageText.Text));
    }

    [Theory]
    [InlineData(GameConstants.ENGLISH)]
    [InlineData("de")]
    public void A_kind_without_a_text_shows_its_name(string language)
    {
        // Replaces the English of the constructor, because the name must appear in either
        // language.
        LocalizationManager.Instance.LoadLanguage(language);
        Assert.Equal("STARTERPACK", Offer(StoreModel.StoreType.StarterPack, 1).typeText.Text);
    }

    /// <summary>
    /// The count is in the unit of the kind: badges, intel, or hours for shield and energy.
    /// </summary>
    private CurrencyStoreItem Offer(StoreModel.StoreType kind, int count)
    {
        CurrencyStoreItem item = Build("StoreItem").Get<CurrencyStoreItem>()!;
        item.Init(new() { storeType = kind, count = count, premiumCurrency = Price });
        return item;
    }

    private Node Build(string name) =>
        menu.World.Resources.Load<Template>($"Prefabs/Interface/{name}")!.Build(parent: MainCanvas.MainCanvasInstance!.Node);
}
