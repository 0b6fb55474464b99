/*
 * Checks how OWDataRefiner turns the entity groups of the game info into the typed tables of
 * OWDataHolder. Each test puts small hand-made entities into the delivered document through
 * GameInfoFixture, refines the whole and looks at the few values concerned. The helpers below
 * write entities that are complete but for what the caller passes in, so that a result or a
 * refusal comes from that part. Groups that a test does not replace keep their delivered content
 * and are refined along with the rest.
 */
namespace Velbrand.Tests;

public class RefinementTests
{
    /// <summary>
    /// The number of rows in upgradeInfo is what matters here: four rows make a security room of
    /// four levels, and the tables of other items take their length from it.
    /// </summary>
    private const string SecurityRoomWithFourLevels = """
        {"status": "1", "code": "o1", "label": "", "prefabName": "", "costmultiplier": null, "visibilityState": 1, "itemCost": 0, "levels": [],
         "upgradeInfo": [
           {"upgradeCost": 1, "upgradeTime": null, "XPGained": 0, "MaxCap": 0, "IntelRate": 0, "HackTime": 1.5, "gridRow": 4, "gridColumn": 5},
           {"upgradeCost": 1, "upgradeTime": null, "XPGained": 0, "MaxCap": 0, "IntelRate": 0, "HackTime": 1, "gridRow": 4, "gridColumn": 5},
           {"upgradeCost": 1, "upgradeTime": null, "XPGained": 0, "MaxCap": 0, "IntelRate": 0, "HackTime": 1, "gridRow": 4, "gridColumn": 5},
           {"upgradeCost": 1, "upgradeTime": null, "XPGained": 0, "MaxCap": 0, "IntelRate": 0, "HackTime": 1, "gridRow": 4, "gridColumn": 5}]}
        """;

    /// <summary>
    /// The levels go in as raw JSON, but maxUpgrade goes in between quotes, so a test that wants a
    /// number there has to replace the text afterwards.
    /// </summary>
    private static string Camera(string levels, string maxUpgrade) => $$"""
        {"status": "1", "code": "o9", "label": "", "description": null, "prefabName": "", "costmultiplier": "0.5", "visibilityState": 1,
         "storelayout": "", "itemCost": 7, "maxupgrade": "{{maxUpgrade}}", "upgradeInfo": [], "levels": {{levels}}}
        """;

    /// <summary>
    /// The argument is a run of JSON fields that lands at the end of the single upgrade row, not in
    /// the weapon itself.
    /// </summary>
    private static string Weapon(string more) => $$"""
        {"status": "1", "code": "o88", "label": null, "description": "", "visibilityState": "0", "defaultAmmoCount": 1, "unlockLevel": 1,
         "bluePrintType": "", "weaponCost": 1, "upgradeInfo": [{"ammoCost": 1, "ammoUseLimit": 1, "ammoMaxStorage": 1, "armourHealth": "",
         "damage": "60", "upgradeCost": 1, "bluePrints": 1, "behaviour": "", "Energy": "3", {{more}}}]}
        """;

    [Fact]
    public void An_upgrade_limit_that_is_no_text_is_none()
    {
        // Replacing the quoted limit makes it the bare number 3, which is then ignored instead of
        // refused. oc6 and oc9 are emptied because their delivered entities would meet a security
        // room of four levels, and an upgrade list must have as many numbers as the room has
        // levels.
        var info = new GameInfoFixture()
            .With("oc3", SecurityRoomWithFourLevels)
            .With("oc5", Camera("[]", "").Replace("\"maxupgrade\": \"\"", "\"maxupgrade\": 3"))
            .With("oc6").With("oc9");
        Assert.Equal([0, 0, 0, 0], info.Refine().defenceItems[0].unlockInfo.Select(static row => row.maxUpgradeLimit));
    }

    [Fact]
    public void The_security_room_sets_how_many_levels_the_tables_of_items_have()
    {
        var info = new GameInfoFixture()
            .With("oc3", SecurityRoomWithFourLevels)
            .With("oc5", Camera("""[{"level_id": 1, "count": 1}, {"level_id": 3, "count": 2}]""", "1,2,2,3"))
            .With("oc6").With("oc9");

        UnlockInfoModal[] rows = info.Refine().defenceItems[0].unlockInfo;

        Assert.Equal([1, 2, 3, 4], rows.Select(row => row.level));
        // A count holds until the next entry: 1 from level 1, 2 from level 3 on.
        Assert.Equal([1, 1, 2, 2], rows.Select(row => row.count));
        // Levels 1 and 2 look ahead to the entry at level 3; after it nothing more unlocks, which
        // is written as 0.
        Assert.Equal([3, 3, 0, 0], rows.Select(row => row.nextObjectUnlockLevel));
        Assert.Equal([1, 2, 2, 3], rows.Select(row => row.maxUpgradeLimit));
        // This is the next level with a higher limit. The limits 1, 2, 2, 3 rise at levels 2 and
        // 4, so level 1 points to 2, levels 2 and 3 point to 4, and level 4 has 0.
        Assert.Equal([2, 4, 4, 0], rows.Select(row => row.nextUpgradeUnlockLevel));
    }

    [Fact]
    public void A_wheel_of_the_server_takes_the_place_of_the_delivered_one()
    {
        string reward = """{"rewardValue": "7", "rewardType": "Badges"}""";
        var info = new GameInfoFixture().With("oc28", $$"""{"rewardmultiplier": 3, "wheelrewardtable": [{{string.Join(',', Enumerable.Repeat(reward, 8))}}]}""");

        SpinWheelRewardInfoModal wheel = info.Refine().spinWheelRewardsInfo;

        // The reward value arrives as the text "7" and must come out as a number.
        Assert.Equal((3, 8, 7), (wheel.rewardMultiplier, wheel.rewardsInfo.Count, wheel.rewardsInfo[7].rewardValue));
        Assert.Equal(SpinWheelRewardItemInfoModal.SpinWheelRewardType.Badges, wheel.rewardsInfo[7].rewardType);
    }

    [Fact]
    public void An_item_without_limit_is_what_unlocks_next()
    {
        // A count of -1 means no limit. As a number it is below the 4 of level 1, so a plain
        // search for a larger count would miss the entry at level 6.
        var info = new GameInfoFixture().With("oc5", Camera("""[{"level_id": 1, "count": 4}, {"level_id": 6, "count": -1}]""", ""));

        Assert.Equal(6, info.Refine().defenceItems[0].unlockInfo[0].nextObjectUnlockLevel);
    }

    [Fact]
    public void Only_the_text_1_switches_an_entity_on()
    {
        string camera = Camera("[]", "");
        // Three cameras differ in their status: the number 1, the text "1" under the code o10, and
        // the text "0". The replacement touches the status alone, since visibilityState is a bare
        // number.
        var info = new GameInfoFixture().With("oc5", camera.Replace("\"1\"", "1"), camera.Replace("o9", "o10"), camera.Replace("\"1\"", "\"0\""));

        Assert.Equal("o10", Assert.Single(info.Refine().defenceItems).objectCode);
    }

    [Fact]
    public void A_guard_without_damage_of_his_own_takes_that_of_the_one_before()
    {
        // o99 comes without a number and takes the 30 of o17 before it, while the empty middle
        // place in Stats counts as 0.
        var info = new GameInfoFixture().With("oc10", Weapon("""
            "enemyDamage": "o17-30,o99,o104-55", "Stats": "12,,30"
            """));

        ArmoryLevelData level = info.Refine().armoryInfo[0].armoryLevelData[0];

        Assert.Equal([("o17", 30), ("o99", 30), ("o104", 55)], level.damageData.Select(data => (data.enemyObjectCode, data.damage)));
        Assert.Equal((12, 0, 30), (level.attack, level.defence, level.stealth));
    }

    /// <summary>
    /// A span such as "3-12" sets the levels and drops the date; "all" and an empty text set no
    /// levels and keep the date.
    /// </summary>
    [Theory]
    [InlineData("3-12", 3, 12, "")]
    [InlineData("all", 0, 0, "2027-01-31")]
    [InlineData("", 0, 0, "2027-01-31")]
    public void A_pack_is_for_some_levels_or_until_a_day(string levels, int lowest, int highest, string lastDay)
    {
        var info = new GameInfoFixture().With("oc16", $$"""
            {"code": "p1", "label": "", "packtype": "SpecialPack", "levelLimit": "{{levels}}", "lastDate": "2027-01-31", "packdetails": null}
            """);

        OWSpecialPackModal pack = Assert.Single(info.Refine().specialPacks).specialPack!;

        Assert.Equal((lowest, highest, lastDay), (pack.minLevel, pack.maxLevel, pack.lastAvailability));
    }

    [Fact]
    public void Loot_without_a_number_is_nothing_and_what_is_switched_off_is_not_there()
    {
        const string row = """{"Security_Room_Level": "3", "Loot_Percentage": "", "Max_Cap": ""}""";
        // The replacement fills both empty texts of the row, so the second row has 25 as
        // percentage and as cap, while the first gets 0 for both.
        OWPvpModal loot = new GameInfoFixture().With("oc11",
            $$"""{"status": "1", "code": "o63", "lootTable": [{{row}}, {{row.Replace("\"\"", "\"25\"")}}]}""",
            $$"""{"status": "0", "code": "o64", "lootTable": [{{row}}]}""").Refine().lootInfo;
        Assert.Equal([(3, 0, 0, 1), (3, 25, 25, 1)], loot.computersLootInfo!.Select(static row => (row.objectLevel, row.lootPercentage, row.intelCap, row.type)));
        Assert.Null(loot.serversLootinfo);
    }

    [Fact]
    public void The_last_table_of_search_costs_counts()
    {
        const string table = """{"status": "1", "code": "o66", "lootTable": [{"Security_Room_Level": 1, "Max_Cap": 10}]}""";

        // Both tables carry the code o66 and a row for level 1, so the later cost of 20 has to
        // replace the 10 and not be added to it.
        Assert.Equal(20, new GameInfoFixture().With("oc11", table, table.Replace("10", "20")).Refine().GetSearchCostForSecurityRoomLevel(1));
    }

    [Fact]
    public void Account_levels_unlock_weapons()
    {
        var info = new GameInfoFixture();
        // Only the second level lists the weapon, and its place in the list, counted from 1,
        // becomes the level that unlocks it. The income "none" is no number and ends as null.
        info.Document.Put("levels", new[] { "{}", """{"entities": [{"catCode": "oc10", "code": "o88"}]}""" }.Select(level =>
            JsonRecord.Parse(level).Put("label", "").Put("points", 5).Put("energyTime", 0).Put("energySlots", 0).Put("income", "none")));

        OWDataHolder holder = info.Refine();

        Assert.Equal(2, holder.GetArmory("o88")!.availableAtLevelNo);
        Assert.Equal(("o88", null), (holder.levelsInfo[1].rewardWeaponCode, holder.levelsInfo[1].income));
    }

    /// <summary>
    /// Each row is a group, an entity and a part of the expected message. In the first, "o17" is
    /// unfit too, having no damage of its own and no guard before it, but the wrong "damage" is
    /// what gets reported. The oc9 row adds three fields before the closing brace, so that its list
    /// of two numbers is the fault that is met.
    /// </summary>
    public static TheoryData<string, string, string> UnfitDocuments => new()
    {
        { "oc10", Weapon("\"enemyDamage\": \"o17\"").Replace("\"60\"", "\"strong\""), "upgradeInfo[0]: \"damage\" should be a whole number, not \"strong\"" },
        { "oc10", Weapon("\"enemyDamage\": \"o17\""), "\"enemyDamage\" should be" },
        { "oc10", Weapon("\"Stats\": \"\"").Replace("\"weaponCost\": 1,", ""), "\"weaponCost\" is missing" },
        { "oc10", Weapon("\"Stats\": \"\"").Replace("\"bluePrintType\": \"\"", "\"bluePrintType\": \"sword\""), "the name of a BluePrintType, not \"sword\"" },
        { "oc9", Camera("[]", "1,2").Replace("}", ", \"deathreward\": 0, \"searchtime\": 0, \"kickdamage\": 0}"), "\"maxupgrade\" should be 10 numbers" },
        { "oc32", "{}", "\"collectablesdetails\" is missing" },
    };

    [Theory]
    [MemberData(nameof(UnfitDocuments))]
    public void An_unfit_document_is_refused_with_the_place(string group, string entity, string expected)
    {
        // The fixture is built before Throws runs, so the exception can come from Refine alone,
        // and it must be a FormatException itself, not a derived type.
        FormatException fault = Assert.Throws<FormatException>(new GameInfoFixture().With(group, entity).Refine);

        Assert.Contains(expected, fault.Message);
    }
}
