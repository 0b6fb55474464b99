/*
 * Shows on both sides of a card what the item can do at its level. UpdateUIData finds the upgrade
 * row, ValuesOf turns it into pairs of text key and value according to the layout, and Show writes
 * the pairs into the labels. The model must be set first, and callers check HasValues before they
 * call UpdateUIData.
 */
namespace Velbrand;

// The item's values at its level.
public partial class StoreItem
{
    private bool HasValues => owModel!.categoryCode is Constants.DEFENCE_CATEGORY or Constants.GUARDS_CATEGORY or Constants.RESOURCE_CATEGORY;

    /// <summary>The level that allows more copies than the player has; 0 when none does.</summary>
    public static int GetNextUnlockLevel(UnlockInfoModal[] levelsInfo, int currentCount, int currentLevel) =>
        levelsInfo.Skip(currentLevel).FirstOrDefault(row => row.count > currentCount)?.nextObjectUnlockLevel ?? 0;

    /// <summary>
    /// Level 1 is at index 0; a level below 1 or past the end gives null.
    /// </summary>
    public static UpgradeInfoModal? GetCurrentLevelUpgradeInfo(UpgradeInfoModal[] upgradeLevels, int level) => upgradeLevels.ElementAtOrDefault(level - 1);

    public void UpdateUIData()
    {
        // The player's own item has its own level, which goes before the one in the catalogue.
        int level = inventoryModel?.objectLevel ?? owModel!.objectLevel;
        UpgradeInfoModal row = Manager.owDataHolder.GetUpgradeInfoForEntity(owModel!.categoryCode, owModel.objectCode, level) ?? new();
        if (ValuesOf(owModel.storeLayout, row) is not { } values)
            return;
        nameOnBack?.Text = LocalizationManager.Instance.Translate(owModel.objectName);
        _descriptionText?.Text = LocalizationManager.Instance.Translate(owModel.objectDescription);
        // Traps have no values, only a description.
        if (values.Length == 0)
            return;
        // Front and back get the same values, but each has its own labels and may have room for
        // fewer.
        Show(infoText, valueText, values);
        Show(_infoText, _valueText, values);
    }

    /// <summary>Null for an unknown layout.</summary>
    private static (string Key, string Value)[]? ValuesOf(string layout, UpgradeInfoModal row)
    {
        (string, string) health = ("health", Invariant.Text(row.health)), damage = ("damage", Invariant.Text(row.damage));
        (string, string) time = ("hackTime", Text("uiSeconds").Replace("#", Invariant.Text(row.hackTime)));
        string storage = Invariant.Text(row.maxStorage?.intel ?? 0);
        return layout switch
        {
            "surveillance" => [("enemiesAlerted", row.behaviour.Split('-')[0]), health, time],
            "weapon" => [damage, health, time],
            "guard" => [damage, health],
            "generator" => [("capacity", storage), ("intelGeneration", $"{row.recurringIncom?.intel ?? 0}/{Text("uiHours").Replace("#", "").Trim()}"), time],
            "storage" => [("storage", storage), time],
            "trap" or "explosive" => [],
            _ => null,
        };
    }

    private static void Show(Label[] names, Label[] numbers, (string Key, string Value)[] values)
    {
        // Only labels that have both a name and a number are used, so values beyond them are not
        // shown.
        for (int i = 0; i < Math.Min(names.Length, numbers.Length); i++)
        {
            // Hides the whole line, not just its text: a guard has 2 values, so with 3 lines the
            // third disappears. A line that is needed is shown again.
            names[i].Node.Parent?.Active = i < values.Length;
            if (i >= values.Length)
                continue;
            names[i].Text = Text(values[i].Key);
            numbers[i].Text = values[i].Value;
        }
    }
}
