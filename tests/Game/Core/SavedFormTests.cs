/*
 * Checks the form in which sessions and user data are saved, by turning typed objects into a
 * JsonRecord and back. One test goes through the keys one by one, one sends a filled session
 * through its text, and one reads empty records to see which values stand in for absent keys.
 */
namespace Velbrand.Tests;

public sealed class SavedFormTests : IDisposable
{
    /// <summary>
    /// More than 32 bits can hold (2,147,483,647 at most), so a number narrowed on the way would
    /// not come back equal.
    /// </summary>
    private const long Late = 5_000_000_000;

    private readonly PlayerStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Every_key_has_a_field_of_its_own()
    {
        // The counts are fixed here, so whoever adds or removes a saved key has to change them
        // too.
        Assert.Equal(83, CountKeys(new GameSession(), json => (GameSession)json));
        Assert.Equal(28, CountKeys(new UserInfo(), json => (UserInfo)json));
    }

    [Fact]
    public void What_the_player_has_comes_back()
    {
        var session = new GameSession
        {
            episodeData = [new EpisodeModel { objectCode = "E1", AllLevels = [new LevelModel
            {
                objectCode = "L1", ID = Late, levelUnlocked = true, completedLevelType = DifficultyType.Hard,
                checkPointPositionX = 1.1f, levelRating = "A", hardLBScore = Late,
            }] }],
            inventory = [new InventoryModel { objectCode = "o13", timestamp = Late, count = 3, extraIDs = ["7"], isDamaged = true,
                position = new Vector3(1, 2.5f, -3) }],
            questsList = [new QuestModal { questCode = "q1", currentCount = 2, isCompleted = true }],
            cutSceneCodes = ["L2_1"],
            currentLeagueEndTimeStamp = Late,
        };
        session.armoryData.allArmories.Add(new ArmoryModel { objectCode = Constants.GUN, objectLevel = 3, ammoCount = 7 });
        session.armoryData.allBluePrints.Add(new BluePrintModel { type = BluePrintModel.BluePrintType.sleepDart, count = 2 });

        // Goes through the text and not just the record, so writing and parsing are tested as
        // well.
        var again = (GameSession)JsonRecord.Parse(((JsonRecord)session).ToString());

        LevelModel level = again.episodeData[0].AllLevels[0];
        Assert.Equal(("L1", Late, true, DifficultyType.Hard, 1.1f, "A", Late), (level.objectCode, level.ID, level.levelUnlocked,
            level.completedLevelType, level.checkPointPositionX, level.levelRating, level.hardLBScore));
        InventoryModel item = again.inventory[0];
        // The item was saved with isDamaged true and comes back with false: this field is not
        // kept.
        Assert.Equal((Late, 3, "7", false, new Vector3(1, 2.5f, -3)),
            (item.timestamp, item.count, item.extraIDs[0], item.isDamaged, item.position));
        Assert.Equal((3, 7), (again.armoryData.GetArmoryLevel(Constants.GUN), again.armoryData.GetArmoryAmmoCount(Constants.GUN)));
        Assert.Equal(2, again.armoryData.GetBluePrintCount(BluePrintModel.BluePrintType.sleepDart));
        Assert.True(again.questsList[0].isCompleted);
        Assert.Equal(Late, again.currentLeagueEndTimeStamp);
    }

    [Fact]
    public void Absent_keys_read_as_nothing_whatever_the_record_was_made_with()
    {
        // A new session takes its guest name from the preferences. One read from a record must
        // not, or an absent name would be filled with that of the machine's player.
        Preferences.Player.Set("GuestName", "Agent 7");
        Assert.Equal("Agent 7", new GameSession().GuestName);
        var session = (GameSession)new JsonRecord();
        Assert.Equal((0, 0, "", false), (session.level, session.gsRows, session.GuestName, session.showHardModePopUp));

        var user = (UserInfo)new JsonRecord();
        Assert.Equal((false, false, 0, ""), (user.musicOn, user.firstLaunch, user.userGameLevel, user.currentLanguage));
        // The identifier is the exception: with no key for it, the device's own is used.
        Assert.Equal(Device.Identifier, user.udid);

        Assert.Equal(0, ((InventoryModel)new JsonRecord()).count);
        Assert.Empty(((EpisodeModel)new JsonRecord()).AllLevels);
    }

    /// <summary>Sets one key after the other and sees that exactly this one comes back changed.</summary>
    private static int CountKeys(JsonRecord record, Func<JsonRecord, JsonRecord> readAndWrite)
    {
        // An empty record, read and written once, yields each key with its default value, which
        // tells the loop below what type the key has.
        var empty = (Dictionary<string, object?>)JsonTree.Read(readAndWrite(new JsonRecord()).ToString())!;
        // Lists are left out here, as a simple value can't stand for their entries.
        foreach ((string? key, object? nothing) in empty.Where(pair => pair.Value is not List<object?>))
        {
            object? value = nothing switch
            {
                bool => true,
                string => "text",
                _ => 2L,
            };
            // The whole text is compared, so a key that is lost, or that also changes another,
            // fails: if "a" were read into the field of "b", both would differ from what is
            // expected.
            string again = readAndWrite(new JsonRecord(new Dictionary<string, object?> { [key] = value })).ToString();
            Assert.Equal(JsonTree.Write(new Dictionary<string, object?>(empty) { [key] = value }), again);
        }
        // A fresh object must write the same keys as one read from nothing, so none depends on how
        // it was made.
        Assert.Equal(record.Keys, empty.Keys);
        return empty.Count;
    }
}
