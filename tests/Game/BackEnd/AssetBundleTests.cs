/*
 * Drives AssetBundleManager against a TestServer, from the download of listed archives to the use
 * of what is in them. Launch has to come first, because Begin hands the manager the bundle list
 * out of the master data which that launch has loaded. Fetch then waits for the download to end,
 * well or badly. Downloading alone changes nothing in the game: Use loads a bundle by name, and
 * from then on its files go before the built-in ones until it is unloaded.
 */
namespace Velbrand.Tests;

/// <summary>New content that lies on the server, on its way into the game.</summary>
[Collection(ServerTests.Name)]
public sealed class AssetBundleTests : IDisposable
{
    private const string Chair = "Prefabs/Ingame_Prefabs/Chair", ChairFile = "templates/Prefabs/Ingame_Prefabs/Chair.json";

    private readonly TestServer server = new();
    private readonly LaunchStage stage = new() { HasMenu = true };
    private readonly List<int> steps = [];
    /// <summary>
    /// Null until Begin, which makes a new manager each time, so after a second Fetch the checks
    /// speak of the second one.
    /// </summary>
    private AssetBundleManager bundles = null!;
    private bool isCalled;

    /// <summary>
    /// The event is static and outlives this object, so Dispose has to take the handler off again,
    /// or later downloads would still count here.
    /// </summary>
    public AssetBundleTests() => AssetBundleManager.OnInitialAssetDownloaded += Count;

    public void Dispose()
    {
        AssetBundleManager.OnInitialAssetDownloaded -= Count;
        stage.Dispose();
        server.Dispose();
    }

    [Fact]
    public void What_lies_on_the_server_takes_the_place_of_what_the_game_came_with()
    {
        server.Place("assets/Autumn.zip", TestServer.Zip((ChairFile, """[{ "name": "Throne" }]"""), ("data/Fable.json", "{}")));
        server.Place("assets/first/Two.zip", TestServer.Zip(("data/Two.json", "{}")));
        server.Place("assets/first/One.zip", TestServer.Zip(("data/One.json", "{}")));
        Launch();
        Fetch();
        // The order does not follow the placing: Two was placed before One, and Autumn before
        // both, yet the bundles under "first" lead.
        Assert.Equal(["One", "Two", "Autumn"], bundles.m_Bundles.Keys);
        Assert.Equal([1, 2, 3], steps);
        Assert.Equal((AssetBundleManager.Status.E_Successful, true), (bundles.AssetBundlesStatus, isCalled));
        // Downloaded is not yet loaded, so the asset is null here. After Use the archive's
        // "data/Fable.json" answers to "DataFiles/Fable".
        Assert.Null(bundles.GetAssetFromBundle<string>("Autumn", "DataFiles/Fable"));
        Assert.Equal("Chair", NameOf(Chair));

        Use("Autumn");
        Assert.Equal("Throne", NameOf(Chair));
        Assert.Equal("{}", stage.World.Resources.Load<string>("DataFiles/Fable"));
        bundles.UnloadBundle("Autumn");
        Assert.Equal("Chair", NameOf(Chair));

        // What is there is not fetched twice.
        server.IsOnline = false;
        server.Break("get", Fault.Gone);
        Routine again = bundles.StartRoutine(bundles.LoadBundle("One", isMainThread: true));
        stage.Until(() => again.IsDone);
        Assert.Equal(AssetBundleManager.Status.E_Successful, bundles.AssetBundlesStatus);
        server.IsOnline = true;
        server.Mend();

        // The next run has them all, and downloads a changed one again.
        server.Place("assets/Autumn.zip", TestServer.Zip((ChairFile, """[{ "name": "Stool" }]""")));
        Launch();
        // Forgetting after the launch keeps its own requests out of the count. The single "get" is
        // then the changed Autumn, while One and Two are kept.
        server.Forget();
        Fetch();
        Assert.Single(server.Asked, "get");
        Use("Autumn");
        Assert.Equal("Stool", NameOf(Chair));
    }

    [Theory]
    [InlineData(Fault.DamagedArchive)]
    [InlineData(Fault.ClimbingArchive)]
    [InlineData(Fault.ErrorPage)]
    [InlineData(Fault.Gone)]
    public void Other_bytes_than_the_listed_ones_never_get_in(Fault fault)
    {
        server.Place("assets/first/One.zip", TestServer.Zip((ChairFile, """[{ "name": "Throne" }]""")));
        Launch();
        // The fault comes after the launch, so the game holds the true list and only the archive
        // itself arrives wrong.
        server.Break("get", fault);
        Fetch();
        Use("One");
        Assert.Equal("Chair", NameOf(Chair));
        // The callback runs after a failed download too, so whoever waits for it is not left
        // hanging.
        Assert.Equal((false, true), (bundles.IsBundleCached("One"), isCalled));
        Assert.False(GameFiles.Persistent.FolderExists("Bundles"));
    }

    [Fact]
    public void An_archive_that_leaves_its_folder_is_not_opened_even_if_it_is_listed()
    {
        // No fault is set here, so the archive arrives just as it is listed. Its good entry must
        // stay out along with the climbing one.
        server.Place("assets/One.zip", TestServer.Zip((ChairFile, """[{ "name": "Throne" }]"""), ("../../escaped.txt", "")));
        Launch();
        Fetch();
        Use("One");
        Assert.Equal("Chair", NameOf(Chair));
        Assert.False(GameFiles.Persistent.Exists("escaped.txt"));
    }

    [Fact]
    public void Without_a_connection_the_player_is_asked_and_the_download_starts_again()
    {
        server.Place("assets/first/One.zip", TestServer.Zip(("data/One.json", "{}")));
        Launch();
        stage.Player.userInfo!.firstLaunch = false;
        Launch();
        stage.Until(() => stage.Manager.IsIdleInMenu);
        server.IsOnline = false;
        InternetValidator.Instance.IsInternetAvailable = false;
        Begin();
        // Without a connection the download counts as not started rather than failed, and the
        // player's answer can still set it going.
        Assert.Equal(AssetBundleManager.Status.E_NotStarted, bundles.AssetBundlesStatus);
        stage.Until(() => stage.Hand.Offers("right/button"));
        server.IsOnline = true;
        stage.Hand.Press("right/button");
        stage.Until(() => bundles.IsBundleCached("One"));
    }

    private void Count(int index, int all) => steps.Add(index);

    private void Launch()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
    }

    private void Begin()
    {
        bundles = new Node("AssetBundleManager").Add<AssetBundleManager>();
        bundles.InitAssetBundlesDownload(stage.Manager.owDataHolder.assetBundles, () => isCalled = true);
    }

    private void Fetch()
    {
        Begin();
        // Failure must end the wait as well, since some tests expect nothing else.
        stage.Until(() => bundles.AssetBundlesStatus is AssetBundleManager.Status.E_Successful or AssetBundleManager.Status.E_Failed);
    }

    private void Use(string name)
    {
        Routine routine = bundles.StartRoutine(bundles.LoadBundleOnRunTIme(name, isMainThread: false));
        stage.Until(() => routine.IsDone);
    }

    /// <summary>
    /// The built object's name carries "(Clone)", which is cut off to leave the template's own
    /// name.
    /// </summary>
    private string NameOf(string template) => stage.World.Resources.Load<Template>(template)!.Build().Name.Replace("(Clone)", "");
}
