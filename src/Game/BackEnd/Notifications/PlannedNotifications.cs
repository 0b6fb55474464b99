namespace Velbrand;

/// <summary>
/// Keeps planned notifications in a file. The system shows each at its time, if the game still runs then.
/// </summary>
public sealed class PlannedNotifications : INotificationService
{
    public const string File = "Notifications.json";

    private readonly Dictionary<int, System.Threading.Timer> timers = [];

    /// <summary>Read when first needed, which is after the first picture.</summary>
    private List<PlannedNotification> Planned => field ??= Read();

    public int Schedule(string title, string message, int seconds)
    {
        int id = Planned.Count == 0 ? 1 : Planned.Max(static one => one.id) + 1;
        Planned.Add(new() { id = id, title = title, message = message, time = DateTimeOffset.UtcNow.ToUnixTimeSeconds() + seconds });
        Save();
        // The game's own clock stops while its window is in the background.
        timers[id] = new(_ => Device.ShowNotice?.Invoke(title, message), null, TimeSpan.FromSeconds(seconds), Timeout.InfiniteTimeSpan);
        return id;
    }

    public void Cancel(int id)
    {
        if (timers.Remove(id, out System.Threading.Timer? timer))
            timer.Dispose();
        if (Planned.RemoveAll(one => one.id == id) > 0)
            Save();
    }

    public void CancelAll()
    {
        foreach (PlannedNotification one in Planned.ToArray())
            Cancel(one.id);
    }

    private static List<PlannedNotification> Read() =>
        GameFiles.Persistent.ReadSaved(File, static text => JsonFields.TryRead<List<PlannedNotification>>(text, out _, out _)) is { } text
            ? JsonFields.Read<List<PlannedNotification>>(text) : [];

    private void Save() => GameFiles.Persistent.WriteText(File, JsonFields.Write(Planned));
}

public sealed class PlannedNotification
{
    public int id;
    public string title = "";
    public string message = "";
    /// <summary>Seconds since 1970.</summary>
    public long time;
}
