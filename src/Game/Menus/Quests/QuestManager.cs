namespace Velbrand;

/// <summary>The player's quests, in their order, with his progress.</summary>
public sealed partial class QuestManager : Component
{
    public List<QuestModal> AllQuests = [];

    /// <summary>The player's own list, which is saved with him.</summary>
    public List<QuestModal>? activeQuests;
    public int activeQuestsCount = 4;

    private static GameManager Manager => GameManager.Instance;

    public override void Created() => Manager.questManager = this;

    public override void Destroyed()
    {
        if (GameManager.Instance is { } manager && ReferenceEquals(manager.questManager, this))
            manager.questManager = null;
    }

    /// <summary>Adds new quests of the catalogue, and updates those that the player has.</summary>
    public void SyncAllQuests()
    {
        if (Manager.gameSessionHandler.gameSession is not { } session)
            return;
        List<QuestModal> known = Manager.owDataHolder.questsInfo;
        activeQuestsCount = known.Count;
        activeQuests = session.questsList;
        AllQuests = [.. known.OrderBy(static quest => quest.orderKey)];
        foreach (QuestModal quest in AllQuests)
            if (!quest.isCompleted)
                Take(quest);
        foreach (QuestModal active in activeQuests)
            if (known.Find(quest => quest.questCode == active.questCode) is { } master)
            {
                Describe(active, master);
                // A new version may ask for less than the player has done already.
                active.isCompleted |= active.currentCount >= Math.Max(1, active.totalCount);
            }
    }

    /// <summary>Replaces a finished quest by the next in order.</summary>
    public void ReloadQuests()
    {
        if (activeQuests is null || activeQuests.Find(static quest => quest.isCompleted) is not { } finished)
            return;
        int latest = Math.Max(0, activeQuests.Max(static quest => quest.orderKey));
        activeQuests.Remove(finished);
        if (AllQuests.Find(quest => quest.orderKey == latest + 1) is { } next)
            Take(next);
    }

    public int GetNumberQuestsCompleted() => activeQuests?.Count(static quest => quest.isCompleted) ?? 0;

    /// <summary>The award's id at the social gaming service.</summary>
    public string GetAchievementIdForQuestType(QuesTypes type) =>
        type is QuesTypes.kKillEnemy or QuesTypes.kDummy || !Enum.IsDefined(type) ? "KEnemyKill" : $"K{type.ToString()[1..]}";

    /// <summary>Adds a copy of the quest, to keep the player's progress out of the catalogue.</summary>
    private void Take(QuestModal quest)
    {
        if (activeQuests!.Exists(active => active.questCode == quest.questCode))
            return;
        var copy = new QuestModal { questCode = quest.questCode, questName = quest.questName };
        Describe(copy, quest);
        activeQuests.Add(copy);
    }

    private static void Describe(QuestModal quest, QuestModal master) =>
        (quest.questDescription, quest.reward, quest.orderKey, quest.totalCount, quest.questType) =
        (master.questDescription, master.reward, master.orderKey, master.totalCount, master.questType);
}
