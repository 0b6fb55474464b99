namespace Velbrand;

// The list of quests.
public sealed partial class MainMenu
{
    private readonly List<Node> questRows = [];

    /// <summary>The hidden row that all others are copied from.</summary>
    public Node? questItem;
    public float achievementsPadding, achievementsGap = 20;

    public void LoadAchievements()
    {
        if (questItem is not { } template || Manager.questManager?.activeQuests is not { } quests)
            return;
        foreach (Node row in questRows)
            row.Destroy();
        questRows.Clear();
        template.Active = false;
        // Rewards that can be collected come first.
        foreach (QuestModal quest in quests.Where(static quest => quest.IsKnown).OrderBy(static quest => quest.CanCollect ? 0 : quest.isCompleted ? 2 : 1))
        {
            Node row = template.Copy(template.Parent);
            row.Active = true;
            row.Get<QuestItemView>()!.Init(quest);
            questRows.Add(row);
        }
        OneDirectionalLayout.VerticalLayout([.. questRows.Select(static row => row.Area!)], template.Parent!.Area!, achievementsPadding,
            achievementsGap, TopToBottom: true);
    }
}

/// <summary>Brings the list up to date whenever it is opened.</summary>
public sealed class AchievementsPanel : Component
{
    public MainMenu? menu;

    public override void Enabled()
    {
        GameManager.Instance.questManager?.SyncAllQuests();
        menu?.LoadAchievements();
    }
}
