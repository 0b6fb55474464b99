namespace Velbrand;

// Reports the beginning and the end of a raid to the server, the opponent and the awards.
public sealed partial class PVPController
{
    private const float RankingDelay = 0.6f;

    public int pvpResult, pvpStars, pvpHonorPoints, pvpMissionRetryCount;
    public long pvpIntel;

    /// <summary>Raids on the player and his own raids, from the server's last answer.</summary>
    public Dictionary<string, object?> offlineBattleLogs = [], attackedUsers = [];

    public void UpdateStartbattleStatus()
    {
        currentGuestTotalIntel = Player.pvpGameSession?.intel ?? 0;
        if (!isRevengeBattle)
            owPvPHandler?.UpdateBattleStartStatus(currentOpponentId, OnUpdateStartbattleStatusComplete);
    }

    public void OnUpdateStartbattleStatusComplete() => Report("PvP_Battle_Start", ("intelCount", Invariant.Text(Player.intel)));

    /// <param name="status">The result as a number.</param>
    public void UpdateBattleResult(string status)
    {
        pvpResult = Invariant.Int(status);
        owPvPHandler?.UpdateBattleEndStatus(status, OnUpdateBattleResultComplete);
        isRevengeBattle = false;
    }

    /// <summary>The opponent's session, from which the server reads the result, follows the report; the replay comes last.</summary>
    public void OnUpdateBattleResultComplete()
    {
        if (IsBuiltInOpponent)
            UploadReplayForBattleId(owPvPHandler?.currentBattleId ?? "");
        else
            UpdatePvpOpponentSession();
    }

    /// <summary>Sends all reports about a raid that is over.</summary>
    internal void EndRaid(string status)
    {
        if (OWApiHandler.HasServer && !IsBuiltInOpponent && Player.pvpGameSession is { } house)
            owPvPHandler?.KeepResult(house);
        if (OWApiHandler.HasServer)
            UpdateBattleResult(status);
        if (IsBuiltInOpponent)
            UpdatePvpOpponentSession();
        // The opponents of the first raids were counted when they were found.
        if (isBotGameplay && pvpBotIndex > LastFirstBot)
            pvpBotIndex++;
    }

    internal void ReportRetry(int badges) => Report("pvp_Battle_Retry", ("BadgeSpent", Invariant.Text(badges)), ("energyUsed", Invariant.Text(EnergyUsed)));

    public void updateIntel(long intel)
    {
        if (Manager.levelStates.LevelType != LOADED_LEVEL_TYPE.LEVEL_REPLAY && Player.pvpGameSession is { } house)
            house.intel = Math.Max(0, house.intel + intel);
    }

    public void updateHonorPoints(int points)
    {
        if (Player.pvpGameSession is { } house)
            house.honorPoints = Math.Max(0, house.honorPoints + points);
    }

    public void updateShieldTime(long time) => Player.pvpGameSession?.shieldEndTime = time;

    /// <summary>Updates the opponent's session with the result of the raid.</summary>
    public void UpdatePvpOpponentSession()
    {
        if (isPvpBotGamePlay)
        {
            if (Player.pvpGameSession is { } house)
                GameSession.SavePvpSessionToFile(house);
            return;
        }
        PopUserFromList();
        SavePvpSessionAndUploadSession();
    }

    public void SavePvpSessionAndUploadSession()
    {
        if (isPvpBotGamePlay || Player.pvpGameSession is not { } house)
            return;
        GameSession.SavePvpSessionToFile(house);
        if (OWApiHandler.HasServer && !isBotGameplay)
            owPvPHandler?.uploadPvpSession();
    }

    public void UploadReplayForBattleId(string battleId) => Manager.owApiHandler?.UploadReplay(battleId, UploadReplayForBattleIdComplete);

    public void UploadReplayForBattleIdComplete(bool status) => GetBattlesAttackedLogsForPlayer();

    public void GetBattleLogsForPlayer()
    {
        // Somebody else may play here now. If his log did not arrive, he would pay for the raids on the player before him.
        offlineBattleLogs = [];
        owPvPHandler?.GetBattleLogs(OnGetBattleLogsForPlayerComplete);
    }

    public void OnGetBattleLogsForPlayerComplete()
    {
        if (offlineBattleLogs.GetValueOrDefault("raids") is Dictionary<string, object?> sums)
            Player.SettleRaids(new(sums));
        if (offlineBattleLogs.GetValueOrDefault("list") is List<object?> raids)
            RaidVisitor.Tell([.. raids.OfType<Dictionary<string, object?>>().Where(static raid => StatusOf(raid) == RaidMission.Won)]);
        GetBattlesAttackedLogsForPlayer();
    }

    public void GetBattlesAttackedLogsForPlayer() => owPvPHandler?.GetBattleAttackLogs(OnGetBattlesAttackedLogsForPlayerComplete);

    public void OnGetBattlesAttackedLogsForPlayerComplete()
    {
        refreshAttackLogBadges();
        Later(RankingDelay, RefreshLeaderBoard);
    }

    /// <summary>Counts the raiders who were beaten since the last check.</summary>
    public void refreshAttackLogBadges()
    {
        if (Player.gameSession is not { } session || offlineBattleLogs.GetValueOrDefault("list") is not List<object?> { Count: > 0 } list)
            return;
        if (session.recentBattleDefenceId is { Length: > 0 } known)
        {
            int last = list.FindIndex(battle => IdOf(battle) == known);
            for (int i = 0; i <= last; i++)
                CreditDefence(list[i]);
            return;
        }
        session.recentBattleAttackId = IdOf(list[^1]);
        CreditDefence(list[^1]);
        if (Manager.isOfflineSessionSync)
            session.recentBattleDefenceId = IdOf(list[^1]);
    }

    public void RefreshLeaderBoard() => Manager.refreshLeagueLeaderBoards();

    public void CheckOnlineStatusForUser(string user) => owPvPHandler?.CheckOnlineStatusForUser(user, OnCheckOnlineStatusForUserComplete);

    public void OnCheckOnlineStatusForUserComplete()
    {
    }

    private static string IdOf(object? battle) => battle is Dictionary<string, object?> values ? JsonTree.Text(values.GetValueOrDefault("challengeId")) : "";

    private static int StatusOf(object? battle) =>
        battle is Dictionary<string, object?> values ? Invariant.Int(JsonTree.Text(values.GetValueOrDefault("status"))) : 0;

    private static void CreditDefence(object? battle)
    {
        if (StatusOf(battle) == RaidMission.Lost)
            Manager.questManager?.UpdateInGameQuest(GenericQuestType.DefendSuccessInPvp, 1, WeaponType.None, BluePrintModel.BluePrintType.None, "");
    }

    /// <summary>The energy for the weapons that the player takes along.</summary>
    private static int EnergyUsed =>
        Player.selectedArmories.Sum(static weapon => Manager.owDataHolder.GetArmoryLevelData(weapon.objectCode)?.energy ?? 0);

    private void Report(string what, params ReadOnlySpan<(string Key, string Value)> more)
    {
        Dictionary<string, object?> facts = new(PlayerDetails.Collect())
        {
            ["opponentId"] = currentOpponentId,
            ["opponentName"] = currentGuestName,
        };
        foreach ((string key, string value) in more)
            facts[key] = value;
        AnalyticsManager.FireAnalyticsEvent(what, facts);
    }
}
