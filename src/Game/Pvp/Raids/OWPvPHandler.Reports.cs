/*
 * Tells the server when a raid begins and how it ends, and fetches the logs of raids. Beginnings
 * run through Begin and TellBeginning, which repeat the request until it is answered, refused or
 * the raid is over; the end report and the logs go through Ask with a status for failure. The
 * reports share currentBattleId: the beginning sets it and the end report sends it, so a beginning
 * has to come first. They also share isUnderWay, by which UpdateBattleEndStatus stops the
 * repeating.
 */
namespace Velbrand;

// Reports battles to the server and fetches their logs.
public sealed partial class OWPvPHandler
{
    private const int ShortestWord = 2;
    private const float BreakBetweenTries = 3;

    /// <summary>Contents of the last report, for the second try.</summary>
    public string battleWinStatus = "", currentEnemyId = "";
    /// <summary>
    /// Tries counted since the last call of UpdateBattleEndStatus, which sets it back to 0.
    /// </summary>
    public int retryApiCount;

    /// <summary>The player is in an opponent's house.</summary>
    private bool isUnderWay;

    /// <summary>Tells the server so.</summary>
    private Routine? beginning;

    public void UpdateBattleStartStatus(string username, OnOwPvpOperationsCompletion? callback) =>
        Begin(UpdateBattleStartStatusWithOw(username, callback));

    /// <summary>
    /// Has no yield of its own, so the fields are set at the call and not when the routine first
    /// runs. The query is also built here once, and each repeat sends the same values.
    /// </summary>
    public IEnumerator<Wait> UpdateBattleStartStatusWithOw(string username, OnOwPvpOperationsCompletion? callback)
    {
        currentEnemyId = username;
        // The last raid's id must not go out with this one's result if the raid ends before the
        // server has named a new id.
        currentBattleId = "";
        return TellBeginning(callback, "/battle/startPvPBattle.json", ("username", Username), ("neighbour", username), ("isTournament", "0"),
            ("isBot", Raids is { IsBuiltInOpponent: true } ? "1" : "0"), ("push", "0"), ("message", "You are under attack !!"),
            ("appVersion", Game.currentGameVersion), ("duplicateCheck", "0"));
    }

    /// <param name="status">The result of the raid as a number.</param>
    /// <param name="callback">Called when the request is over, whether it failed or not.</param>
    public void UpdateBattleEndStatus(string status, OnOwPvpOperationsCompletion? callback)
    {
        battleWinStatus = status;
        retryApiCount = 0;
        // TellBeginning sees this when it next checks its loop, and sends no further request. One
        // that is already on its way may still bring the battle id.
        isUnderWay = false;
        const PVPAPIStatus failure = PVPAPIStatus.PVP_UPDATE_BATTLE_END_FAILED;
        Ask(UpdateBattleEndStatusWithOw(status, callback), failure, failure);
    }

    public IEnumerator<Wait> UpdateBattleEndStatusWithOw(string status, OnOwPvpOperationsCompletion? callback)
    {
        (GameSession? House, string? Opponent) raid = (Game.gameSessionHandler.pvpGameSession, Raids?.currentOpponentId);
        // Built when the routine runs, so a second try reads the battle id and the raid's figures
        // afresh. Without Raids the opponent is empty and the figures are 0.
        WebRequest request = OWApiHandler.Get("/battle/endPvPBattle.json", ("username", Username), ("status", status), ("push", "0"), ("message", "0"),
            ("battleId", currentBattleId), ("neighbour", Raids?.currentOpponentId ?? ""), ("intel", Invariant.Text(Raids?.pvpIntel ?? 0)),
            ("damageStatus", Invariant.Text(Raids?.pvpStars ?? 0)), ("honorPoints", Invariant.Text(Raids?.pvpHonorPoints ?? 0)));
        yield return Wait.For(request);
        // House and opponent were noted before the wait. If the raid was on A and the player is at
        // B when the answer comes, neither the callback nor the second try below may run, as they
        // would act on B's raid.
        if (raid != (Game.gameSessionHandler.pvpGameSession, Raids?.currentOpponentId))
        {
            // The player is in the next house already, or looks for it. It has nothing to do with this result.
            TellResults();
            yield break;
        }
        // Runs before the answer is looked at, so the game goes on even when the report has
        // failed.
        callback?.Invoke();
        // The second try gets OnUpdateBattleResultComplete in place of the caller's callback,
        // which therefore runs once at most in this routine.
        if (Tree(request) is null && IsWorthAnotherTry(battleWinStatus))
            StartRoutine(UpdateBattleEndStatusWithOw(battleWinStatus, OnUpdateBattleResultComplete));
    }

    public void UpdateRevengeStatus(string username, string battleId, OnOwPvpOperationsCompletion? callback) =>
        Begin(UpdateRevengeStatusWithOW(username, battleId, callback));

    public IEnumerator<Wait> UpdateRevengeStatusWithOW(string username, string battleId, OnOwPvpOperationsCompletion? callback)
    {
        // A revenge names its battle beforehand, so the id is kept from the start and stays unless
        // the answer brings another.
        currentBattleId = battleId;
        return TellBeginning(callback, "/battle/revenge.json", ("username", username), ("battleId", battleId));
    }

    public void CheckOnlineStatusForUser(string username, OnOwPvpOperationsCompletion? callback) =>
        Ask(CheckOnlineStatusForUserWithOw(username, callback), PVPAPIStatus.PVP_CHECK_ONLINE_STATUS_FAILED, PVPAPIStatus.PVP_CHECK_ONLINE_STATUS_FAILED);

    public IEnumerator<Wait> CheckOnlineStatusForUserWithOw(string username, OnOwPvpOperationsCompletion? callback)
    {
        yield return Wait.For(OWApiHandler.Get("/battle/checkOnline.json", ("username", username), ("battleId", "")));
        callback?.Invoke();
    }

    /// <summary>Requests the log of raids on the player.</summary>
    public void GetBattleLogs(OnOwPvpOperationsCompletion? callback) =>
        Ask(GetBattleLogsForUserWithOw(callback), PVPAPIStatus.PVP_GET_BATTLE_LOGS_FAILED, PVPAPIStatus.PVP_GET_BATTLE_LOGS_FAILED);

    /// <summary>
    /// The two logs differ only in page and in the field of Raids that receives the answer;
    /// FetchLog does the rest.
    /// </summary>
    public IEnumerator<Wait> GetBattleLogsForUserWithOw(OnOwPvpOperationsCompletion? callback) =>
        FetchLog("/battle/battle-info.json", static (raids, log) => raids.offlineBattleLogs = log, callback);

    /// <summary>Requests the log of the player's own raids.</summary>
    public void GetBattleAttackLogs(OnOwPvpOperationsCompletion? callback) =>
        Ask(GetBattleAttackLogsForUserWithOw(callback), PVPAPIStatus.PVP_GET_BATTLE_ATTACK_LOGS_FAILED, PVPAPIStatus.PVP_GET_BATTLE_ATTACK_LOGS_FAILED);

    public IEnumerator<Wait> GetBattleAttackLogsForUserWithOw(OnOwPvpOperationsCompletion? callback) =>
        FetchLog("/battle/attackedList.json", static (raids, log) => raids.attackedUsers = log, callback);

    public void OnUpdateStartbattleStatusComplete() => Raids?.OnUpdateStartbattleStatusComplete();

    public void OnUpdateBattleResultComplete() => Raids?.OnUpdateBattleResultComplete();

    private void Begin(IEnumerator<Wait> report)
    {
        // Two loops would share isUnderWay: a new raid sets it to true and would keep the old
        // report repeating, whose answer could then overwrite currentBattleId.
        beginning?.Stop();
        beginning = StartRoutine(report);
    }

    /// <summary>Reports that a raid begins, until it is over or the server has heard it: the server takes no result of a raid that it does not know.</summary>
    private IEnumerator<Wait> TellBeginning(OnOwPvpOperationsCompletion? callback, string page, params (string Key, string Value)[] query)
    {
        isUnderWay = true;
        while (isUnderWay)
        {
            WebRequest request = OWApiHandler.Get(page, query);
            yield return Wait.For(request);
            Dictionary<string, object?>? reply = Tree(request);
            // Only a success may change the id. If the answer holds no text for it, the present
            // one stays: empty for a new raid, the given one for a revenge.
            if (reply is not null && TextOf(reply, "status") == "success")
                currentBattleId = TextOf(reply, "battleId") ?? currentBattleId;
            // A readable answer ends the loop whatever its status, and so does a refusal. Only a
            // request that brought neither is repeated: two such failures and then an answer make
            // three requests with two breaks.
            if (reply is not null || request.IsRefused)
                break;
            yield return BreakBetweenTries;
        }
        // Reached after an answer, a refusal or the end of the raid alike, so it does not mean
        // that the server knows the raid.
        callback?.Invoke();
    }

    /// <summary>
    /// The count rises at each call, whatever the other conditions say: the first call makes it 1
    /// and may allow a try, the second makes it 2 and refuses, so a report cannot repeat for ever.
    /// </summary>
    private bool IsWorthAnotherTry(string word) =>
        ++retryApiCount <= 1 && word.Length >= ShortestWord && InternetValidator.Instance.IsInternetAvailable;

    private IEnumerator<Wait> FetchLog(string path, Action<PVPController, Dictionary<string, object?>> keep, OnOwPvpOperationsCompletion? callback)
    {
        // Noted before the wait, because Username may name another player once the answer is here.
        string player = Username;
        WebRequest request = OWApiHandler.Get(path, ("username", player), ("limit", "10"), ("fromTS", "0"));
        yield return Wait.For(request);
        // Somebody else may play here by now.
        if (player == Username && Tree(request) is { } log && Raids is { } raids)
            keep(raids, log);
        // Runs even if no log was kept. The field in Raids then still holds what it held before.
        callback?.Invoke();
    }
}
