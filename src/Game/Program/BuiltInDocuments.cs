namespace Velbrand;

/// <summary>
/// The documents that come with the game, read as text by the path the game knows them by:
/// <c>World.Current.Resources.Load&lt;string&gt;("DataFiles/AllEpisods")</c>.
/// </summary>
public sealed class BuiltInDocuments(ContentFolder content)
{
    // Left: how the paths in the game begin. Right: the folder in the content. The first match counts.
    private static readonly (string Path, string Folder)[] Places =
    [
        ("DataFiles/Localisation/", "texts/"),
        ("DataFiles/DefaultFiles/", "data/DefaultSession/"),
        ("DataFiles/", "data/"),
    ];

    private const string Catalogue = "datafiles/refinedgameinfo", GameInfo = "data/GameInfo.json", Episodes = "data/AllEpisods.json";

    /// <summary>Weapons, levels and prices, in the form in which the game keeps those of a server. Making it takes a moment.</summary>
    private readonly string? catalogue =
        content.Has(GameInfo) ? JsonFields.Write(new OWDataRefiner().Refine(content.ReadText(GameInfo), content.ReadText(Episodes))) : null;

    public void AddTo(Resources resources) =>
        resources.Read(path => path == Catalogue ? catalogue : Locate(path) is { } file && content.Has(file) ? content.ReadText(file) : null);

    private static string? Locate(string path)
    {
        foreach (var place in Places)
        {
            if (path.StartsWith(place.Path, StringComparison.OrdinalIgnoreCase))
                return $"{place.Folder}{path[place.Path.Length..]}.json";
        }
        return null;
    }
}
