/*
 * Follows master data from a downloaded file to later launches. RefineGameInfo reads the stored
 * game info, puts the result into the manager's holder and saves it, and LoadSavedData reads it
 * back. When the download is unusable, the holder and the saved file have to stay as they were.
 * Each test has its own PlayerStage, disposed at the end.
 */
namespace Velbrand.Tests;

public sealed class StoredMasterDataTests : IDisposable
{
    private const string GameInfo = "GameInfo/GameInfo.json";
    private const string Refined = "LocalDB/RefinedGameInfo.json";

    private readonly PlayerStage stage = new();

    /// <summary>
    /// Each read adds another refiner to the manager, so a test should read it once.
    /// </summary>
    private OWDataRefiner Refiner => stage.Manager.AddComponent<OWDataRefiner>();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_downloaded_document_comes_into_use_and_stays_for_later_launches()
    {
        GameFiles.Persistent.WriteText(GameInfo, ContentSource.Read("data/GameInfo.json"));

        // Success has to show in three places: the holder in use, the player's preferences and,
        // after another launch, the saved file.
        Assert.True(Refiner.RefineGameInfo());
        Assert.Equal(900, stage.Manager.owDataHolder.masterValues?.playerHealth);
        Assert.Equal(180, Preferences.Player.Int("battleTime"));

        stage.Launch();
        Assert.Equal(10, OWDataHolder.LoadSavedData().episodes[0].AllLevels.Count);
    }

    [Fact]
    public void A_chapter_that_an_older_server_does_not_know_comes_from_the_game_but_not_one_that_is_switched_off()
    {
        var server = new GameInfoFixture();
        JsonRecord campaign = server.Document.Records("entityGroups").Find(static group => group.Text("code") == Constants.CampaignLevelsCategory)!;
        List<JsonRecord> chapters = campaign.Records("entities");
        chapters[3].Put("status", "0");
        // The list now ends before the tenth chapter, while the fourth is present but switched
        // off. L10 is therefore filled in from the game, and L4 stays away.
        campaign.Put("entities", chapters.Take(9));
        GameFiles.Persistent.WriteText(GameInfo, server.Document.ToString());

        Assert.True(Refiner.RefineGameInfo());
        Assert.Equal(["L1", "L2", "L3", "L5", "L6", "L7", "L8", "L9", "L10"],
            stage.Manager.owDataHolder.episodes[0].AllLevels.Select(static level => level.objectCode));
    }

    [Theory]
    [InlineData("{\"entityGroups\": []}")]
    [InlineData("<html>Bad gateway</html>")]
    [InlineData(null)]
    public void A_document_that_cannot_be_used_leaves_the_old_master_data(string? document)
    {
        // The old data is both in use and saved, so that the test can see whether either was
        // touched.
        OWDataHolder old = stage.Manager.owDataHolder = OWDataHolder.LoadDataFromResources()!;
        OWDataHolder.SaveToFile(old);
        // Null stands for no download at all: no file is written.
        if (document is not null)
            GameFiles.Persistent.WriteText(GameInfo, document);

        Assert.False(Refiner.RefineGameInfo());
        Assert.Same(old, stage.Manager.owDataHolder);
        Assert.Equal(old.levelsInfo.Count, OWDataHolder.LoadSavedData().levelsInfo.Count);
    }

    [Theory]
    [InlineData("{\"levelsInfo\": [{\"lable\"")]
    [InlineData("{\"levelsInfo\": 5}")]
    [InlineData("{\"another\": \"file\"}")]
    public void In_place_of_a_damaged_file_comes_the_delivered_data(string damaged)
    {
        // Without a saved file the holder is empty, so the levels found below can come only from
        // the handling of the damaged file. The inputs are a text cut short, a value of the wrong
        // kind, and valid JSON with foreign keys.
        Assert.Empty(OWDataHolder.LoadSavedData().levelsInfo);

        GameFiles.Persistent.WriteText(Refined, damaged);
        Assert.NotEmpty(OWDataHolder.LoadSavedData().levelsInfo);
    }

    [Fact]
    public void The_store_of_base_items_begins_with_what_may_still_be_placed()
    {
        OWDataHolder holder = stage.Manager.owDataHolder;
        stage.Player.gameSession = new GameSession();
        stage.Player.gameSession.inventory.Add(new InventoryModel { objectCode = "server", count = 3 });
        holder.AddResourceObject(Item("server", 5));
        holder.AddResourceObject(Item("computer", 4));

        // What is left is the count of the last unlock row less what the player owns: 5 - 3 = 2
        // servers and 4 - 0 = 4 computers. The larger remainder comes first, although the server
        // was added first.
        Assert.Equal([("computer", 4), ("server", 2)], holder.sortedResourceObjects.Select(item => (item.objectCode, item.availableObjCount)));

        static OWResourceObjModal Item(string code, int count) => new()
        {
            objectCode = code,
            categoryCode = Constants.RESOURCE_CATEGORY,
            unlockInfo = [new() { level = 1, count = 1 }, new() { level = 10, count = count }],
        };
    }
}
