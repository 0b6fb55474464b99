/*
 * Fills one tab at a time from the catalogue and marks each thing by the player's own list of
 * finds. TabSelected rebuilds the rows from a hidden template, then lets
 * checkIfCollectionCompleted set up the reward button; CollectAction redeems the tab selected
 * last. The tab number, counted from 1, ties title, things and reward together. ShowList shows
 * either the overview or the list.
 */
namespace Velbrand;

/// <summary>The collections: an overview of their owners, and the things in one of them.</summary>
public sealed class CollectionsPanel : Component, IPaged
{
    /// <summary>The people whose things are on the tabs. The page's title says what these are.</summary>
    private static readonly string[] owners = ["nameDalmer", "nameZuvek", "nameFenwy", "nameLirra", "nameMordecast", "nameThessin"];

    /// <summary>Holds the rows, and the hidden one that they are copied from.</summary>
    public Node content = null!;
    public CollectionItemView collectionItem = null!;
    public Node homeScreen = null!, collectionsScreen = null!;
    public Label collectionTitleTxt = null!, rewardText = null!;
    public Button collectButton = null!;

    /// <summary>Whether the player has the reward.</summary>
    public Label collectText = null!;

    private int tab;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    private static List<CollectibleObjectModal> Found => Player.gameSession?.allCollections ?? [];

    public override void Enabled() => ShowList(false);

    public override void FirstFrame() => TabSelected(1);

    /// <param name="tabindex">From 1.</param>
    public void TabSelected(int tabindex)
    {
        tab = tabindex;
        // The template lies among the rows and is told from them by its name alone. It has to
        // survive, because the next rows are copied from it.
        foreach (Node row in content.Children)
            if (row.Name != collectionItem.Node.Name)
                row.Destroy();
        collectionTitleTxt.Text = tabindex >= 1 && tabindex <= owners.Length ? LocalizationManager.Instance.GetText(owners[tabindex - 1]) : "";
        foreach (CollectibleObjectModal thing in ThingsOf(tabindex))
        {
            Node row = collectionItem.Node.Copy(content);
            row.Active = true;
            row.Get<CollectionItemView>()!.SetData(thing);
        }
        checkIfCollectionCompleted(tabindex);
    }

    /// <summary>Offers the reward of a full collection, once.</summary>
    public void checkIfCollectionCompleted(int index)
    {
        CollectibleObjectModal[] things = ThingsOf(index);
        // Counts entries of the player's list, not their collectCount: a thing found five times
        // still adds 1. This relies on one entry per code, which CollectionsManager keeps by
        // raising the count of a known code.
        int found = things.Sum(static thing => Found.Count(item => item.collectibleCode == thing.collectibleCode));
        // With 3 of 4 things found the button stays hidden. An empty category would pass as 0 of
        // 0, hence the check of the length.
        collectButton.Node.Active = things.Length > 0 && found == things.Length;
        rewardText.Number = CategoryOf(index)?.reward ?? 0;
        ShowReward(CategoryOf(index) is { } category && !Player.HasRedeemed(category.collectibleCatCode));
    }

    public void ShowCollectionScreen(int index)
    {
        TabSelected(index);
        ShowList(true);
    }

    public void HideCollectionsScreen() => ShowList(false);

    public bool TurnBack()
    {
        // Read before the list is hidden, since afterwards it would be false. The result tells the
        // caller whether there was a list to leave.
        bool isInside = collectionsScreen.IsShown;
        HideCollectionsScreen();
        return isInside;
    }

    public void CollectAction()
    {
        // Disables the button before redeeming; when the tab is selected again, HasRedeemed
        // decides its state.
        ShowReward(isWaiting: false);
        if (CategoryOf(tab) is { } category)
            Player.Redeem(category.collectibleCatCode, category.reward, 0);
    }

    private void ShowReward(bool isWaiting)
    {
        collectButton.Interactable = isWaiting;
        collectText.Text = isWaiting ? LocalizationManager.Instance.GetText("uiCollect") : LocalizationManager.Instance.Translate("Completed");
    }

    private void ShowList(bool shown)
    {
        (homeScreen.Active, collectionsScreen.Active) = (!shown, shown);
    }

    private static CollectibleObjectModal[] ThingsOf(int tab) => CategoryOf(tab)?.collectebles ?? [];

    /// <summary>
    /// Tab 1 is index 0. A tab outside the catalogue, 0 included, gives null, which callers turn
    /// into no things and a reward of 0.
    /// </summary>
    private static CollectibleCategoryModal? CategoryOf(int tab) => GameManager.Instance.owDataHolder.collections.ElementAtOrDefault(tab - 1);
}

/// <summary>One collectible: bright when the player has it.</summary>
public sealed class CollectionItemView : Component
{
    private const float FadeTime = 0.1f, MissingAlpha = 0.3f, MissingNameAlpha = 0.5f;

    public Label nameText = null!;
    public Image collectionIcon = null!;

    public void SetData(CollectibleObjectModal info)
    {
        nameText.Text = LocalizationManager.Instance.GetText(info.collectibleCode);
        // Without a picture for this code, the icon keeps the one it has.
        collectionIcon.Sprite = World.Resources.Load<Sprite>($"MainMenu/UI/Collectibles/{info.collectibleCode}") ?? collectionIcon.Sprite;
        // One entry with this code is enough, whatever its count. Without a session the thing
        // shows as missing.
        bool isFound = GameManager.Instance.gameSessionHandler.gameSession?.allCollections
            .Exists(item => item.collectibleCode == info.collectibleCode) == true;
        // Keeps the present alpha, so that the fade starts from it and does not jump.
        collectionIcon.Colour = (isFound ? Colour.White : new(0.5f, 0.5f, 0.5f)) with { A = collectionIcon.Alpha };
        collectionIcon.FadeTo(isFound ? 1 : MissingAlpha, FadeTime);
        nameText.Alpha = isFound ? 1 : MissingNameAlpha;
    }
}
