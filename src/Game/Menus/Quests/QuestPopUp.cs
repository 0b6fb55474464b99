namespace Velbrand;

/// <summary>A banner that unfolds, stays long enough to be read, and folds up.</summary>
public sealed class QuestPopUp : Component
{
    private const string Template = "Prefabs/DevPrefabs/QuestPopUp";
    private const float ReadingTime = 1.5f, ClosingTime = 1;

    public Label questDescription = null!;
    public Label? questIntelReward, questText;
    public Image? questFiller, questIcon, find;

    /// <summary>For the caller to write on.</summary>
    internal static QuestPopUp? Build(Node? parent) => World.Current.Resources.Load<Template>(Template)?.Build(parent: parent).Get<QuestPopUp>();

    /// <summary>Shows the quest's icon in place of the checkpoint's flag.</summary>
    public void ShowIcon(QuestModal quest)
    {
        questIcon?.Sprite = World.Resources.Load<Sprite>(quest.IconPath);
        questIcon?.Node.Active = true;
    }

    /// <summary>Shows something that the hero has found in place of the checkpoint's flag.</summary>
    public void ShowFind(string collectible)
    {
        find?.Sprite = World.Resources.Load<Sprite>("MainMenu/UI/Collectibles/" + collectible);
        find?.Node.Parent?.Active = true;
    }

    public void ShowQuestPopUp(string questDesc, string intel, string questName)
    {
        questDescription.Text = LocalizationManager.Instance.Translate(questDesc);
        questIntelReward?.Text = "";
        Node.Get<Animator>()?.Play("QuestPopUpOpen");
        Later(ReadingTime, HideQuestPopUp);
    }

    public void HideQuestPopUp()
    {
        Node.Get<Animator>()?.Play("QuestPopUpClose");
        Later(ClosingTime, KillObj);
    }

    public void KillObj() => Node.Destroy();
}
