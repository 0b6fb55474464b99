using System.Globalization;

namespace Velbrand;

/// <summary>
/// The time in Unix seconds, safe from changes of the machine's clock: the server's time, counted on by game time. Until the server
/// has sent it, this is the machine's own time.
/// </summary>
public sealed class ServerTimer : Component
{
    private const int Day = 24 * 3600;

    [ThreadStatic] private static ServerTimer? instance;

    private long mServerStartupTime;
    private double mSecondsCounter;

    /// <summary>Raised for each whole second since the server sent its time.</summary>
    public event Action<long>? OnCurrentTime;

    public static ServerTimer Instance
    {
        get
        {
            if (!ReferenceEquals(instance?.World, World.Current))
                instance = GameManager.Instance.AddComponent<ServerTimer>();
            return instance!;
        }
    }

    /// <summary>The time that the server sent; 0: none yet. Setting it restarts the count.</summary>
    public long ServerStartupTime
    {
        get => mServerStartupTime;
        set
        {
            mServerStartupTime = value;
            mSecondsCounter = 0;
        }
    }

    public long TimeStamp => mServerStartupTime == 0 ? LocalTimeStamp : mServerStartupTime + (long)mSecondsCounter;

    public long ServerTimeStamp => TimeStamp;

    public long LocalTimeStamp => MachineClock.GetUtcNow().ToUnixTimeSeconds();

    internal TimeProvider MachineClock { get; set; } = TimeProvider.System;

    internal bool IsBefore(string day) => ServerTimeStamp < StartOf(day);

    internal bool IsAfter(string day) => ServerTimeStamp >= StartOf(day) + Day;

    /// <summary>When a day such as "2030-12-31" begins. Any other text is no day: it is never before or after it.</summary>
    private static long? StartOf(string day) =>
        DateTimeOffset.TryParseExact(day, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out DateTimeOffset start)
            ? start.ToUnixTimeSeconds() : null;

    public override void EachFrame()
    {
        if (mServerStartupTime == 0)
            return;
        long before = (long)mSecondsCounter;
        mSecondsCounter += World.Time.Delta;
        if ((long)mSecondsCounter != before)
            OnCurrentTime?.Invoke(TimeStamp);
    }
}
