namespace Velbrand;

// Whatever the player does counts here, wherever it happens.
public sealed partial class QuestManager
{
    private const string BannerTemplate = "Prefabs/DevPrefabs/QuestPopUp";

    /// <summary>From one banner to the one below it, when two things are done at once.</summary>
    private const float BannerStep = 150;

    /// <summary>Something that a quest may ask for has happened.</summary>
    public static void Count(QuesTypes type, int count = 1) => Manager.questManager?.UpdateQuest(type, count);

    public void UpdateQuest(QuesTypes type, int count)
    {
        if (Manager.gameSessionHandler.gameSession is not { } session)
            return;
        if (!ReferenceEquals(activeQuests, session.questsList))
            SyncAllQuests();
        foreach (QuestModal quest in session.questsList)
            if (quest.questType == (int)type && !quest.isCompleted)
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
        if (BuildBanner() is { } banner)
        {
            banner.ShowIcon(quest);
            banner.ShowQuestPopUp(quest.questDescription, "", quest.questName);
        }
        Manager.gameSessionHandler.SaveAndUploadSession(updateToServer: false, useCoroutine: false);
    }

    /// <summary>In the mission, or over the menu.</summary>
    private QuestPopUp? BuildBanner()
    {
        Node? parent = LevelManager.Instance?.mainDriver?.Node ?? MainCanvas.MainCanvasInstance?.Node;
        int shown = World.FindAll<QuestPopUp>().Count;
        QuestPopUp? banner = World.Resources.Load<Blueprint>(BannerTemplate)?.Build(parent: parent).Get<QuestPopUp>();
        banner?.Node.Area!.At += new Vector2(0, shown * BannerStep);
        return banner;
    }
}
