namespace Velbrand;

/// <summary>The one door through which the game reports notable events. They go nowhere until a service listens.</summary>
public static class AnalyticsManager
{
    [ThreadStatic] private static bool isIntialized;

    /// <summary>The service: gets the name of an event and its details as texts.</summary>
    public static event Action<string, IReadOnlyDictionary<string, string>>? Fired;

    public static void Init()
    {
        isIntialized = true;
        FireAnalyticsEvent("install", null);
    }

    public static void FireAnalyticsEvent(string EventName, Dictionary<string, object?>? param)
    {
        if (isIntialized)
            FireAnalyticsEvent(EventName, null, null, null, param);
    }

    public static void FireAnalyticsEvent(string EventName, string? Category, string? SubCategory, string? SubSubCategory,
        Dictionary<string, object?>? param)
    {
        if (Fired is not { } service)
            return;
        var details = new Dictionary<string, string>();
        foreach (var (key, value) in new[] { ("Category", Category), ("SubCategory", SubCategory), ("SubSubCategory", SubSubCategory) })
        {
            if (!string.IsNullOrEmpty(value))
                details[key] = value;
        }
        foreach (var (key, value) in param ?? [])
        {
            if (value is not null)
                details[key] = JsonTree.Text(value);
        }
        service(EventName, details);
    }
}
