/*
 * Posts the raided opponent's session to the server. uploadPvpSession goes ahead only when
 * KeepResult has stored a result for the current opponent; it packs the session files and starts
 * uploadToServer. That routine shares the field telling with TellResults, so the two do not send
 * at the same time. An accepted upload leads, through the status callback, to the replay.
 */
namespace Velbrand;

// Sends the opponent's session back as the raid left it.
public sealed partial class OWPvPHandler
{
    private const string PackedSession = "Zip/PVPSession.zip";

    private static string UploadPage => GameConstants.URL_PREFIX + "/users/add-static-session.json";

    public void uploadPvpSession()
    {
        // A second copy could arrive when the player is in the same house again, and would end that raid.
        if (telling is { IsDone: false } || !Unheard.Has(Raids?.currentOpponentId ?? ""))
            return;
        // SavePvpSessionAndUploadSession has just saved the session again, so the archive from
        // KeepResult is replaced.
        ZipTheSessionFiles();
        telling = StartRoutine(uploadToServer());
    }

    public void ZipTheSessionFiles() => Archive.Pack(GameFiles.Persistent, PackedSession,
        SavedFiles.WholeSession.Select(static name => $"{SavedFiles.Visited}/{name}"));

    public IEnumerator<Wait> uploadToServer()
    {
        // Read before the wait: a new search changes currentOpponentId, and ForgetIfHeard would
        // then drop the wrong entry.
        string opponent = Raids?.currentOpponentId ?? "";
        WebRequest request = Send(GetURLStringForSessionUpload(), GameFiles.Persistent.ReadBytes(PackedSession));
        yield return Wait.For(request);
        // Acceptance or refusal removes the stored entry; without an answer it stays for
        // TellResults. After a refusal no success is reported, so no replay follows from here.
        ForgetIfHeard(opponent, request);
        if (Tree(request) is not null)
            OWStatusCallback(PVPAPIStatus.PVP_UPLOAD_SESSION_SUCCESS);
    }

    /// <summary>The address for the upload. All its values are the opponent's.</summary>
    public string GetURLStringForSessionUpload()
    {
        GameSession house = Game.gameSessionHandler.pvpGameSession ?? new();
        string opponent = Raids?.currentOpponentId ?? "";
        // xp goes out as both score and points. TellingResults sends the username alone, since the
        // waiting file holds just ids and archives.
        return WebRequest.Address(UploadPage,
            ("username", opponent),
            ("name", Raids?.oppName ?? ""),
            ("score", Invariant.Text(house.xp)),
            ("level", Invariant.Text(house.level)),
            ("points", Invariant.Text(house.xp)),
            ("badges", Invariant.Text(house.badges)),
            ("intel", Invariant.Text(house.intel)),
            ("shieldEndTime", Invariant.Text(house.shieldEndTime)),
            ("honorPoints", Invariant.Text(house.honorPoints)),
            ("appVersion", Game.currentGameVersion),
            ("deviceName", Raids?.oppDeviceName ?? ""),
            ("fbname", ""),
            ("facebookId", ""),
            ("facebooknm", ""),
            ("activeBase", "1"),
            ("manuallyModified", "1"),
            ("profileName", house.GuestProfileName ?? ""),
            ("udid", opponent),
            ("weeklyHonorPoints", Invariant.Text(house.weeklyHonorPoints)));
    }

    private static WebRequest Send(string address, byte[] session) =>
        WebRequest.PostFile(address, "staticFile", SavedFiles.Session.Replace(".json", ".zip"), session).GiveUpAfter(GameConstants.REQUEST_TIMEOUT);
}
