/*
 * Draws one quest as a row and pays out its reward. Init stores the quest, and SetData redraws the
 * row from it on Init, on each enabling and after a collection; progress made in between shows
 * only at the next of these. CollectAction changes the quest object itself, not a copy.
 */
namespace Velbrand;

/// <summary>A row of the awards: the task, the player's progress, and the reward to collect.</summary>
public sealed class QuestItemView : Component
{
    private static readonly Colour done = new(0.3f, 0.95f, 0.69f);

    public Button collectButton = null!;
    public Label progresstext = null!, intelText = null!, QuestDesc = null!;
    public Label? bonusPointsTxt;
    public Node? checkOK;
    public Image progressBar = null!, questIcon = null!;
    public QuestModal? rewardModal;

    public override void Enabled() => SetData();

    public void Init(QuestModal info)
    {
        if (info.questDescription.Length > 0)
            QuestDesc.Text = LocalizationManager.Instance.Translate(info.questDescription);
        rewardModal = info;
        questIcon.Sprite = World.Resources.Load<Sprite>(info.IconPath);
        SetData();
    }

    public void SetData()
    {
        // The row can be enabled before Init has given it a quest; it then stays as it is.
        if (rewardModal is not { } quest)
            return;
        // The cast keeps the fraction: 3 of 4 fills 0.75, where whole numbers would give 0. A
        // total of 0 leaves the bar empty.
        progressBar.Fill = quest.totalCount > 0 ? (float)quest.currentCount / quest.totalCount : 0;
        progresstext.Text = quest.currentCount < quest.totalCount
            ? $"<color=#28E1FFFF>{quest.currentCount}</color>/{quest.totalCount}" : $"{quest.currentCount}/{quest.totalCount}";
        collectButton.Interactable = quest.CanCollect;
        Node.Get<Image>()?.Sprite = World.Resources.Load<Sprite>(quest.CanCollect ? "Art/interface/row_on" : "Art/interface/row");
        intelText.Number = quest.reward?.intel ?? 0;
        if (!quest.rewardsCollected || collectButton.Node.GetBelow<Label>() is not { } label)
            return;
        label.Text = LocalizationManager.Instance.Translate("Completed");
        collectButton.DisabledText = done;
    }

    /// <summary>What does not fit into the storage would be lost, so the award waits until the player has bought something, if anything is left.</summary>
    public void CollectAction(int index)
    {
        if (rewardModal is not { rewardsCollected: false } quest)
            return;
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        int intel = quest.reward?.intel ?? 0;
        // With 950 of 1000 stored, a reward of 100 is refused and one of 50 still fits. Once the
        // armoury is complete, the limit no longer holds back the award.
        if (player.intel + intel > player.totalIntelStorage && player.gameSession is not { armoryData.IsComplete: true })
        {
            GameManager.Instance.uiManager.AlertControllerInstance.Tell("alert", "storeFull");
            return;
        }
        // Set before SetData, which reads it to write the completed label; it also makes a second
        // call return early.
        quest.rewardsCollected = true;
        player.UpdateScore(0, intel, 0, 0, false);
        SetData();
    }
}
