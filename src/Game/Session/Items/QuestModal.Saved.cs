namespace Velbrand;

// How far the player is; what a quest asks and pays comes from the master data.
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
