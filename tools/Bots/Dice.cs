namespace Velbrand.Bots;

/// <summary>What players without a plan leave to chance.</summary>
internal static class Dice
{
    public static bool Happens(this Random chance, double part) => chance.NextDouble() < part;

    public static float Between(this Random chance, float low, float high) => low + (high - low) * chance.NextSingle();

    public static T Any<T>(this Random chance, IReadOnlyList<T> all) => all[chance.Next(all.Count)];
}
