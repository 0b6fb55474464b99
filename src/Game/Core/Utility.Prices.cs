namespace Velbrand;

// What it costs not to wait.
public static partial class Utility
{
    private static readonly (int Seconds, int Badges)[] SpeedUpPrices = [(60, 1), (3600, 20), (86400, 260), (604800, 1000)];

    /// <summary>The price of ending a wait now: straight lines between the known prices, the last one for anything longer.</summary>
    public static int GetSpeedUpCostForRemainingTime(int remaining)
    {
        var last = SpeedUpPrices.Length - 1;
        var i = Math.Max(0, Array.FindLastIndex(SpeedUpPrices, price => price.Seconds <= remaining));
        var (seconds, badges) = SpeedUpPrices[i];
        if (i == last)
            return badges;
        var (nextSeconds, nextBadges) = SpeedUpPrices[i + 1];
        var slope = (float)(nextBadges - badges) / (nextSeconds - seconds);
        return badges + (int)((remaining - seconds) * slope);
    }
}
