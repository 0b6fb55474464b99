/*
 * Keeps running totals that FirstFrame zeroes: AddScore only adds to them, and
 * UpdateCollectedIntel hands the whole intel total, not the latest gain, to the session and the
 * quests.
 */
namespace Velbrand;

// What was earned on the way.
public sealed partial class MainDriver
{
    private const float CountStep = 0.01f;

    public long collectedIntel;

    private int collectedXp, collectedBadges;

    public void AddScore(long intel, int xp, int badges)
    {
        collectedIntel += intel;
        collectedXp += xp;
        collectedBadges += badges;
    }

    public void UpdateCollectedIntel()
    {
        Session.UpdateScore(0, collectedIntel, 0, 0, forceAdd: false);
        QuestManager.Count(QuesTypes.kGatherIntel, (int)collectedIntel);
        QuestManager.Count(QuesTypes.kGatherIntel1300, (int)collectedIntel);
    }

    /// <summary>Counts a number up, a tenth of the way at a time.</summary>
    public IEnumerator<Wait> UpdateTextWithAnimation(Label tex, long value)
    {
        // A tenth of the target, not of the distance left. Below 10 the division gives 0, and
        // without the minimum of 1 the loop would not end.
        long step = Math.Max(1, value / 10);
        for (long shown = tex.Number; shown < value;)
        {
            // For 25 the step is 2: from 0, the thirteenth would reach 26 without this cap.
            shown = Math.Min(value, shown + step);
            tex.Text = Invariant.Text(shown);
            yield return CountStep;
        }
    }

    /// <summary>Has no effect.</summary>
    public void UpdateIntelScore(int intel)
    {
    }
}
