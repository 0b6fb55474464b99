namespace Velbrand;

public sealed partial class OWDataHolder
{
    public EpisodeModel? GetEpisode(string objectCode) => First(episodes, objectCode);

    /// <summary>A level by its code, such as "L3". The campaign wins over the built-in levels.</summary>
    public LevelModel? GetLevel(string levelCode) => FirstLevel(episodes, levelCode) ?? FirstLevel(localEpisodes, levelCode);

    /// <summary>A level of the campaign by the name of its layout.</summary>
    public LevelModel? GetLevelWithPrefabName(string prefabName) =>
        episodes.SelectMany(episode => episode.AllLevels).FirstOrDefault(level => level.prefabName == prefabName);

    public StoreModel? GetStoreByObjectCode(string objectCode) => First(storeInfo, objectCode);

    private static LevelModel? FirstLevel(List<EpisodeModel> episodes, string levelCode)
    {
        foreach (EpisodeModel episode in episodes)
        {
            if (First(episode.AllLevels, levelCode) is { } level)
                return level;
        }
        return null;
    }
}
