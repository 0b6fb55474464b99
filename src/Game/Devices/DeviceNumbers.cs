namespace Velbrand;

/// <summary>The catalogue's values for a device at its level in this mission.</summary>
/// <param name="HackTime">Seconds that a hack takes.</param>
/// <param name="Waves">Guards that a camera calls: "2-5,3-10" means two, then three.</param>
internal sealed record DeviceNumbers(int Health, int Damage, float HackTime, string Waves)
{
    /// <summary>Hacks take twice as long as the catalogue says.</summary>
    private const float HackFactor = 2;

    private static readonly DeviceNumbers usual = new(200, 160, 2 * HackFactor, "");

    /// <summary>Levels made by players use only the first row.</summary>
    public static int LevelOf(int upgradeLevel) =>
        GameManager.Instance.levelStates.LevelType == LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL ? upgradeLevel : 1;

    /// <summary>The catalogue may come from outside: missing values are filled in.</summary>
    public static DeviceNumbers Of(string category, string code, int upgradeLevel)
    {
        int level = LevelOf(upgradeLevel);
        if (GameManager.Instance.owDataHolder.GetUpgradeInfoForEntity(category, code, level) is not { } row)
        {
            Log.Write($"the catalogue knows nothing about {category} {code} at level {level}");
            return usual;
        }
        return new(row.health > 0 ? row.health : usual.Health, row.damage, row.hackTime > 0 ? row.hackTime * HackFactor : usual.HackTime, row.behaviour ?? "");
    }
}
