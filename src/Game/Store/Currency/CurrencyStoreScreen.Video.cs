namespace Velbrand;

// A cell that pays for watching a video. The game shows none, so its store has no such cell.
public sealed partial class CurrencyStoreScreen
{
    public Node? videoItem;

    /// <summary>The video pays intel; false: it pays energy.</summary>
    public bool isIntelReward;

    public void ShowAd()
    {
    }

    /// <summary>Hides the cell until the next video may be watched.</summary>
    public void updateVideoButton()
    {
        Manager.timeManager?.RemoveTimer(updateVideoButton);
        if (videoItem is null || !content.Node.IsShown || Player.canShowVideoAd())
            return;
        videoItem.Active = false;
        Manager.timeManager?.AddTimer(1, updateVideoButton, Node);
    }

    private void ShowVideo(string tabName, List<Area> cells)
    {
        bool isEnergy = tabName == nameof(StoreModel.StoreType.Energy);
        if (videoItem is not { } cell || !(isEnergy || tabName is Offers or nameof(StoreModel.StoreType.Intel)) || !Player.canShowVideoAd())
            return;
        isIntelReward = !isEnergy;
        OWMasterValues? values = Data.masterValues;
        cell.Active = true;
        cell.Get<CurrencyStoreItem>()!.SetVideoData(isEnergy ? "freeEnergy" : "freeIntel",
            (isEnergy ? values?.videoEnergyReward : values?.videoIntelReward) ?? 0);
        cells.Add(cell.Area!);
    }
}
