namespace Velbrand;

// The weapons for the next mission, and the progress in the campaign.
public sealed partial class GameSessionHandler
{
    /// <summary>The number of the last level the player has reached. It never falls by itself.</summary>
    public int CurrentCampaignLevel
    {
        get
        {
            if (gameSession is not { episodeData: [var episode, ..] })
                return 1;
            foreach (LevelModel known in episode.AllLevels)
                campaignLevelNumber = Math.Max(campaignLevelNumber, Invariant.Int(known.objectCode.TrimStart('L')));
            return campaignLevelNumber;
        }
        set => campaignLevelNumber = value;
    }

    /// <summary>Fills the open slots with the first weapons that the player owns, among them those of the chapters.</summary>
    public void FillDefaultSelectedWeaponList()
    {
        totalEquipEnergy = 0;
        selectedArmories = [];
        if (gameSession is null)
            return;
        KeepChapterWeapons();
        ArmoryData owned = gameSession.armoryData;
        int[] slots = GameManager.Instance.owDataHolder.masterValues?.weaponSlotsUnlockSecRoomLvlNo ?? [];
        foreach ((string code, int unlockLevel) in owned.GetUnlockArmoriesWeaponsCodes().Zip(slots))
        {
            if (unlockLevel > SecurityRoomLevel)
                break;
            selectedArmories.Add(owned.GetArmory(code)!);
        }
    }

    /// <summary>The player gets a chapter's weapons as soon as he can play it, so that he can improve them before.</summary>
    public void KeepChapterWeapons()
    {
        int last = GameConstants.UNLOCK_WEAPONS_SEQUENTIALLY ? Math.Min(CurrentCampaignLevel, GameConstants.LAST_CHAPTER) : GameConstants.LAST_CHAPTER;
        for (int chapter = 1; chapter <= last; chapter++)
            foreach (string code in WeaponsOfChapter(chapter))
                gameSession?.armoryData.UnlockArmory(code);
    }

    public static string[] WeaponsOfChapter(int chapter) =>
        GameConstants.ArmoryOf($"L{chapter}")?.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? [];

    public void ClearArmoryList() => selectedArmories.Clear();

    /// <summary>Adds an owned weapon to the loadout, once.</summary>
    public void UnlockArmory(string objectCode)
    {
        if (gameSession?.armoryData.GetArmory(objectCode) is { } weapon && !selectedArmories.Exists(chosen => chosen.objectCode == objectCode))
            selectedArmories.Add(weapon);
    }

    public int totalEqipedEnergy() => selectedArmories.Sum(weapon =>
        GameManager.Instance.owDataHolder.GetArmoryLevelData(weapon.objectCode, weapon.objectLevel)?.energy ?? 0);

    public List<ArmoryModel> GetArmoryInfo() => GameManager.Instance.owDataHolder.armoryInfo;
}
