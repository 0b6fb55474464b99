/*
 * Brings in other players' sessions, replays and pictures as archives, and sends the replay of a
 * battle. The starting methods launch a routine only while there is internet; without it they do
 * nothing and the callback is not called. A download waits for its request, lets Unpack store and
 * extract the bytes, and ends in Report. An upload packs the replay first and shares
 * currentBattleId and retryApiCount with its second attempt, so UploadReplay must set both before
 * the routine starts.
 */
namespace Velbrand;

// Archives besides the player's own session: sessions of others, replays, pictures.
public sealed partial class OWApiHandler
{
    /// <summary>
    /// The upload packs into this path and the download stores its bytes there, so neither may
    /// count on finding its own archive later.
    /// </summary>
    private const string ReplayArchive = "Zip/Replay.zip";

    public string currentBattleId = "";
    public int retryApiCount;

    /// <summary>Downloads another player's session, for his profile.</summary>
    public void CheckAndDownloadLeaderBoardSession(string playerId, Action<bool>? callback)
    {
        if (InternetValidator.Instance.IsInternetAvailable)
            StartRoutine(DownloadingLeaderBoardSession(playerId, callback));
    }

    public IEnumerator<Wait> DownloadingLeaderBoardSession(string playerId, Action<bool>? callback)
    {
        WebRequest request = Get("/users/get-static-session.json", ("username", playerId));
        yield return Wait.For(request);
        bool isThere = request.Error.Length == 0;
        if (isThere)
        {
            // Files of another player's session must not be mixed with the new ones.
            GameFiles.Persistent.DeleteFolder(SavedFiles.Visited);
            // The reply is the archive itself, so there is no status to read: one that cannot be
            // unpacked or lacks the session counts as a failure. By then the files of the player
            // visited before are already gone.
            isThere = Unpack(request.Bytes, SavedFiles.SessionArchive, SavedFiles.Visited, SavedFiles.Session, SavedFiles.WholeSession);
        }
        Report(isThere, callback, APIStatus.DOWNLOAD_LEADERBOARD_SESSION, APIStatus.DOWNLOAD_LEADERBOARD_SESSION_FAILED);
    }

    /// <summary>Sends the replay of a battle, and tries again once if that fails.</summary>
    public void UploadReplay(string battleId, Action<bool>? callback)
    {
        currentBattleId = battleId;
        retryApiCount = 0;
        if (InternetValidator.Instance.IsInternetAvailable)
            StartRoutine(UploadingReplayForBattleId(battleId, callback));
    }

    public IEnumerator<Wait> UploadingReplayForBattleId(string battleId, Action<bool>? callback)
    {
        if (!GameFiles.Persistent.Exists(SavedFiles.Replay))
        {
            // Without a stored replay a second attempt could not succeed either, so the routine
            // ends before the retry.
            callback?.Invoke(false);
            yield break;
        }
        Archive.Pack(GameFiles.Persistent, ReplayArchive, [$"{SavedFiles.ReplayFolder}/{SavedFiles.Base}", SavedFiles.Replay]);
        string address = WebRequest.Address(GameConstants.URL_PREFIX + "/battle/uploadReplayFile.json", ("username", Username), ("battleId", battleId));
        var request = WebRequest.PostFile(address, "replayFile", "Replay.zip", GameFiles.Persistent.ReadBytes(ReplayArchive))
            .GiveUpAfter(GameConstants.REQUEST_TIMEOUT);
        yield return Wait.For(request);
        bool isThere = request.Error.Length == 0 && IsSuccess(request.Text);
        // The callback hears only of the first attempt; the result of the second goes to
        // UploadReplayForBattleIdComplete, which does nothing with it.
        callback?.Invoke(isThere);
        if (!isThere)
            retryFailedRequestForVideoUpload();
    }

    public void retryFailedRequestForVideoUpload()
    {
        // The first failure raises the count from 0 to 1 and starts the second attempt; if that
        // fails too, the count becomes 2 and the chain ends.
        retryApiCount++;
        if (retryApiCount == 1 && currentBattleId.Length > 1 && InternetValidator.Instance.IsInternetAvailable)
            StartRoutine(UploadingReplayForBattleId(currentBattleId, UploadReplayForBattleIdComplete));
    }

    public void UploadReplayForBattleIdComplete(bool status)
    {
    }

    public void DownloadReplayFile(string battleId, Action<bool>? callback)
    {
        if (InternetValidator.Instance.IsInternetAvailable)
            StartRoutine(DownloadingReplayForBattleId(battleId, callback));
    }

    public IEnumerator<Wait> DownloadingReplayForBattleId(string battleId, Action<bool>? callback)
    {
        WebRequest request = Get("/battle/downloadReplayFile.json", ("username", Username), ("battleId", battleId));
        yield return Wait.For(request);
        bool isThere = request.Error.Length == 0 && Unpack(request.Bytes, ReplayArchive, SavedFiles.ReplayFolder, "ReplayFile.json", null);
        Report(isThere, callback, APIStatus.DOWNLOAD_REPLAY_SUCESS, APIStatus.DOWNLOAD_REPLAY_FAILED);
    }

    public IEnumerator<Wait> DownloadImageWithObjectCode(string objectCode)
    {
        WebRequest request = Get("/sprites/get.json", ("username", Username), ("code", objectCode), ("quality", "hd"));
        yield return Wait.For(request);
        bool isThere = request.Error.Length == 0 && Unpack(request.Bytes, "Zip/Images.zip", "OW_Images", null, null);
        Report(isThere, null, APIStatus.DOWNLOAD_GAME_ASSET_SUCCESS, APIStatus.DOWNLOAD_GAME_ASSET_FAILED);
    }

    /// <summary>
    /// Either the callback or the status handler hears of the result, never both: whoever passes a
    /// callback must deal with a failure himself.
    /// </summary>
    private void Report(bool isThere, Action<bool>? callback, APIStatus success, APIStatus failure)
    {
        if (callback is not null)
            callback(isThere);
        else
            OWStatusCallback(isThere ? success : failure);
    }
}
