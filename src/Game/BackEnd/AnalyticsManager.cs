namespace Velbrand;

/// <summary>
/// Receives all events that the game reports. They are written to a file for developers, and sent to the makers if the player has
/// agreed.
/// </summary>
public static class AnalyticsManager
{
    [ThreadStatic] private static bool isIntialized;

    /// <summary>Reports the start of the program. Its end is reported at the next start.</summary>
    public static void StartAnalyticsManager()
    {
        if (OWAnalytics.IsAllowed)
            OWAnalytics.Instance.onSessionStart(GameManager.Instance.gameSessionHandler?.userInfo?.userGameLevel ?? 1);
    }

    public static void Init()
    {
        isIntialized = true;
        FireAnalyticsEvent("install", null);
    }

    public static void FireAnalyticsEvent(string EventName, Dictionary<string, object?>? param)
    {
        if (!isIntialized)
            return;
        if (GameConstants.ANALYTICS_LOG)
            Write(EventName, param);
        CreateAndFireOWEvent(EventName, null, null, null, param);
    }

    public static void CreateAndFireOWEvent(string EventName, string? Category, string? SubCategory, string? SubSubCategory,
        Dictionary<string, object?>? param)
    {
        if (!isIntialized || !OWAnalytics.IsAllowed)
            return;
        var details = new Dictionary<string, string>();
        foreach ((string? key, string? value) in new[] { ("Category", Category), ("SubCategory", SubCategory), ("SubSubCategory", SubSubCategory) })
        {
            if (!string.IsNullOrEmpty(value))
                details[key] = value;
        }
        foreach ((string? key, object? value) in param ?? [])
        {
            if (value is not null)
                details[key] = JsonTree.Text(value);
        }
        OWAnalytics.Instance.onLogEvent(EventName, details);
    }

    public static bool IsFirstLaunchEventTriggered(string eventName) => Preferences.Player.Int(eventName) != 1;

    public static void SetFirstLaunchEvent(string eventName) => Preferences.Player.Set(eventName, 1);

    /// <summary>Writes one line for each event.</summary>
    private static void Write(string name, Dictionary<string, object?>? param)
    {
        string before = GameFiles.Persistent.Exists(SavedFiles.AnalyticsLog) ? GameFiles.Persistent.ReadText(SavedFiles.AnalyticsLog) : "";
        GameFiles.Persistent.WriteText(SavedFiles.AnalyticsLog, $"{before}\n{name}{(param is null ? "" : new JsonRecord(param))}");
    }
}
