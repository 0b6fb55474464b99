using System.Text.Json;

namespace Velbrand.Content;

/// <summary>Reads documents with comments and trailing commas; errors name the file.</summary>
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
            throw new InvalidDataException($"{NameOf(file)}, line {wrong.LineNumber + 1}: {wrong.Message.Split(" LineNumber:")[0]}");
        }
    }

    /// <summary>Reads a document and passes it on; errors in its form are reported with the document's name.</summary>
    public static T Use<T>(string file, Func<JsonElement, T> use)
    {
        try
        {
            return use(Read(file));
        }
        catch (InvalidOperationException wrong)
        {
            throw new InvalidDataException($"{NameOf(file)}: {wrong.Message}");
        }
    }

    /// <summary>"rooms/level1.json"</summary>
    private static string NameOf(string file) => $"{Path.GetFileName(Path.GetDirectoryName(file))}/{Path.GetFileName(file)}";

    public static JsonElement Need(this JsonElement element, string name) =>
        element.TryGetProperty(name, out JsonElement value) ? value : throw new InvalidOperationException($"\"{name}\" is missing");

    /// <summary>The text in a field, or a default when the field is missing.</summary>
    public static string Text(this JsonElement element, string name, string usual) =>
        element.TryGetProperty(name, out JsonElement value) ? value.GetString()! : usual;

    public static IEnumerable<string> Texts(this JsonElement element, string name) =>
        element.TryGetProperty(name, out JsonElement list) ? list.EnumerateArray().Select(t => t.GetString()!) : [];
}
