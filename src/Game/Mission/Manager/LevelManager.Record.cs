/*
 * Books a won level into the player's session: its stars, its difficulty, the next level's
 * unlocking, quest counts and the highest level. ShowCompleteAlertOnDelay calls UpdateLevelRecord
 * for missions that are not raids, after the result screen has opened. EpisodeOf and LevelOf fetch
 * the entries to change and add those that are absent. The upload comes last, so that it includes
 * every change; only then does the caller delete the checkpoint file.
 */
namespace Velbrand;

// What a success leaves in the player's record.
public sealed partial class LevelManager
{
    private const string LastLevel = "L10";
    private const int HardLevels = 10;

    private void UpdateLevelRecord()
    {
        if (Player.gameSession is not { } session)
            return;
        GameManager manager = GameManager.Instance;
        List<LevelModel> levels = EpisodeOf(session).AllLevels;
        LevelModel record = LevelOf(levels, Player.currentLevel, out _);
        // Only the gain counts: 3 stars after an earlier 2 give 1, while 1 after 2 gives 0 and the
        // record stays at 2. The quest below gets the same gain.
        int newStars = Math.Max(0, objectiveController.levelStars - record.stars);
        record.stars += newStars;
        record.levelUnlocked = true;
        record.completedLevelType = Completed(record.completedLevelType, manager.hardLevelSelected);

        int number = Invariant.Int(Player.currentLevel.TrimStart('L'));
        (manager.recentCompletedLevel, manager.areStarsStamped) = (number, false);
        // After "L4" this unlocks "L5". The entry is new only on the first success, so a replay
        // does not request the animation again.
        LevelOf(levels, $"L{number + 1}", out bool isNew).levelUnlocked = true;
        if (isNew && Player.currentLevel != LastLevel)
            manager.showChapterUnlockAnimation = true;
        // The player came here by the map before he saw the lock fall.
        else if (manager.OpeningChapter == number)
            manager.showChapterUnlockAnimation = false;

        if (number == 1)
        {
            QuestManager.Count(QuesTypes.kCompletedFirstChapter);
            QuestManager.Count(QuesTypes.kCollectAllStarsInChapter1, newStars);
        }
        if (manager.hardLevelSelected)
            QuestManager.Count(QuesTypes.kComplteLevelInHardMode);

        // Chapter index 3 counts as 3 on easy and 13 on hard; a lower result never reduces the
        // stored value.
        session.highestLevel = Math.Max(session.highestLevel, manager.currentChapterIndex + (manager.hardLevelSelected ? HardLevels : 0));
        Player.SaveAndUploadSession(updateToServer: true);
    }

    /// <summary>A level completed on hard stays so; on easy it needs all stars once.</summary>
    private DifficultyType Completed(DifficultyType before, bool isHard) =>
        isHard || before == DifficultyType.Hard ? DifficultyType.Hard
        : objectiveController.levelStars == CampaignLevels.StarsOfLevel || before == DifficultyType.Easy ? DifficultyType.Easy
        : DifficultyType.None;

    private static EpisodeModel EpisodeOf(GameSession session)
    {
        if (CampaignLevels.Episode is { } known)
            return known;
        var episode = new EpisodeModel { objectCode = Player.currentEpisode };
        session.episodeData.Add(episode);
        return episode;
    }

    /// <summary>
    /// A created entry joins the given list at once, so the caller's changes to it reach the
    /// session.
    /// </summary>
    private static LevelModel LevelOf(List<LevelModel> levels, string code, out bool isNew)
    {
        isNew = false;
        if (levels.Find(level => level.objectCode == code) is { } known)
            return known;
        isNew = true;
        var level = new LevelModel { objectCode = code };
        levels.Add(level);
        return level;
    }
}
