namespace Velbrand;

// Sends the opponent's session back as the raid left it.
public sealed partial class OWPvPHandler
{
    private const string PackedSession = "Zip/PVPSession.zip";

    public void uploadPvpSession()
    {
        ZipTheSessionFiles();
        callBack = null;
        StartRoutine(uploadToServer());
    }

    public void ZipTheSessionFiles() => Archive.Pack(GameFiles.Persistent, PackedSession,
        SavedFiles.WholeSession.Select(static name => $"{SavedFiles.Visited}/{name}"));

    public IEnumerator<Wait> uploadToServer()
    {
        WebRequest request = WebRequest.PostFile(GetURLStringForSessionUpload(), "staticFile", SavedFiles.Session.Replace(".json", ".zip"),
            GameFiles.Persistent.ReadBytes(PackedSession)).GiveUpAfter(GameConstants.REQUEST_TIMEOUT);
        yield return Wait.For(request);
        if (Tree(request) is not null)
            OWStatusCallback(PVPAPIStatus.PVP_UPLOAD_SESSION_SUCCESS);
        callBack?.Invoke();
    }

    /// <summary>The address for the upload. All its values are the opponent's.</summary>
    public string GetURLStringForSessionUpload()
    {
        GameSession house = Game.gameSessionHandler.pvpGameSession ?? new();
        string opponent = Raids?.currentOpponentId ?? "";
        return WebRequest.Address(GameConstants.URL_PREFIX + "/users/add-static-session.json",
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
}
