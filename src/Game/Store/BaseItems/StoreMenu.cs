/*
 * Switches the tabs of the building store and keeps the lit button and the listed cards in step.
 * Enabling it opens the default tab; later taps arrive by name in StoreButtonsClick, which turns
 * the name into a type and a button. Both ways end in MoveGlowBar, which lights the button and has
 * storeView list the cards. MoveGlowBar reads the type from storeType, so that field must be set
 * before the call.
 */
namespace Velbrand;

/// <summary>A tab of the building supplies.</summary>
public enum StoreCurrentScreenType
{
    kNone = 0,
    kRooms = 1,
    kResources = 2,
    kPortals = 3,
    kGuards = 4,
    kDecors = 5,
    kOffers = 6,
    kDefence = 7,
}

/// <summary>The building supplies: everything that a hideout can be made of, under one tab for each kind.</summary>
public sealed class StoreMenu : Component
{
    private const string Rooms = "roomCell", Offers = "offersCell";

    public StoreTab? offersButton, roomsButton, resourcesButton, portalsButton, decorsButton, defenseButton;
    public Sprite? selectedSprite, unselectedSprite;
    public StoreItemsScreen storeView = null!;
    public StoreCurrentScreenType storeType;

    /// <summary>The tab that the store opened with; null after the first tap.</summary>
    public string selectedStore = "";

    /// <summary>Points at a card.</summary>
    public Node? arrow;

    public override void Created()
    {
        selectedSprite ??= World.Resources.Load<Sprite>("Sprites/Store_Icons/Button_sel");
        unselectedSprite ??= World.Resources.Load<Sprite>("Sprites/Store_Icons/Button_unsel");
    }

    public override void Enabled()
    {
        selectedStore = "";
        SetDefaultPanel();
    }

    /// <summary>
    /// A storeType of kOffers set before the store is enabled survives and opens the offers; any
    /// other value falls back to the rooms.
    /// </summary>
    public void SetDefaultPanel()
    {
        bool isOffers = storeType == StoreCurrentScreenType.kOffers;
        storeType = isOffers ? StoreCurrentScreenType.kOffers : StoreCurrentScreenType.kRooms;
        MoveGlowBar(isOffers ? offersButton : roomsButton);
        selectedStore = isOffers ? Offers : Rooms;
    }

    /// <param name="name">The tab's name.</param>
    public void StoreButtonsClick(string name)
    {
        // Stops a tap on the tab that the store opened with from reloading it. The first tap that
        // gets past this empties selectedStore, so from then on a second tap on the same tab lists
        // its cards again.
        if (selectedStore == name)
            return;
        selectedStore = "";
        (storeType, StoreTab? button) = name switch
        {
            "decorCell" => (StoreCurrentScreenType.kDecors, decorsButton),
            "defenceCell" => (StoreCurrentScreenType.kDefence, defenseButton),
            Rooms => (StoreCurrentScreenType.kRooms, roomsButton),
            "resourceCell" => (StoreCurrentScreenType.kResources, resourcesButton),
            "guardsCell" => (StoreCurrentScreenType.kGuards, defenseButton),
            "portalsCell" => (StoreCurrentScreenType.kPortals, portalsButton),
            Offers => (StoreCurrentScreenType.kOffers, offersButton),
            _ => (StoreCurrentScreenType.kNone, null),
        };
        // An unknown name leaves the light and the cards as they were, but the event below is
        // still sent with that name. Guards have no button of their own and light defenseButton.
        if (storeType != StoreCurrentScreenType.kNone)
            MoveGlowBar(button);
        Dictionary<string, object?> details = PlayerDetails.Collect();
        details["tabName"] = name;
        AnalyticsManager.FireAnalyticsEvent("build_tab", details);
    }

    /// <summary>Lights one tab and lists what belongs to it.</summary>
    public void MoveGlowBar(StoreTab? targetBtn)
    {
        setTabIntutorial(targetBtn);
        storeView.ReloadStoreForType(storeType);
    }

    public void SetDefaultButton() => setTabIntutorial(roomsButton);

    public void DeselectAllSprites() => setTabIntutorial(null);

    /// <summary>
    /// Lights the target and dims the other tabs without touching the cards or storeType. With null
    /// every tab goes dark, which DeselectAllSprites relies on.
    /// </summary>
    public void setTabIntutorial(StoreTab? target)
    {
        foreach (StoreTab? tab in (StoreTab?[])[offersButton, roomsButton, resourcesButton, portalsButton, decorsButton, defenseButton])
            tab?.Light(tab == target, tab == target ? selectedSprite : unselectedSprite);
    }
}
