/*
 * Checks the lookups of OWDataHolder: rows by level, stores of ammunition and intel, enemies,
 * campaign levels and prices. Tests of delivered values share one refined holder, while those that
 * need values of their own fill a new one.
 */
namespace Velbrand.Tests;

public class MasterDataTests
{
    /// <summary>
    /// Refined once and shared by the tests of this class, so a test that changed it would disturb
    /// the others.
    /// </summary>
    private static readonly OWDataHolder Delivered = new GameInfoFixture().Refine();

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(4, 2)]
    [InlineData(5, 5)]
    [InlineData(9, 5)]
    public void The_row_of_a_level_is_the_highest_that_does_not_exceed_it(int level, int expected)
    {
        // The rows leave gaps on purpose: level 4 falls back to row 2, level 9 to row 5, and level
        // 0, below the first row, still gets row 1.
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
        foreach (EnemyType kind in Enum.GetValues<EnemyType>())
        {
            string guard = OWDataRefiner.getEnemyCode(kind);
            // A missing row fails here as well, because null compared with 0 is false.
            Assert.True(Delivered.GetUpgradeInfoForEntity(Constants.GUARDS_CATEGORY, guard, 5)?.health > 0, $"{kind} ({guard}) has no health");
        }
        Assert.Equal(0, Delivered.GetKickDamageForEnemyWithObjectCode("o0"));
    }

    [Fact]
    public void A_weapon_level_beyond_the_table_counts_as_the_nearest()
    {
        ArmoryLevelData[] rows = Delivered.GetArmoryAllLevelData(Constants.GUN)!;

        // The same row object is expected, so the level is clamped at both ends: 9 gives the last
        // row, 0 the first.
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
        // The prefab "base" belongs to a built-in level, which this lookup leaves out; the next
        // line shows that codes are case-sensitive.
        Assert.Null(holder.GetLevelWithPrefabName("base"));
        Assert.Null(holder.GetLevel("l1"));

        static LevelModel Level(string code, string prefab) => new() { objectCode = code, prefabName = prefab };
    }

    /// <summary>
    /// With room for 1000, pack 2 holds half, 500. At 900 pack 3 is cut to the 100 still free, and
    /// at 1200 the overfull storage gives 0, not a negative amount.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1000, 100)]
    [InlineData(2, 0, 1000, 500)]
    [InlineData(3, 900, 1000, 100)]
    [InlineData(2, 1200, 1000, 0)]
    [InlineData(4, 0, 1000, 0)]
    public void An_intel_pack_holds_a_share_of_the_storage_and_never_more_than_there_is_room_for(int pack, long intel, long storage, long expected) =>
        Assert.Equal(expected, OWDataHolder.IntelInPack(pack, intel, storage));

    /// <summary>
    /// Outside the two brackets the expected price is proportional to the nearer one: 50 costs 50 *
    /// 5 / 100 = 2.5, cut to 2, and 500 above the bracket of 200 costs 500 * 8 / 200 = 20.
    /// </summary>
    [Theory]
    [InlineData(500, 11, 100, 5, 1000, 20)]
    [InlineData(500, 20, 100, 5, 200, 8)]
    [InlineData(50, 2, 100, 5, 200, 8)]
    [InlineData(150, 5, 100, 5, 200, 5)]
    public void The_price_of_intel_rises_evenly_between_two_brackets(long amount, int expected, int range, int price, int nextRange, int nextPrice)
    {
        var holder = new OWDataHolder();
        holder.AddStoreIntelPack(new StoreIntelPurchaseModal { intelRange = range, badgesCost = price });
        holder.AddStoreIntelPack(new StoreIntelPurchaseModal { intelRange = nextRange, badgesCost = nextPrice });

        Assert.Equal(expected, holder.IntelPrice(amount));
    }
}
