/*
 * Reads one JSON recipe file into named tables of clips, instruments, materials and more. Sections
 * left out keep their empty defaults; only Family is null then. Read is the way in, and it turns
 * parse errors into a RecipeException that starts with the file name.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velbrand.Sounds;

/// <summary>One recipe file. A file may hold any of these.</summary>
public sealed class Book
{
    public string About { get; init; } = "";
    public Family? Family { get; init; }
    public Dictionary<string, ClipRecipe> Clips { get; init; } = [];
    public Dictionary<string, Layer[]> Instruments { get; init; } = [];
    public Dictionary<string, Player> Band { get; init; } = [];
    public Dictionary<string, Material> Materials { get; init; } = [];
    public Dictionary<string, string> Vowels { get; init; } = [];
    public Dictionary<string, RoomRecipe> Rooms { get; init; } = [];

    /// <summary>
    /// The web defaults expect camelCase names, here matched by exact case. An unknown key fails
    /// instead of being ignored, so a misspelt setting shows up.
    /// </summary>
    private static readonly JsonSerializerOptions Strict = new(JsonSerializerDefaults.Web)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        PropertyNameCaseInsensitive = false,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    public static Book Read(string path)
    {
        try
        {
            return JsonSerializer.Deserialize<Book>(File.ReadAllText(path), Strict)!;
        }
        catch (Exception e) when (e is JsonException or FormatException)
        {
            throw new RecipeException($"{Path.GetFileName(path)}: {e.Message}");
        }
    }
}

public sealed class RecipeException(string message) : Exception(message);
