/*
 * Saves a weapon by a second form beside ArmoryModel's own. This one keeps ammoTimeStamp and
 * lastAmmoCost but leaves out armourHealth, so a record written by one form lacks values that the
 * other reads.
 */
namespace Velbrand;

public partial class StoreModel
{
    private static readonly SavedForm<ArmoryModel> WeaponForm = new SavedForm<ArmoryModel>()
        .Text("objectCode", w => ref w.objectCode)
        .Text("categoryCode", w => ref w.categoryCode)
        .Int("objectLevel", w => ref w.objectLevel)
        .Int("ammoCount", w => ref w.ammoCount)
        .Long("ammoTimeStamp", w => ref w.ammoTimeStamp)
        .Int("lastAmmoCost", w => ref w.lastAmmoCost);

    /// <summary>A weapon with the price of its next refill.</summary>
    public static JsonRecord GetBaseJson(ArmoryModel weapon) => WeaponForm.Write(weapon);

    public static ArmoryModel GetBaseModel(JsonRecord json) => WeaponForm.Read(json, new ArmoryModel());
}
