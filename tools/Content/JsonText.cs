using System.Text.Json;

namespace Velbrand.Content;

/// <summary>Reads documents as people write them, with comments and a comma too many; a mistake names its file.</summary>
internal static class JsonText
{
    private static readonly JsonDocumentOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public static JsonElement Read(string file)
    {
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllBytes(file), options);
            return document.RootElement.Clone();
        }
        catch (JsonException wrong)
        {
            throw new InvalidDataException($"{Path.GetFileName(file)}: {wrong.Message}");
        }
    }

    /// <summary>A text of an object, or what it is when nobody has written it.</summary>
    public static string Text(this JsonElement element, string name, string usual) =>
        element.TryGetProperty(name, out var value) ? value.GetString()! : usual;

    public static IEnumerable<string> Texts(this JsonElement element, string name) =>
        element.TryGetProperty(name, out var list) ? list.EnumerateArray().Select(t => t.GetString()!) : [];
}
