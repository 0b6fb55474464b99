namespace Velbrand;

/// <summary>The store: badges buy intel and hours of shield and energy, and gifts are taken once. Each kind of goods has its tab.</summary>
public sealed partial class CurrencyStoreScreen : Component
{
    private const string Panel = "OffersPanel", Offers = "Offers", LooksFolder = "Sprites/Store_Icons/";
    private const int EnergyTab = 4;

    /// <summary>The kinds of goods, in the order of the tab buttons.</summary>
    private static readonly string[] tabNames = [Offers, "Intel", "Badge", "Shield", "Briefcase"];

    public StoreTab? offersButton, intelButton, badgesButton, energyButton, shieldButton;
    public Sprite? selectedSprite, unselectedSprite;

    /// <summary>Number of the tab that was tapped last.</summary>
    public int currentStore;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private static HudView? Bar => MainCanvas.MainCanvasInstance?.hudView?.Get<HudView>();

    private StoreTab?[] Tabs => [offersButton, intelButton, badgesButton, shieldButton, energyButton];

    /// <summary>Opens the store at a tab; going back leads to where the player was.</summary>
    /// <param name="tab">1 intel, 2 badges, 3 shield, 4 energy.</param>
    public static void Open(int tab)
    {
        // A plus on the bar may be tapped in the store itself.
        Node? panel = MainCanvas.MainCanvasInstance?.Node.Find(Panel) is { IsShown: true } open ? open
            : Manager.uiManager.CreateScreen(Panel, popPreviousScreen: false);
        if (panel?.Get<CurrencyStoreScreen>() is not { } store)
            return;
        if (tab == EnergyTab)
            store.EnergyButtonClick();
        else
            store.StoreButtonClick(tab);
    }

    public override void Created()
    {
        selectedSprite ??= World.Resources.Load<Sprite>($"{LooksFolder}Button_sel");
        unselectedSprite ??= World.Resources.Load<Sprite>($"{LooksFolder}Button_unsel");
        Report("Trending");
    }

    public override void Enabled()
    {
        Bar?.ShowsEverything = true;
        updateVideoButton();
        SetDefaultStore();
    }

    public override void Disabled()
    {
        Manager.timeManager?.RemoveTimer(updateVideoButton);
        Bar?.ShowsEverything = false;
        ClearCells();
        currentStore = 0;
    }

    /// <summary>Opens the tab of the gifts, or another one when there are none.</summary>
    public void SetDefaultStore()
    {
        if (Manager.sceneSwitcher.CurrentLoadedLevel == SceneNames.LevelMap || currentStore != 0)
            return;
        HideEmptyTabs();
        FillPager();
        StoreButtonClick(offersButton is { Node.Active: false } ? 1 : 0);
    }

    public void StoreButtonClick(int index)
    {
        currentStore = index;
        string name = tabNames.ElementAtOrDefault(index) ?? "";
        if (name.Length > 0)
            GenerateStoreItems(name);
        // The plus beside the badges opens a tab that is hidden otherwise. It says how badges are earned.
        Tabs.ElementAtOrDefault(index)?.Node.Active = true;
        for (int i = 0; i < Tabs.Length; i++)
            Tabs[i]?.Light(i == index, i == index ? selectedSprite : unselectedSprite);
        Report(name);
    }

    /// <summary>Opens the tab for cases, which are not sold.</summary>
    public void EnergyButtonClick()
    {
        StoreButtonClick(EnergyTab);
        OfferContentSelected(nameof(StoreModel.StoreType.Energy));
    }

    /// <summary>Lists the goods of a tab and leaves the buttons as they are.</summary>
    public void OfferContentSelected(string tabName) => GenerateStoreItems(tabName);

    public void DismissAction() => Manager.uiManager.BackClick();

    /// <summary>The intel tab stays when it is empty, and says why: the storage has no room for a pack. Badges are never sold.</summary>
    private void HideEmptyTabs()
    {
        offersButton?.Node.Active = OfferedPacks.Any();
        badgesButton?.Node.Active = Sells(StoreModel.StoreType.Badge);
        shieldButton?.Node.Active = Sells(StoreModel.StoreType.Shield);
        energyButton?.Node.Active = Sells(StoreModel.StoreType.Energy);
    }

    internal static bool Sells(StoreModel.StoreType kind) => ItemsOf(kind.ToString()).Any();

    private static void Report(string tab)
    {
        Dictionary<string, object?> details = PlayerDetails.Collect();
        details["drivenType"] = "Menu";
        details["tabName"] = tab;
        AnalyticsManager.FireAnalyticsEvent("store_tab", details);
    }
}
