namespace Velbrand;

/// <summary>
/// The client of the game's server. At the launch it loads the player, the master data and the session, step by step; later it sends
/// single requests. Each step reports its end to <see cref="OWStatusCallback"/>, which starts the next.
/// </summary>
public sealed partial class OWApiHandler : Component
{
    // What every answer to a request that worked contains.
    private const string s_RequestSuccessString = "\"status\":\"success\"";
    // What an answer that is an archive contains.
    private const string ArchiveMark = "PK";

    // What the server knows of the player
    public bool isUserExists;
    public bool isSessionExists;
    public int serverLevel;
    public int serverSessionCount;
    public int sessionSaveCountFromServer;
    /// <summary>Not 0 when the server's session was changed by hand.</summary>
    public int manuallyModified;
    public int serverHonorPoints;
    public int serverWHP;
    public int isUnderAttack;
    public long leagueEndTime;
    public string leagueCode = "";
    public int leagueRank;
    /// <summary>Version of the game-info document on the server.</summary>
    public string serverGameInfoVersion = "0";

    public string Username => GameManager.Instance.Username;

    internal static bool HasServer => GameConstants.ORRINWELL_URL.Length > 0;

    private static UserInfo User => GameManager.Instance.gameSessionHandler.userInfo!;

    public bool IsSuccess(string reply) => reply.Contains(s_RequestSuccessString, StringComparison.Ordinal);

    public static bool IsAPISuccess(string reply) =>
        reply.Contains(s_RequestSuccessString, StringComparison.Ordinal) || reply.Contains(ArchiveMark, StringComparison.Ordinal);

    public bool IsValidSession() => isUserExists && isSessionExists && serverLevel > 1;

    internal static WebRequest Get(string path, params ReadOnlySpan<(string Key, string Value)> query) =>
        WebRequest.Get(WebRequest.Address(GameConstants.URL_PREFIX + path, query)).GiveUpAfter(GameConstants.REQUEST_TIMEOUT);
}
