namespace Velbrand;

/// <summary>Where somebody lives: one of three houses, and always the same one.</summary>
public static class RaidHouse
{
    private const string Name = "Raid";
    private const int Houses = 3;

    public static bool IsOne(string layout) => layout.StartsWith(Name, StringComparison.Ordinal);

    /// <summary>An opponent of this level has the guards as they are written.</summary>
    private const int MiddleLevel = 8, LevelsForOne = 5, BestGuard = 4;

    /// <summary>Who has come far has better guards; none so good that a stab would not end it.</summary>
    public static int GuardLevel(int written)
    {
        int owner = GameManager.Instance.gameSessionHandler.pvpGameSession?.level ?? MiddleLevel;
        return Math.Clamp(written + (int)MathF.Round((owner - MiddleLevel) / (float)LevelsForOne), 1, BestGuard);
    }

    /// <param name="owner">His first name in the game, which stays when he chooses another one.</param>
    public static string Of(string owner)
    {
        // The sum of its letters is the same on every machine and in every version.
        int sum = 0;
        foreach (char letter in owner)
            sum = (sum * 31 + letter) & 0xffff;
        return $"{Name}{1 + sum % Houses}";
    }
}
