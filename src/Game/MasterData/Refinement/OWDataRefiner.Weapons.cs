namespace Velbrand;

public sealed partial class OWDataRefiner
{
    public void CreateArmoryFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode entity in Entities(info, Constants.WEAPONS_CATEGORY))
        {
            var weapon = new ArmoryModel
            {
                objectCode = entity.Text("code"),
                categoryCode = Constants.WEAPONS_CATEGORY,
                objectName = entity.Text("label"),
                objectDescription = entity.Text("description"),
                storeVisibility = entity.Int("visibilityState"),
                visibilityState = entity.Int("visibilityState"),
                ammoCount = entity.Int("defaultAmmoCount"),
                unlockLevel = entity.Int("unlockLevel"),
                bluePrintType = entity.Member<BluePrintModel.BluePrintType>("bluePrintType"),
                weaponCost = entity.Int("weaponCost"),
                armoryLevelData = [.. entity.List("upgradeInfo").Select(WeaponLevel)],
            };
            if (entity.Has("Properties"))
                AddChances(weapon.armoryLevelData, entity);
            holder.AddArmory(weapon);
        }
    }

    private static ArmoryLevelData WeaponLevel(GameInfoNode values)
    {
        var level = new ArmoryLevelData
        {
            ammoCost = values.Int("ammoCost"),
            ammoUseLimit = values.Int("ammoUseLimit"),
            ammoMaxStorage = values.Int("ammoMaxStorage"),
            armourHealth = values.IntOrZero("armourHealth"),
            damage = values.Int("damage"),
            damageData = GetDamageInfo(values),
            upgradeCost = values.Int("upgradeCost"),
            bluePrints = values.Int("bluePrints"),
            behaviour = values.Text("behaviour"),
            energy = values.Quoted("Energy").Length > 0 ? values.Int("Energy") : 0,
        };
        string[] ratings = values.Quoted("Stats").Split(',');
        level.attack = Rating(0);
        level.defence = Rating(1);
        level.stealth = Rating(2);
        return level;

        int Rating(int part) => part < ratings.Length ? Invariant.Int(ratings[part]) : 0;
    }

    /// <summary>Damage against particular guards, such as "o17-30,o99-55"; a guard without a number takes that of the one before.</summary>
    private static DamageData[] GetDamageInfo(GameInfoNode values)
    {
        if (values.Quoted("enemyDamage") is not { Length: > 0 } text)
            return [];
        var damages = new List<DamageData>();
        foreach (string part in text.Split(','))
        {
            string[] pieces = part.Split('-');
            if (pieces.Length == 1 && damages.Count == 0)
                throw values.Unfit("enemyDamage", "a guard with his damage at the start", text);
            damages.Add(new DamageData
            {
                enemyObjectCode = pieces[0],
                damage = pieces.Length > 1 ? Invariant.Int(pieces[1]) : damages[^1].damage,
            });
        }
        return [.. damages];
    }

    private static void AddChances(ArmoryLevelData[] levels, GameInfoNode entity)
    {
        List<GameInfoNode> chances = entity.List("Properties");
        if (chances.Count > levels.Length)
            throw entity.Unfit("Properties", $"at most {levels.Length} entries, one for each weapon level", $"{chances.Count}");
        for (int i = 0; i < chances.Count; i++)
        {
            levels[i].criticalChance = chances[i].Int("criticalChance");
            levels[i].criticalDamage = chances[i].Int("criticalDamage");
            levels[i].stunChance = chances[i].Int("stunChance");
            levels[i].stunDuration = chances[i].Int("stunDuration");
            levels[i].missChance = chances[i].Int("missChance");
            levels[i].missDuration = chances[i].Int("missDuration");
            levels[i].evasion = chances[i].Int("evasion");
        }
    }
}
