/*
 * Searches the text of every JSON document under the content folder for quoted picture paths and
 * reports those without a drawing or without the named part. The documents are not parsed, so a
 * path is found wherever it stands in quotes.
 */
using System.Text.RegularExpressions;

namespace Velbrand.Content;

/// <summary>Finds missing pictures that documents refer to by path.</summary>
internal static partial class NameCheck
{
    /// <summary>"Art/devices/camera#head@cells"</summary>
    [GeneratedRegex("\"((?:Art|InGame|MainMenu|Sprites)/[^\"#@]+[^\"#@/])(?:#([^\"@]+))?(?:@([^\"]+))?\"")]
    private static partial Regex Name();

    public static IEnumerable<string> Find(string content, Drawings drawings)
    {
        // Case is ignored in the search, and the value gives the drawing's own spelling for Read.
        // Two drawings that differ only in case would throw here.
        var drawn = drawings.Names.ToDictionary(n => n, StringComparer.OrdinalIgnoreCase);
        foreach (string file in Directory.GetFiles(content, "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            foreach (Match name in Name().Matches(File.ReadAllText(file)).DistinctBy(m => m.Value))
            {
                (string picture, string part) = (name.Groups[1].Value, name.Groups[2].Value);
                // "Art/devices/camera#head@cells" needs the picture and an element with the id
                // "head"; what follows the @ is not checked. Without a # the part is empty and the
                // picture alone counts.
                string? fault = !drawn.TryGetValue(picture, out string? own) ? $"there is no picture \"{picture}\""
                    : part != "" && drawings.Read(own).Root.Descendants().All(e => e.Attribute("id")?.Value != part) ? $"{picture} has no part \"{part}\""
                    : null;
                if (fault is not null)
                    yield return $"{Path.GetRelativePath(content, file).Replace('\\', '/')}: {fault}";
            }
    }
}
