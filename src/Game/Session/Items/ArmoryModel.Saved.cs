namespace Velbrand;

// Only the player's own values of a weapon are saved, not those of the master data.
public partial class ArmoryModel
{
    private static readonly SavedForm<ArmoryModel> Form = new SavedForm<ArmoryModel>()
        .Text("objectCode", w => ref w.objectCode)
        .Text("categoryCode", w => ref w.categoryCode)
        .Int("objectLevel", w => ref w.objectLevel)
        .Int("ammoCount", w => ref w.ammoCount)
        .Int("armourHealth", w => ref w.armourHealth);

    public static JsonRecord GetBaseJson(ArmoryModel weapon) => Form.Write(weapon);

    public static ArmoryModel GetBaseModel(JsonRecord json) => Form.Read(json, new ArmoryModel());
}
