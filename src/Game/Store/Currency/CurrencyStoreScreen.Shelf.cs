namespace Velbrand;

// The cells of the chosen tab.
public sealed partial class CurrencyStoreScreen
{
    /// <summary>From one cell to the next.</summary>
    private const float Pitch = 440;

    private readonly List<Node> made = [];
    private Routine? sorting;

    /// <summary>The cells of the intel packs, the smallest first.</summary>
    public Node[] intelPacks = [];

    /// <summary>The parents of the cells: of items, and of offers.</summary>
    public Area content = null!, featuredContent = null!;

    /// <summary>The scrolled views of <see cref="content"/> and <see cref="featuredContent"/>.</summary>
    public Node? leftSideScrollView, offersScrollView;

    /// <summary>The hidden cells that all others are copied from.</summary>
    public Node storeItem = null!, offerItem = null!;

    /// <summary>Cells that show the offers beside every other list.</summary>
    public CurrencyStoreItem[] pagingOfferitems = [];

    /// <summary>The sign over an empty tab, and below it what the player can do.</summary>
    public Label? noOffersText, emptyHint;

    private static OWDataHolder Data => Manager.owDataHolder;

    /// <summary>A gift that was taken is gone on the next visit.</summary>
    private static IEnumerable<StoreModel> OfferedPacks => Data.specialPacks.Where(Player.IsOffered);

    /// <summary>When little room is left in the storage, the larger packs hold no more than the small one and are left out.</summary>
    private IEnumerable<Node> FittingPacks
    {
        get
        {
            int last = 0;
            for (int i = 0; i < intelPacks.Length; i++)
            {
                int price = Data.GetPurchaseIntelCostPackOfType(i + 1);
                if (price > last)
                    yield return intelPacks[i];
                last = Math.Max(last, price);
            }
        }
    }

    /// <summary>No shields for players who cannot be raided, nor offline: the server would not know of them, and let raiders in.</summary>
    private static IEnumerable<StoreModel> ItemsOf(string tabName) => Data.storeInfo
        .Where(item => item.storeVisibility == 1 && item.storeType.ToString() == tabName && GameSessionHandler.CanBuy(item)
            && (item.storeType != StoreModel.StoreType.Shield || (RaidEntry.CanBeRaided && !Manager.isOfflineMode)))
        .OrderBy(static item => item.order);

    public void GenerateStoreItems(string tabName)
    {
        leftSideScrollView?.Active = tabName != Offers;
        offersScrollView?.Active = tabName == Offers;
        ClearCells();
        FillPager();
        List<Area> cells = [];
        ShowVideo(tabName, cells);
        if (tabName == Offers)
            foreach (StoreModel pack in OfferedPacks)
                cells.Add(Make(offerItem, cell => cell.InitSpecialPack(pack)));
        else if (tabName == nameof(StoreModel.StoreType.Intel))
            ShowIntelPacks(cells);
        else
            foreach (StoreModel item in ItemsOf(tabName))
                cells.Add(Make(storeItem, cell => cell.Init(item)));
        Counter.Lay(cells, tabName == Offers ? featuredContent : content, Pitch);
        ShowSign(cells.Count == 0, tabName);
    }

    /// <summary>Scrolls to a cell.</summary>
    public void MoveToOffers(int index) => content.AnchoredPosition = content.AnchoredPosition with { X = -index * Pitch };

    /// <summary>A purchase leaves less room in the storage: the packs shrink at once, and are sorted after the animation.</summary>
    internal void CountPacks()
    {
        for (int i = 0; i < intelPacks.Length; i++)
            if (intelPacks[i].Active)
                intelPacks[i].Get<CurrencyStoreItem>()!.SetIntelPackData(i + 1);
        sorting?.Stop();
        sorting = StartRoutine(SortPacks());
    }

    private IEnumerator<Wait> SortPacks()
    {
        while (Array.Exists(intelPacks, static pack => pack.Get<CurrencyStoreItem>()!.isCollectionAnimStarted))
            yield return Wait.Frame;
        Node[] shown = Array.FindAll(intelPacks, static pack => pack.Active);
        if (shown.Length > 0 && !shown.SequenceEqual(FittingPacks))
            GenerateStoreItems(nameof(StoreModel.StoreType.Intel));
    }

    private void ShowIntelPacks(List<Area> cells)
    {
        foreach (Node pack in FittingPacks)
        {
            pack.Active = true;
            pack.Get<CurrencyStoreItem>()!.SetIntelPackData(Array.IndexOf(intelPacks, pack) + 1);
            cells.Add(pack.Area!);
        }
    }

    private Area Make(Node template, Action<CurrencyStoreItem> fill)
    {
        Node cell = template.Copy(template.Parent);
        made.Add(cell);
        cell.Active = true;
        fill(cell.Get<CurrencyStoreItem>()!);
        return cell.Area!;
    }

    private void ClearCells()
    {
        foreach (Node cell in made)
            cell.Destroy();
        made.Clear();
        foreach (Node pack in intelPacks)
            pack.Active = false;
        videoItem?.Active = false;
    }

    private void FillPager()
    {
        foreach ((CurrencyStoreItem cell, StoreModel pack) in pagingOfferitems.Zip(OfferedPacks))
        {
            cell.InitSpecialPack(pack);
            cell.Node.Active = true;
        }
    }

    private void ShowSign(bool isShown, string tabName)
    {
        noOffersText?.Text = LocalizationManager.Instance.GetText("intelCapReached");
        emptyHint?.Text = LocalizationManager.Instance.GetText(tabName switch
        {
            nameof(StoreModel.StoreType.Intel) => "storeFull",
            nameof(StoreModel.StoreType.Shield) => "checkNetwork",
            _ => "storeEarn",
        });
        if (noOffersText?.Node.Parent is not { } sign)
            return;
        sign.Active = isShown;
        if (!isShown)
            return;
        // The sign swings as if it had just been let down.
        sign.LocalRotation = new(0, 0, 3);
        sign.TurnLocalTo(Vector3.Zero, 0.5f);
    }
}
