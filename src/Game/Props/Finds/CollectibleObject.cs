namespace Velbrand;

/// <summary>One of the fifty collectibles. The level's record has the names of those already taken.</summary>
public sealed class CollectibleObject : Component
{
    private const float ShownFor = 1.5f;

    public CollectibleType collectibleType;
    /// <summary>Not used: no collectible has a reward.</summary>
    public int intelReward;

    private bool isCollected;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void TouchBegan(in Contact contact)
    {
        if (isCollected || !contact.IsHero())
            return;
        // Whoever came only for this may leave the mission before the effect is over, and whoever runs on does not come back for it.
        Note();
        foreach (PictureRenderer picture in Node.GetAllBelow<PictureRenderer>())
            picture.On = false;
        LevelManager.Instance?.playerController?.ShowHealthAnimation();
        Later(ShownFor, FinishCollectAnimation);
    }

    public void FinishCollectAnimation()
    {
        LevelManager.Instance?.playerController?.effectsManager?.ShowEffect(EffectType.kHealth, false);
        Note();
        LevelManager.Instance?.mainDriver?.ShowFind(collectibleType.ToString());
        Node.Destroy();
    }

    /// <summary>Adds it to the collection, once.</summary>
    private void Note()
    {
        if (isCollected)
            return;
        isCollected = true;
        GameManager manager = GameManager.Instance;
        if (manager.owDataHolder.GetLevel(manager.gameSessionHandler.currentLevel) is { } level)
            level.collectiblesCollected += (level.collectiblesCollected.Length > 0 ? "," : "") + collectibleType;
        World.FindFirst<CollectionsManager>()?.AddCollectionItem(collectibleType.ToString(), 1, collectibleType.ToString());
    }
}
