namespace Velbrand;

// The prices for skipping a wait.
public static partial class Utility
{
    private static readonly (int Seconds, int Badges)[] SpeedUpPrices = [(60, 1), (3600, 20), (86400, 260), (604800, 1000)];

    /// <summary>The price of ending a wait now: straight lines between the known prices, the last one for anything longer.</summary>
    public static int GetSpeedUpCostForRemainingTime(int remaining)
    {
        int last = SpeedUpPrices.Length - 1;
        int i = Math.Max(0, Array.FindLastIndex(SpeedUpPrices, price => price.Seconds <= remaining));
        (int seconds, int badges) = SpeedUpPrices[i];
        if (i == last)
            return badges;
        (int nextSeconds, int nextBadges) = SpeedUpPrices[i + 1];
        float slope = (float)(nextBadges - badges) / (nextSeconds - seconds);
        return badges + (int)((remaining - seconds) * slope);
    }
}
