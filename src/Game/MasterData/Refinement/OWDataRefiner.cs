namespace Velbrand;

/// <summary>
/// Turns the game-info document into the master data. The order of the steps matters: the security room comes first, since
/// its number of levels is the length of the other items' tables, and the weapons before the account levels that unlock them.
/// </summary>
public sealed partial class OWDataRefiner : Component
{
    private const string GameInfoFile = "GameInfo/GameInfo.json";
    private const string BuiltInEpisodes = "DataFiles/AllEpisods";

    /// <summary>
    /// Refines the downloaded document, puts the result in use and stores it. When that fails, the old master data stays and
    /// the answer is false.
    /// </summary>
    public bool RefineGameInfo()
    {
        try
        {
            string document = GameFiles.Persistent.ReadText(GameInfoFile);
            OWDataHolder holder = Refine(document, World.Resources.Load<string>(BuiltInEpisodes) ?? "{}");
            AddNewChapters(GameInfoNode.Parse(document, "GameInfo"), holder);
            OWDataHolder.SaveToFile(holder);
            Preferences.Player.Set("battleTime", holder.masterValues!.battleTime);
            GameManager.Instance.owDataHolder = holder;
            return true;
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            Log.Write($"The game info cannot be used: {fault.Message}");
            return false;
        }
    }

    /// <summary>A document full of things that only later versions know still says whether this one may be played.</summary>
    public static void ReadSupportedVersions(OWDataHolder holder)
    {
        JsonRecord values = JsonRecord.Parse(GameFiles.Persistent.ReadText(GameInfoFile)).Record("masterValues");
        if (holder.masterValues is { } master)
            (master.supportedAppVersions, master.forceUpdateCheckAndroid) = (values.Text("supportedVersions"), values.Int("forceUpdateAndroid"));
    }

    /// <summary>Makes the master data; throws a <see cref="FormatException"/> that names the place when the document is unfit.</summary>
    public OWDataHolder Refine(string gameInfo, string builtInEpisodes)
    {
        var info = GameInfoNode.Parse(gameInfo, "GameInfo");
        var holder = new OWDataHolder();
        CreateSecurityRoomsFromGameInfo(info, holder);
        CreateRoomsFromGameInfo(info, holder);
        CreatePortalsFromGameInfo(info, holder);
        CreateDefenceItemsFromGameInfo(info, holder);
        CreateResourceObjectsFromGameInfo(info, holder);
        CreateStaticObjectsFromGameInfo(info, holder);
        CreateGuardsFromGameInfo(info, holder);
        CreateArmoryFromGameInfo(info, holder);
        CreateStoreFromGameInfo(info, holder);
        CreateEpisodeFromGameInfo(GameInfoNode.Parse(builtInEpisodes, "AllEpisods"), holder);
        CreatePvpLootValuesFromGameInfo(info, holder);
        CreateMasterValuesFromGameInfo(info, holder);
        CreatePvpSearchValuesFromGameInfo(info, holder);
        CreatePvpDeathBonusValuesFromGameInfo(info, holder);
        CreateQuestsFromGameInfo(info, holder);
        CreateLevelsFromGameInfo(info, holder);
        CreateSpecialPacksFromGameInfo(info, holder);
        CreateEpisodeFromServerInfo(info, holder);
        CreateStoreIntelPacksFromGameInfo(info, holder);
        CreateSpecialRoomsFromGameInfo(info, holder);
        CreateColorCostsFromGameInfo(info, holder);
        CreateAssetBundlesInfo(info, holder);
        CreateSpinWheelRewardsFromGameInfo(info, holder);
        CreateCollectiblesFromGameInfo(info, holder);
        return holder;
    }

    /// <summary>The first group of a category; null when the document has none.</summary>
    public static GameInfoNode? GetEntityInfoWithCategoryCode(GameInfoNode info, string categoryCode) =>
        info.List("entityGroups").Find(group => group.Quoted("code") == categoryCode);

    private static List<GameInfoNode> AllEntities(GameInfoNode info, string categoryCode) =>
        GetEntityInfoWithCategoryCode(info, categoryCode)?.List("entities")
        ?? throw new FormatException($"GameInfo: the group \"{categoryCode}\" is missing");

    /// <summary>The entities that are switched on. Only the text "1" does that, a number does not.</summary>
    private static IEnumerable<GameInfoNode> Entities(GameInfoNode info, string categoryCode) =>
        AllEntities(info, categoryCode).Where(IsUsable);

    private static bool IsUsable(GameInfoNode entity) => Invariant.Int(entity.Quoted("status")) == 1;
}
