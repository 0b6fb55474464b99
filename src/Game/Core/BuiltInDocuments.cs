namespace Velbrand;

/// <summary>
/// The documents that come with the game, read as text by the path the game knows them by:
/// <c>World.Current.Resources.Load&lt;string&gt;("DataFiles/AllEpisods")</c>.
/// </summary>
public static class BuiltInDocuments
{
    // Left: how the paths in the game begin. Right: the folder in the content. The first match counts.
    private static readonly (string Path, string Folder)[] Places =
    [
        ("DataFiles/Localisation/", "texts/"),
        ("DataFiles/DefaultFiles/", "data/DefaultSession/"),
        ("DataFiles/", "data/"),
    ];

    public static void AddTo(Resources resources, ContentFolder content) =>
        resources.Read(path => Locate(path) is { } file && content.Has(file) ? content.ReadText(file) : null);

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
