namespace Velbrand;

// Each mission counts in the ranking with the player's best result.
public sealed partial class MissionCompleteScene
{
    public ScoreReport scoreReport = null!;

    /// <summary>The mission is won: its score for the ranking is shown below the grades.</summary>
    public void UpdateScreenForSuccessAndCalculateLeaderBoardScore()
    {
        if (LevelManager.Instance is { raid: null } mission && Player.gameSession is { } session)
        {
            RankingScore score = ScoreOf(mission);
            scoreReport.Show(score);
            KeepScore(session, score.Final);
        }
        UpdateScreenForSuccess();
    }

    private static RankingScore ScoreOf(LevelManager mission)
    {
        mission.CountTime();
        LevelModel? level = Manager.owDataHolder.GetLevel(Player.currentLevel);
        OWMasterValues? values = Manager.owDataHolder.masterValues;
        return new(mission.levelCompletionTime, (Manager.hardLevelSelected ? level?.hardOptimalTime : level?.easyOptimalTime) ?? 0,
            mission.enemiesKilled, values?.enemyKillPoints ?? 0, mission.playerDeathCount, mission.numOfCCTVDetects,
            mission.playerController?.lifes == values?.playerHealth);
    }

    private static void KeepScore(GameSession session, long score)
    {
        // What he has not looked at yet is no news any more: the next list tells what this mission has changed.
        (session.oldLeaderBoardScore, session.oldUserRank, session.lbResponseRecieved) = (session.leaderBoardScore, session.userRank, false);
        Manager.lbScoreChanged = true;
        if (CampaignLevels.Current is not { } level)
            return;
        ref long best = ref Manager.hardLevelSelected ? ref level.hardLBScore : ref level.easyLBScore;
        if (score <= best)
            return;
        session.leaderBoardScore += score - best;
        best = score;
    }
}
