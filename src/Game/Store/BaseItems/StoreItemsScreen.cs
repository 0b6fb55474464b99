/*
 * Fills a horizontal list with one card for each visible item of a store tab. StoreMenu hands the
 * tab to ReloadStoreForType, which destroys the old cards, asks ItemsOf for the items and the
 * template's name, then builds and lays out the new cards. The list is found through itemCell, so
 * that node has to survive each clearing. Disabling the component destroys the cards as well.
 */
namespace Velbrand;

/// <summary>The cards of the chosen tab.</summary>
public sealed class StoreItemsScreen : Component
{
    private const string Templates = "Prefabs/Ingame_Prefabs/", RoomCard = "StoreRoom", ValueCard = "StoreDefence", PlainCard = "StorePortal";
    private const float Padding = 40, Gap = 20;

    /// <summary>The first child of the list. It only marks the parent of the cards.</summary>
    public Node itemCell = null!;
    public Node? noItemFoundText;
    public Area storeContent = null!;

    private static OWDataHolder Data => GameManager.Instance.owDataHolder;

    private Node List => itemCell.Parent!;

    public override void FirstFrame() => itemCell.Active = false;

    public override void Disabled() => CleanStorePanel();

    public void ReloadStoreForType(StoreCurrentScreenType type)
    {
        // Clearing comes before the lookup, so a tab without a list, such as kOffers, does not
        // keep the cards of the previous tab.
        CleanStorePanel();
        if (ItemsOf(type) is not { } list)
            return;
        List<Area> cards = [];
        foreach (OWBaseModal item in list.Items.Where(static item => item.storeVisibility == 1))
        {
            // An item whose template cannot be loaded is skipped. For a room the path is
            // Prefabs/Ingame_Prefabs/StoreRoom.
            if (World.Resources.Load<Template>(Templates + list.Card)?.Build(parent: List) is not { } card)
                continue;
            if (type == StoreCurrentScreenType.kRooms)
                card.Get<StoreItem>()!.useButton?.Node.Active = false;
            card.Get<StoreItem>()!.Init(item);
            cards.Add(card.Area!);
        }
        OneDirectionalLayout.HorizontalLayout(cards, storeContent, Padding, Gap, true);
        // Cards are counted, not items, so the text also appears when no template could be loaded.
        noItemFoundText?.Active = cards.Count == 0;
        itemCell.Active = false;
    }

    public void CleanStorePanel()
    {
        foreach (Node card in List.Children)
            if (card != itemCell)
                card.Destroy();
    }

    /// <summary>Scrolls to a card and hides the arrow that pointed to it.</summary>
    public void EnableTutorialItem(int index)
    {
        Node.GetAbove<StoreMenu>()?.arrow?.Active = false;
        // The step from one card to the next. With a preferred width of 300 and the gap of 20 it
        // is 320, so index 2 puts the content at X = -640.
        float pitch = (itemCell.Get<LayoutElement>()?.PreferredWidth ?? itemCell.Area!.Width) + Gap;
        storeContent.AnchoredPosition = storeContent.AnchoredPosition with { X = -index * pitch };
    }

    /// <summary>Null for a tab that leaves the list empty.</summary>
    private static (IEnumerable<OWBaseModal> Items, string Card)? ItemsOf(StoreCurrentScreenType type) => type switch
    {
        StoreCurrentScreenType.kRooms => ([.. Data.roomsInfo, .. Data.specialRoomsInfo], RoomCard),
        StoreCurrentScreenType.kResources => (Data.sortedResourceObjects, ValueCard),
        StoreCurrentScreenType.kPortals => (Data.portalsInfo, PlainCard),
        StoreCurrentScreenType.kGuards => (Data.guardsInfo, ValueCard),
        StoreCurrentScreenType.kDecors => (Data.staticObjects, PlainCard),
        StoreCurrentScreenType.kDefence => ([.. Data.guardsInfo, .. Data.defenceItems], ValueCard),
        _ => null,
    };
}
