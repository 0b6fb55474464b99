/*
 * Checks the store for building supplies: the level that unlocks the next item, the lists of the
 * tabs, the price and the number left, and the turning of a card. The constructor builds the store
 * under the main canvas of a base builder stage, and the tests tap its nodes and read its cards.
 * xUnit makes a new instance for each case, so each has a stage of its own.
 */
namespace Velbrand.Tests;

/// <summary>The building supplies, which no button leads to yet.</summary>
public sealed class BaseItemTests : IDisposable
{
    private readonly MainMenuStage hideout = new(SceneNames.BaseBuilder);
    private readonly StoreMenu store;

    public BaseItemTests()
    {
        LocalizationManager.Instance.LoadLanguage(GameConstants.ENGLISH);
        store = hideout.World.Resources.Load<Template>("Prefabs/Screens/BaseStore")!.Build(parent: MainCanvas.MainCanvasInstance!.Node).Get<StoreMenu>()!;
        hideout.Pass(0.1f);
    }

    private GameSessionHandler Player => hideout.Player;

    /// <summary>
    /// Cards without a model are left out, so an index counts filled cards only. The list is read
    /// anew at each use, because a tap on a tab changes it.
    /// </summary>
    private StoreItem[] Cards => [.. store.Node.GetAllBelow<StoreItem>().Where(static card => card.owModel is not null)];

    public void Dispose() => hideout.Dispose();

    [Theory]
    [InlineData(1, 0, 3)]
    [InlineData(2, 0, 5)]
    [InlineData(1, 2, 5)]
    [InlineData(4, 0, 0)]
    public void The_next_level_that_allows_more_is_found(int owned, int level, int expected)
    {
        // With 1 owned, the row of count 2 answers with 3; with 2 owned, the row of count 4
        // answers with 5. No row goes beyond 4, hence 0.
        UnlockInfoModal[] rows = [new() { count = 1, nextObjectUnlockLevel = 2 }, new() { count = 2, nextObjectUnlockLevel = 3 }, new() { count = 4, nextObjectUnlockLevel = 5 }];
        Assert.Equal(expected, StoreItem.GetNextUnlockLevel(rows, owned, level));
    }

    [Fact]
    public void Every_tab_lists_its_kind()
    {
        Assert.Equal(["CORRIDOR", "HALL", "GAS ROOM", "ACID ROOM"], Names());
        // What can still be had comes first.
        Player.gameSession!.inventory = [new() { categoryCode = "oc6", objectCode = "o13", count = 1 }];
        // The inventory is set before this tap, so that the tab lists with it.
        hideout.Tap(store.resourcesButton!.Node);
        Assert.Equal("COMPUTER", Names()[^1]);
        hideout.Tap(store.defenseButton!.Node);
        Assert.Equal(["NIGHT GUARD", "MOVING LASER"], [Names()[0], Names()[^1]]);

        string[] Names() => [.. Cards.Select(static card => card.itemName!.Text)];
    }

    /// <summary>Each one that he has makes the next dearer; some rooms come with the hideout.</summary>
    [Theory]
    [InlineData("oc9", "o17", 3, 1.5f, "337", "AVAILABLE: 2")]
    [InlineData("oc4", "o5", 1, 1.5f, "100", "AVAILABLE: 4")]
    [InlineData("oc4", "o5", 2, 1.5f, "150", "AVAILABLE: 3")]
    [InlineData("oc9", "o17", 5, 1, "LIMIT REACHED", "")]
    public void The_price_rises_with_what_he_has(string category, string code, int owned, float factor, string price, string left)
    {
        var item = (BaseItemModal)GameManager.Instance.owDataHolder.GetRoomDataInfoForEntity(category, code)!;
        // The price is 100 times the factor for each one owned: 1.5 cubed gives 337.5, shown as
        // 337. For o5 the first does not count, so 1 owned costs 100 and 2 cost 150.
        item.purchaseCost = new() { intel = 100 };
        item.costMultiplier = factor;
        // Each row allows 5, so the number left is 5 less those owned, whatever row is picked; the
        // first o5 does count here.
        foreach (UnlockInfoModal row in item.unlockInfo)
            row.count = 5;
        Player.gameSession!.inventory = [new() { categoryCode = category, objectCode = code, count = owned }];
        StoreItem card = Cards[0];
        card.Init(item);
        Assert.Equal((price, left), (card.costLabel!.Text, card.itemsLeftText!.Text));
        Assert.Equal(left.Length == 0, card.lockPanel!.Active);
    }

    [Fact]
    public void A_card_turns_over_and_nobody_pays_yet()
    {
        Player.intel = 1000;
        hideout.Tap(store.defenseButton!.Node);
        StoreItem guard = Cards[0];
        hideout.Tap(guard.buyButton!.Node);
        hideout.Pass(1);
        Assert.Equal(1000, Player.intel);
        hideout.Tap(guard.Node.Find("front/info"));
        hideout.Pass(0.3f);
        Assert.Equal((true, false), (guard.infoPanel!.IsShown, guard.mainPanel!.IsShown));
        // Value labels that this card does not use stay hidden and are skipped.
        Assert.Equal(["70", "100"], guard._valueText.Where(static value => value.Node.IsShown).Select(static value => value.Text));
    }
}
