using System.Globalization;

namespace Velbrand.Server;

/// <summary>A league lasts from Monday to Monday (UTC). Then all players start again at 0.</summary>
public static class Week
{
    /// <summary>Such as "2026-W52".</summary>
    public static string Current => DateTime.UtcNow is var now ? $"{ISOWeek.GetYear(now)}-W{ISOWeek.GetWeekOfYear(now):00}" : "";

    /// <summary>Unix seconds.</summary>
    public static long End => DateTime.UtcNow.Date is var today
        ? new DateTimeOffset(today.AddDays(7 - ((int)today.DayOfWeek + 6) % 7), TimeSpan.Zero).ToUnixTimeSeconds()
        : 0;

    public static int PointsOf(Player player) => player.Week == Current ? player.WeeklyHonorPoints : 0;
}
