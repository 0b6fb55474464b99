namespace Velbrand;

/// <summary>The collectibles that the player has found.</summary>
public sealed class CollectionsManager : Component
{
    private const string Nothing = "C0";

    public List<CollectibleCategoryModal> allCollectionCategories = [];

    /// <summary>The player's own list, which is saved with him.</summary>
    public List<CollectibleObjectModal> playerCollections = [];

    private bool isCatalogueChanged;

    private static GameManager Manager => GameManager.Instance;

    public override void Created() => checkCollections();

    /// <summary>The catalogue notes finds too. Writing all of it takes longer than a frame of a mission, but not than the doors between two scenes.</summary>
    public override void Destroyed()
    {
        if (isCatalogueChanged && Manager is { } manager)
            OWDataHolder.SaveToFile(manager.owDataHolder);
    }

    public void checkCollections()
    {
        allCollectionCategories = Manager.owDataHolder.collections;
        playerCollections = Manager.gameSessionHandler?.gameSession?.allCollections ?? [];
    }

    public void AddCollectionItem(string collectibleCode, int collectionCount, string collectibleName)
    {
        if (collectibleCode == Nothing)
            return;
        if (Find(collectibleCode) is { } known)
            known.collectCount += collectionCount;
        else
        {
            playerCollections.Add(new() { collectibleCode = collectibleCode, collectCount = collectionCount, collectibleName = collectibleName });
            QuestManager.Count(QuesTypes.KCollectCollectibles);
        }
        isCatalogueChanged = true;
    }

    public void UpdateCollectionItem(string collectibleCode, int collectionCount, string collectibleName)
    {
        if (Find(collectibleCode) is not { } known)
            return;
        known.collectCount += collectionCount;
        isCatalogueChanged = true;
    }

    private CollectibleObjectModal? Find(string code) => playerCollections.Find(item => item.collectibleCode == code);
}
