namespace Velbrand;

/// <summary>
/// What the hero takes from the first part of level 7 into the second, in addition to what every checkpoint saves. It is in the resume record
/// from the moment he leaves the first part until he has arrived in the second: the game may be closed in between.
/// </summary>
public sealed class Crossing
{
    private static readonly SavedForm<Crossing> Form = new SavedForm<Crossing>()
        .Text("layout", c => ref c.layout)
        .List("weapons", c => ref c.weapons, ArmoryModel.GetBaseJson, ArmoryModel.GetBaseModel)
        .Ints("usedAmmo", c => ref c.usedAmmo)
        .Int("usedCharges", c => ref c.usedCharges)
        .Int("health", c => ref c.health)
        .Int("armour", c => ref c.armour)
        .Long("seconds", c => ref c.seconds)
        .Long("intel", c => ref c.intel);

    /// <summary>The layout of the second part, the only one that this applies to.</summary>
    public string layout = "";
    public List<ArmoryModel> weapons = [];
    /// <summary>Used ammunition of each weapon: without it, a weapon would be filled up.</summary>
    public List<int> usedAmmo = [];
    /// <summary>Used charges of the glasses.</summary>
    public int usedCharges;
    public int health, armour;
    public long seconds, intel;

    public int UmbrellaHealth => weapons.Find(static weapon => weapon.objectCode == Constants.UMBRELLAGUN)?.armourHealth ?? 0;

    public static Crossing From(LevelManager mission, string layout)
    {
        List<ArmoryModel> weapons = GameManager.Instance.gameSessionHandler.selectedArmories;
        return new()
        {
            layout = layout,
            weapons = [.. weapons],
            usedAmmo = [.. weapons.Select(static weapon => weapon.usedAmmoCount)],
            usedCharges = mission.mainDriver?.ArModeHackCount ?? 0,
            health = mission.playerController is { } hero ? hero.GetPlayerLifes() - hero.armorPoints : 0,
            armour = mission.playerController?.armorPoints ?? 0,
            seconds = mission.PlayedSeconds,
            intel = mission.mainDriver?.collectedIntel ?? 0,
        };
    }

    public static implicit operator JsonRecord(Crossing crossing) => Form.Write(crossing);

    public static explicit operator Crossing(JsonRecord json)
    {
        Crossing crossing = Form.Read(json, new Crossing());
        foreach ((ArmoryModel weapon, int used) in crossing.weapons.Zip(crossing.usedAmmo))
            weapon.usedAmmoCount = used;
        return crossing;
    }
}
