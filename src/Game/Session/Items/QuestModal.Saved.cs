namespace Velbrand;

// Only the player's progress in a quest is saved, not its master data.
public partial class QuestModal
{
    private static readonly SavedForm<QuestModal> Form = new SavedForm<QuestModal>()
        .Text("questCode", q => ref q.questCode)
        .Int("questType", q => ref q.questType)
        .Int("currentCount", q => ref q.currentCount)
        .Flag("isCompleted", q => ref q.isCompleted)
        .Flag("rewardsCollected", q => ref q.rewardsCollected);

    public static implicit operator JsonRecord(QuestModal quest) => Form.Write(quest);

    public static explicit operator QuestModal(JsonRecord json) => Form.Read(json, new QuestModal());
}
