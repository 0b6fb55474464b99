namespace Velbrand;

// The player's base: its items, its storage, and its shield against raids.
public sealed partial class GameSessionHandler
{
    /// <summary>The level of the security room, by which base items are unlocked.</summary>
    public int FetchLevel() => SecurityRoomLevel;

    /// <summary>The base items of a kind, each as often as the player holds it.</summary>
    public List<GridItemModel> ObjectOccurence(string objectCode, string categoryCode, bool isOpp) => isOpp || gameSession is null
        ? []
        : [.. gameSession.inventory.Where(item => item.objectCode == objectCode).SelectMany(item => Enumerable.Repeat(item, item.count))];

    /// <summary>Adds one item of a kind.</summary>
    public void AddBaseObject(InventoryModel item, bool toInventory)
    {
        if (gameSession?.inventory.Find(held => held.objectCode == item.objectCode) is { } known)
            known.count++;
        else
            gameSession?.inventory.Add(item);
    }

    /// <summary>A raid ends the player's own shield.</summary>
    public void DisableShieldForRaid()
    {
        shieldEndTime = 0;
        shieldCoolDown = 0;
        if (gameSession is null)
            return;
        gameSession.shieldEndTime = 0;
        gameSession.shieldCoolDown = 0;
    }

    public void AddEnergyFreeTime(long time) => energyFreeTime = time;

    public void SetMaxIntelCap(long change) => ResetMaxIntelCap(totalIntelStorage + change);

    public void ResetMaxIntelCap(long storage)
    {
        totalIntelStorage = Math.Max(0, storage);
        intel = Math.Max(0, intel);
    }

    public void UpdateIntelMaxCapOnBaseSaveSuccess() => totalIntelStorage = GameManager.Instance.owDataHolder
        .GetMaxStorageForEntity(Constants.SECURITY_ROOM_CATEGORY, Constants.SECURITY_ROOM, SecurityRoomLevel).intel;

    public void ReloadBaseDataFromFile() => gameSession = GameSession.LoadFromFile();

    public void ReloadInventory()
    {
        if (gameSession is null)
            return;
        gameSession.inventory.Clear();
        gameSession.inventory.AddRange(GameSession.LoadFromFile().inventory);
    }

    public void ClearBaseObjects() => gameSession?.baseItemsBackUp.Clear();

    public int GetUpgradeLevelForEnemy(long id) => 1;

    public bool IsCurrentLeagueActive() => ServerTimer.Instance.ServerTimeStamp < gameSession?.currentLeagueEndTimeStamp;

    // The base builder has no editing in this build, so there is nothing to keep, move or show.
    public List<Dictionary<string, object?>> GetAllBaseObjectsFromSession() => [];

    public void UpdateHud()
    {
    }

    public void ReloadGameBaseSession(int baseID)
    {
    }

    public void SaveBaseSession()
    {
    }

    public void RemoveBaseObject()
    {
    }

    public void UpdateBaseObjectsToInventory()
    {
    }

    public void updateHonorPointsToServerComplete()
    {
    }
}
