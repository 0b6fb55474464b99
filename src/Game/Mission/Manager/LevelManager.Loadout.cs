namespace Velbrand;

// What the hero carries at the start of a level.
public sealed partial class LevelManager
{
    private const string EndlessArmory = $"{Constants.AUTOMATIC_RIFFLE},{Constants.UMBRELLAGUN},{Constants.POISON_DART},{Constants.GUN},{Constants.KNIFE}";

    /// <summary>Every campaign level has its own weapons, whatever the player has chosen; a resumed one keeps what it had.</summary>
    public void AddLevelArmory()
    {
        GameManager manager = GameManager.Instance;
        if (manager.ReloadGameplayFromSavePoint)
            return;
        if (manager.isInfiniteLevel)
        {
            // For this run only: the store sells these weapons.
            addDefaultArmoriesInSelected(EndlessArmory);
            // No weapon bar fills up the weapons here.
            foreach (ArmoryModel weapon in Player.selectedArmories)
                if (manager.owDataHolder.GetArmoryLevelData(weapon.objectCode) is { } values)
                    WeaponItem.Refill(weapon, values);
        }
        else if (Player.currentLevel == "L7" && manager.extenedGamePlayLevel)
        {
            Player.selectedArmories = [.. manager.tempLevelArmories];
            if (mainDriver is { } driver)
                driver.ArModeHackCount = manager.lv7UsedarCount;
        }
        else if (ArmoryOf(Player.currentLevel) is { } codes)
            addDefaultArmoriesInSelected(codes);
    }

    /// <summary>Replaces the loadout by the weapons of a list of codes.</summary>
    public void addDefaultArmoriesInSelected(string codes)
    {
        Player.selectedArmories = [];
        foreach (string code in codes.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (GameManager.Instance.owDataHolder.GetArmory(code) is not { } weapon)
            {
                Log.Write($"{Player.currentLevel}: there is no weapon \"{code}\"");
                continue;
            }
            weapon.usedAmmoCount = 0;
            Player.selectedArmories.Add(weapon);
        }
    }

    /// <summary>The hero keeps his weapons for the lesson after the second chapter.</summary>
    private static string? ArmoryOf(string level) => level switch
    {
        "L1" => "",
        "L2A" => null,
        _ => GameConstants.ArmoryOf(level),
    };
}
