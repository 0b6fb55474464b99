namespace Velbrand;

/// <summary>A quest: what it asks and pays, and how far the player is.</summary>
public partial class QuestModal
{
    public int questType;
    /// <summary>Links the player's progress to the quest of the catalogue.</summary>
    public string questCode = "";
    public string questDescription = "";
    public string questName = "";
    public Cost? reward;
    /// <summary>Place in the order in which quests are offered.</summary>
    public int orderKey;
    public int currentCount;
    public int totalCount;
    public bool isCompleted;
    public bool rewardsCollected;
    public int bonusPoints;
    public GenericQuestType genericQuestType;
    public BluePrintModel.BluePrintType reqdBluePrintType;
    public WeaponType reqdWeaponType;
    public string reqdObjectCode = "";

    /// <summary>False for an award that only another version has. It waits as it is: the player may go back to that one.</summary>
    internal bool IsKnown => GameManager.Instance.owDataHolder.questsInfo.Exists(known => known.questCode == questCode);

    public bool CanCollect => isCompleted && !rewardsCollected && IsKnown;

    public string IconPath => $"MainMenu/UI/AchievementIcons/Achievement_{questType}";
}
