namespace Velbrand;

/// <summary>The house of an opponent: one of three, always the same for the same player.</summary>
public static class RaidHouse
{
    private const string Name = "Raid";
    private const int Houses = 3;

    public static bool IsOne(string layout) => layout.StartsWith(Name, StringComparison.Ordinal);

    /// <summary>Opponents of the middle level have guards of the written level, others better or worse ones.</summary>
    private const int MiddleLevel = 8, LevelsForOne = 5, BestGuard = 4;

    /// <summary>Advanced players have better guards, but a stab still kills any of them.</summary>
    public static int GuardLevel(int written)
    {
        int owner = GameManager.Instance.gameSessionHandler.pvpGameSession?.level ?? MiddleLevel;
        return Math.Clamp(written + (int)MathF.Round((owner - MiddleLevel) / (float)LevelsForOne), 1, BestGuard);
    }

    /// <param name="owner">The name that the game gave him at first, which never changes.</param>
    public static string Of(string owner)
    {
        // The sum of its characters is the same on every machine and in every version.
        int sum = 0;
        foreach (char letter in owner)
            sum = (sum * 31 + letter) & 0xffff;
        return $"{Name}{1 + sum % Houses}";
    }
}
