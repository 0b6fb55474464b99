namespace Velbrand;

// Counts what the player does for his quests, in missions and in menus.
public sealed partial class QuestManager
{
    private const float Pause = 0.5f;

    /// <summary>Completed quests that the player has not been told about yet.</summary>
    private readonly Queue<QuestModal> untold = [];

    /// <summary>Something that a quest may ask for has happened.</summary>
    public static void Count(QuesTypes type, int count = 1) => Manager.questManager?.UpdateQuest(type, count);

    public void UpdateQuest(QuesTypes type, int count)
    {
        if (Manager.gameSessionHandler.gameSession is not { } session)
            return;
        if (!ReferenceEquals(activeQuests, session.questsList))
            SyncAllQuests();
        foreach (QuestModal quest in session.questsList)
            if (quest.questType == (int)type && !quest.isCompleted && quest.IsKnown)
                Advance(quest, count);
    }

    public void UpdateInGameQuest(GenericQuestType type, int count, WeaponType weapon, BluePrintModel.BluePrintType bluePrint, string objectCode)
    {
    }

    public void ShowQuestPopUp(string description, string intelText, string questName) =>
        BuildBanner()?.ShowQuestPopUp(description, intelText, questName);

    private void Advance(QuestModal quest, int count)
    {
        quest.currentCount = Math.Min(quest.currentCount + count, quest.totalCount);
        if (quest.currentCount < quest.totalCount)
            return;
        quest.isCompleted = true;
        untold.Enqueue(quest);
        TellLater();
        // The menu shows how many awards wait.
        Manager.gameSessionHandler.UpdateScore(0, 0, 0, 0, forceAdd: false);
        Manager.gameSessionHandler.SaveInAnyCase();
    }

    private void TellLater()
    {
        CancelLater(Tell);
        if (untold.Count > 0)
            Later(Pause, Tell);
    }

    /// <summary>Shows the banner of a completed quest, after cut-scenes, dialogues and other banners.</summary>
    private void Tell()
    {
        bool isBusy = LevelManager.Instance?.mainDriver is { MustNewsWait: true } || DialogueController.instance is { displaying: true }
            || World.FindAll<QuestPopUp>().Count > 0;
        if (!isBusy && BuildBanner() is { } banner)
        {
            QuestModal quest = untold.Dequeue();
            banner.ShowIcon(quest);
            banner.ShowQuestPopUp(quest.questDescription, "", quest.questName);
        }
        TellLater();
    }

    private static QuestPopUp? BuildBanner() =>
        LevelManager.Instance?.mainDriver is { } driver ? driver.HangNote() : QuestPopUp.Build(MainCanvas.MainCanvasInstance?.Node);
}
