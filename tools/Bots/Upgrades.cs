namespace Velbrand.Bots;

/// <summary>The upgrades that a player has bought before a chapter: one after most of the earlier chapters.</summary>
public static class Upgrades
{
    private static readonly (int After, string Weapon)[] normal =
    [
        (2, Constants.KNIFE), (3, Constants.SHOE_KNIFE), (4, Constants.GUN), (5, Constants.AUTOMATIC_RIFFLE),
        (7, Constants.KNIFE), (8, Constants.SHOE_KNIFE), (9, Constants.UMBRELLAGUN), (10, Constants.GRENADE),
    ];

    /// <summary>Upgrades on hard, on top of those of the whole campaign on normal.</summary>
    private static readonly (int After, string Weapon)[] hard =
    [
        (2, Constants.CUFFLINK_MINE), (3, Constants.UMBRELLAGUN), (4, Constants.AUTOMATIC_RIFFLE), (5, Constants.GUN),
        (6, Constants.POISON_DART), (7, Constants.KNIFE), (8, Constants.CUFFLINK_MINE), (9, Constants.AUTOMATIC_RIFFLE),
    ];

    /// <summary>Gives the hero enough weapons for a raid.</summary>
    public static void PackForRaid(GameSessionHandler player)
    {
        foreach (string weapon in (string[])[Constants.KNIFE, Constants.GUN, Constants.SHOE_KNIFE])
            player.gameSession!.armoryData.UnlockArmory(weapon);
        player.FillDefaultSelectedWeaponList();
    }

    public static void Give(ArmoryData owned, int chapter, bool isHard)
    {
        foreach ((int after, string weapon) in isHard ? [.. normal, .. hard.Where(bought => bought.After < chapter)] : normal.Where(bought => bought.After < chapter))
        {
            owned.UnlockArmory(weapon);
            owned.UpdateArmoryLevel(weapon, 1);
        }
    }
}
