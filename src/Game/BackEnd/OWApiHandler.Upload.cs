/*
 * Packs the session files, posts them with the scores in the query, and judges the reply. Both
 * ways of uploading begin in StartUpload and end in ReportUpload. They share two fields: the
 * latest request, and the session state noted when it began. A reply confirms that state only if
 * it belongs to the latest request. After a failure SendAgainLater clears the state and sets a new
 * time, so that the lookout in the menu uploads again.
 */
using System.Text;

namespace Velbrand;

// Uploads the player's session: three files in an archive, and his scores in the address.
public sealed partial class OWApiHandler
{
    private static readonly TimeSpan LastUploadTime = TimeSpan.FromSeconds(3);

    /// <summary>
    /// Compared character by character: a space after the colon in the reply would already prevent
    /// a match.
    /// </summary>
    private const string OvertakenMark = "\"status\":\"overtaken\"";

    /// <summary>
    /// The latest upload begun. A newer one takes its place here without stopping it, so two may be
    /// under way. The lookout asks the server nothing until this one is done.
    /// </summary>
    private WebRequest? upload;

    /// <summary>The state of the session in the last upload.</summary>
    private string sent = "";

    /// <summary>The server has the session that was sent last.</summary>
    internal bool IsUploaded => upload is { IsDone: true } && IsStored(upload);

    /// <summary>Quitting waits for the last upload. A player who comes back may have played on another computer.</summary>
    public override void Noticed(Notice notice)
    {
        if (notice is Notice.CameBack or Notice.GotFocus)
        {
            nextLook = 0;
            pauseToLook.Reset();
        }
        // The lookout runs only with a server and not in offline mode, so nothing is sent before
        // it has started.
        if (notice == Notice.LostFocus && lookout is { IsDone: false })
            SendNewsAtOnce();
        // Blocks this thread, for three seconds at most; without an upload it goes on at once.
        // IsDone must therefore turn true without this thread's help.
        if (notice == Notice.Quitting)
            SpinWait.SpinUntil(() => upload is null or { IsDone: true }, LastUploadTime);
    }

    /// <summary>Sends the session as it is on the disk now. A failure is not reported: it is sent again later.</summary>
    public void UploadUserSession(bool useCoroutine)
    {
        if (!HasServer)
            return;
        if (useCoroutine)
            StartRoutine(UploadUserSessionWithCoroutine());
        else
            UploadingSessionWithoutCoroutine();
    }

    public IEnumerator<Wait> UploadUserSessionWithCoroutine()
    {
        WebRequest request = StartUpload();
        yield return Wait.For(request);
        ReportUpload(request);
    }

    /// <summary>
    /// StartUpload runs here as an argument, so the files are packed before this returns. In the
    /// other way it is inside the iterator, and runs only when the routine takes its first step.
    /// </summary>
    public void UploadingSessionWithoutCoroutine() => StartRoutine(WaitForRequest(StartUpload()));

    public IEnumerator<Wait> WaitForRequest(WebRequest request)
    {
        yield return Wait.For(request);
        ReportUpload(request);
    }

    /// <summary>The archive always holds plain JSON, however the files are stored.</summary>
    public void ZipTheSessionFiles()
    {
        Archive.Pack(GameFiles.Persistent, SavedFiles.SessionArchive, SavedFiles.WholeSession.Select(name => $"{SavedFiles.Own}/{name}"), Plain);

        static byte[] Plain(byte[] stored) => GameConstants.FILE_ENCRYPTION_ENABLED
            ? Encoding.UTF8.GetBytes(AESCryptography.Decrypt(Encoding.UTF8.GetString(stored)))
            : stored;
    }

    public string GetURLStringForSessionUpload()
    {
        GameManager manager = GameManager.Instance;
        GameSessionHandler handler = manager.gameSessionHandler;
        UserInfo? user = handler?.userInfo;
        GameSession? session = handler?.gameSession;
        // At the first launch the three leaderboard values go out as 0, while shield and states
        // still come from the session.
        GameSession? board = user is { firstLaunch: true } ? null : session;
        string profile = handler?.ProfileName ?? "";
        string device = Device.Name is "" or "<unknown>" ? Device.Model : Device.Name;
        return WebRequest.Address(GameConstants.URL_PREFIX + "/users/add-static-session.json",
            ("username", Username),
            ("name", profile),
            ("score", Invariant.Text(handler?.xp ?? 0)),
            ("level", Invariant.Text(handler?.level ?? 0)),
            ("points", Invariant.Text(handler?.xp ?? 0)),
            ("badges", Invariant.Text(handler?.badges ?? 0)),
            ("intel", Invariant.Text(handler?.intel ?? 0)),
            ("honorPoints", Invariant.Text(handler?.honorPoints ?? 0)),
            ("appVersion", manager.currentGameVersion),
            ("deviceName", device),
            ("fbname", ""),
            ("facebookId", ""),
            ("facebooknm", ""),
            ("sessionCount", Invariant.Text(user?.sessionNumber ?? 0)),
            ("activeBase", "0"),
            ("sessionSaveCount", Invariant.Text(user?.sessionSaveNumber ?? 0)),
            ("udid", Device.Identifier),
            ("idfa", user?.idfa ?? ""),
            ("deviceType", Device.Model),
            ("shieldEndTime", session is null ? "" : Invariant.Text(session.shieldEndTime)),
            ("underAttack", Invariant.Text(isUnderAttack)),
            ("profileName", profile),
            ("weeklyHonorPoints", Invariant.Text(handler?.weeklyHonorPoints ?? 0)),
            ("country", manager.countryCode),
            ("oldLbValue", Invariant.Text(board?.oldLeaderBoardScore ?? 0)),
            ("lbValue", Invariant.Text(board?.leaderBoardScore ?? 0)),
            ("highestLevel", Invariant.Text(board?.highestLevel ?? 0)),
            ("states", string.Join(',', session?.States ?? [])));
    }

    private WebRequest StartUpload()
    {
        ForgetLastWeek();
        ZipTheSessionFiles();
        // Must precede the address, which lists the session's states, this one included. HasNews
        // also compares with it, to avoid sending the same state twice.
        if (GameManager.Instance.gameSessionHandler?.gameSession is { } session)
            session.NoteState(sent = session.State);
        return upload = WebRequest.PostFile(GetURLStringForSessionUpload(), "staticFile", "GameSession.zip",
            GameFiles.Persistent.ReadBytes(SavedFiles.SessionArchive)).GiveUpAfter(GameConstants.REQUEST_TIMEOUT);
    }

    private void ReportUpload(WebRequest request)
    {
        bool isStored = IsStored(request);
        // If A is confirmed after B was sent, "sent" is already B: forgetting the states before B
        // would rely on an upload not yet confirmed. A late failure of A is ignored too, as B is
        // on its way.
        if (isStored && request == upload)
            GameManager.Instance.gameSessionHandler?.gameSession?.ForgetStatesBefore(sent);
        else if (request.Error.Length == 0 && request.Text.Contains(OvertakenMark, StringComparison.Ordinal))
            // Another computer has uploaded first: the player is asked in the menu.
            nextLook = 0;
        else if (!isStored && request == upload)
            SendAgainLater();
        OWStatusCallback(isStored ? APIStatus.UPLOAD_SESSION_SUCCESS : APIStatus.UPLOAD_SESSION_FAILED);
    }

    /// <summary>
    /// A request can arrive without error and still be refused, so the text has to report success
    /// as well.
    /// </summary>
    private bool IsStored(WebRequest request) => request.Error.Length == 0 && IsSuccess(request.Text);
}
