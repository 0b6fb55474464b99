namespace Velbrand.Tests;

public class MasterDataTests
{
    private static readonly OWDataHolder Delivered = JsonFields.Read<OWDataHolder>(ContentSource.Read("data/RefinedGameInfo.json"));

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(4, 2)]
    [InlineData(5, 5)]
    [InlineData(9, 5)]
    public void The_row_of_a_level_is_the_highest_that_does_not_exceed_it(int level, int expected)
    {
        UpgradeInfoModal[] rows = [new() { level = 1 }, new() { level = 2 }, new() { level = 5 }];

        Assert.Equal(expected, Delivered.GetCurrentUpgradeInfoForlevel(rows, level)?.level);
    }

    [Fact]
    public void Items_without_upgrades_and_weapons_have_no_upgrade_row()
    {
        Assert.Null(Delivered.GetUpgradeInfoForEntity(Constants.ROOMS, Constants.ROOM_1x3, 3));
        Assert.Null(Delivered.GetUpgradeInfoForEntity(Constants.WEAPONS_CATEGORY, Constants.KNIFE, 1));
        Assert.Equal(0, Delivered.GetMaxStorageForEntity("oc99", "o1", 1).intel);
    }

    [Fact]
    public void Every_kind_of_enemy_finds_his_values()
    {
        foreach (var kind in Enum.GetValues<EnemyType>())
        {
            var guard = OWDataRefiner.getEnemyCode(kind);
            Assert.True(Delivered.GetUpgradeInfoForEntity(Constants.GUARDS_CATEGORY, guard, 5)?.health > 0, $"{kind} ({guard}) has no health");
        }
        Assert.Equal(0, Delivered.GetKickDamageForEnemyWithObjectCode("o0"));
    }

    [Fact]
    public void A_weapon_level_beyond_the_table_counts_as_the_nearest()
    {
        var rows = Delivered.GetArmoryAllLevelData(Constants.GUN)!;

        Assert.Same(rows[^1], Delivered.GetArmoryLevelData(Constants.GUN, 9));
        Assert.Same(rows[0], Delivered.GetArmoryLevelData(Constants.GUN, 0));
        Assert.Null(Delivered.GetArmoryLevelData("o0", 1));
    }

    [Fact]
    public void The_campaign_wins_over_a_built_in_level_of_the_same_code()
    {
        var holder = new OWDataHolder();
        holder.AddLocalEpisodes(new EpisodeModel { AllLevels = { Level("PVP", "own"), Level("BaseBuilder", "base") } });
        holder.AddEpisode(new EpisodeModel { AllLevels = { Level("L1", "first"), Level("PVP", "server") } });

        Assert.Equal("server", holder.GetLevel("PVP")?.prefabName);
        Assert.Equal("base", holder.GetLevel("BaseBuilder")?.prefabName);
        Assert.Null(holder.GetLevelWithPrefabName("base"));
        Assert.Null(holder.GetLevel("l1"));

        static LevelModel Level(string code, string prefab) => new() { objectCode = code, prefabName = prefab };
    }
}
