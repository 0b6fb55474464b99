using System.Text;

namespace Velbrand;

/// <summary>
/// Sends events to the makers of the game, if the player has agreed: ten at a time, to the game's own server, without the id that opens his
/// account. Events that have not arrived yet wait in a file.
/// </summary>
public sealed class OWAnalytics
{
    public const int maxSavedEventsList = 10;

    /// <summary>Each player has his own: nothing about him is sent before he has agreed himself.</summary>
    internal const string ConsentKey = "UsageDataAllowed";

    private const string Mark = "<url>";
    private const string PendingFile = "AnalyticsData/data.xml", SessionFile = "AnalyticsData/sessionDetails.plist";

    /// <summary>When the server cannot be reached for weeks, only the oldest events are kept.</summary>
    private const int MostEvents = 1000;

    [ThreadStatic] private static OWAnalytics? _instance;

    private readonly World world = World.Current;
    private string totalEventsData = "";
    private string tempEventsData = "";

    /// <summary>The file tells of this run, and not of the one before. The game may start again in the same program.</summary>
    private bool isBegun;

    private OWAnalytics() => GetPendingEventDataFromFile();

    public static OWAnalytics Instance
    {
        get
        {
            if (!ReferenceEquals(_instance?.world, World.Current))
                _instance = new OWAnalytics();
            return _instance!;
        }
    }

    /// <summary>Whether the player has agreed. Withdrawing deletes the events that were not sent yet.</summary>
    public static bool IsAllowed
    {
        get => OWApiHandler.HasServer && Preferences.Player.Int(ConsentKey) == 1;
        set
        {
            Preferences.Player.Set(ConsentKey, value ? 1 : 0);
            if (value)
                return;
            Instance.totalEventsData = Instance.tempEventsData = "";
            GameFiles.Persistent.Delete(PendingFile);
            GameFiles.Persistent.Delete(SessionFile);
        }
    }

    /// <summary>With it the server can delete the player's events on request.</summary>
    private static string User => GameManager.Instance.gameSessionHandler?.userInfo?.PublicId ?? "";

    private static string Now => Invariant.Text(ServerTimer.Instance.TimeStamp);

    /// <summary>Reports the start of the program. Unknown values of the player stay empty.</summary>
    public void onSessionStart(int gameLevel)
    {
        onSessionEnd();
        string now = Now;
        GameFiles.Persistent.WriteText(SessionFile, $"{now} {now}");
        isBegun = true;
        Add("sessions/start", [("deviceOs", Device.SystemDescription), ("appVersion", GameManager.Instance.currentGameVersion),
            ("deviceType", Device.Kind), ("udid", User), ("ts", now), ("lat", ""), ("idfa", ""), ("longi", ""), ("countryName", ""),
            ("segment", GameConstants.DEVELOPEMENT ? "development" : ""), ("level", Invariant.Text(gameLevel)), ("jailBroken", "0"), ("deviceToken", "")]);
    }

    /// <summary>Reports the end of the last run, at the next start: a program that ends has no time left for it.</summary>
    /// <returns>Whether there was an end that had not been reported yet.</returns>
    public bool onSessionEnd()
    {
        if (!GameFiles.Persistent.Exists(SessionFile) || GameFiles.Persistent.ReadText(SessionFile).Split(' ') is not [var start, var end])
            return false;
        GameFiles.Persistent.Delete(SessionFile);
        Add("sessions/end", [("deviceOs", Device.SystemDescription), ("deviceType", Device.Kind), ("udid", User), ("ts", isBegun ? Now : end),
            ("sessionStartTs", start), ("lat", ""), ("longi", ""), ("countryName", "")]);
        sendEventDetailsToServer();
        return true;
    }

    public void onLogEvent(string eventName, IReadOnlyDictionary<string, string>? eventInfo)
    {
        if (getNumberOfEntriesAvailableInFile() >= MostEvents)
            return;
        List<(string, string)> values =
        [
            ("name", eventName), ("deviceOs", Device.SystemDescription), ("appVersion", GameManager.Instance.currentGameVersion),
            ("deviceType", Device.Kind), ("udid", User), ("userName", User), ("ts", Now),
            ("sessionStartTs", ""), ("lat", ""), ("longi", ""), ("countryName", ""),
        ];
        foreach ((string key, string value) in eventInfo ?? new Dictionary<string, string>())
            values.Add((key, value));
        Add("events/add", [.. values]);
        if (getNumberOfEntriesAvailableInFile() >= maxSavedEventsList)
            sendEventDetailsToServer();
    }

    public int getNumberOfEntriesAvailableInFile() => totalEventsData.AsSpan().Count(Mark);

    /// <summary>Sends one batch at a time. Events that are reported meanwhile go with the next one.</summary>
    public void sendEventDetailsToServer()
    {
        if (totalEventsData.Length == 0 || tempEventsData.Length > 0 || !IsAllowed)
            return;
        (tempEventsData, totalEventsData) = (totalEventsData, "");
        GameManager.Instance.StartRoutine(uploadAnalyticsData(GameConstants.URL_PREFIX + "/analytics.json",
            Encoding.UTF8.GetBytes($"<root>{tempEventsData}</root>")));
    }

    public IEnumerator<Wait> uploadAnalyticsData(string url, byte[] data)
    {
        WebRequest request = WebRequest.Post(url, data).GiveUpAfter(GameConstants.REQUEST_TIMEOUT);
        yield return Wait.For(request);
        if (request.Error.Length > 0 || GameManager.Instance.owApiHandler?.IsSuccess(request.Text) != true)
            totalEventsData = tempEventsData + totalEventsData;
        tempEventsData = "";
        if (GameFiles.Persistent.Exists(PendingFile))
            SavePending();
    }

    /// <summary>Saves the waiting events when the program goes to the background or ends.</summary>
    public void movePendingDataToMainFile()
    {
        if (GameFiles.Persistent.Exists(SessionFile) && GameFiles.Persistent.ReadText(SessionFile).Split(' ') is [var start, _])
            GameFiles.Persistent.WriteText(SessionFile, $"{start} {Now}");
        SavePending();
    }

    public void GetPendingEventDataFromFile()
    {
        if (!GameFiles.Persistent.Exists(PendingFile))
            return;
        totalEventsData = GameFiles.Persistent.ReadText(PendingFile);
        GameFiles.Persistent.Delete(PendingFile);
    }

    /// <summary>What has arrived meanwhile must not stay in the file: the next start would send it again.</summary>
    private void SavePending()
    {
        if (tempEventsData.Length + totalEventsData.Length > 0)
            GameFiles.Persistent.WriteText(PendingFile, tempEventsData + totalEventsData);
        else
            GameFiles.Persistent.Delete(PendingFile);
    }

    /// <summary>Adds an event. Every value is encoded, so that none can end its element.</summary>
    private void Add(string page, (string, string)[] values) =>
        totalEventsData += $"{Mark}<![CDATA[{WebRequest.Address(page, values)}]]></url>";
}
