namespace Velbrand;

// Only the player's results in a level are saved, not the level's master data.
public partial class LevelModel
{
    private static readonly SavedForm<LevelModel> Form = new SavedForm<LevelModel>()
        // The key has an old name: it means that the level is open to play.
        .Flag("levelCompleted", l => ref l.levelUnlocked)
        .Flag("isRecentlyunlocked", l => ref l.isRecentlyunlocked)
        .Int("stars", l => ref l.stars)
        .Text("collectiblesCollected", l => ref l.collectiblesCollected)
        .Text("weaponsUnlocked", l => ref l.weaponsUnlocked)
        .Flag("badgesRewarded", l => ref l.badgesRewarded)
        .Flag("bluePrintsRewarded", l => ref l.bluePrintsRewarded)
        .Number("completedLevel", l => ref l.completedLevelType)
        .Float("checkPointPositionX", l => ref l.checkPointPositionX)
        .Float("checkPointPositionY", l => ref l.checkPointPositionY)
        .Int("levelStealthKillCount", l => ref l.levelStealthKillCount)
        .Int("levelCheckPointRetryCount", l => ref l.levelCheckPointRetryCount)
        .Text("levelRating", l => ref l.levelRating)
        .Long("easyScore", l => ref l.easyLBScore)
        .Long("hardScore", l => ref l.hardLBScore)
        .Text("hardLevelRating", l => ref l.hardLevelRating);

    public static implicit operator JsonRecord(LevelModel level) => Form.Write(level, GetBaseJson(level));

    public static explicit operator LevelModel(JsonRecord json)
    {
        LevelModel level = Form.Read(json, new LevelModel());
        GetBaseModel(json, level);
        return level;
    }
}
