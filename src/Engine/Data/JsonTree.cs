using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>
/// JSON as plain dictionaries and lists: objects are <c>Dictionary&lt;string, object?&gt;</c>, arrays <c>List&lt;object?&gt;</c>,
/// the rest text, bool, long, double or null. Trees are shared, not copied: what is changed in one is changed for every holder.
/// </summary>
public static class JsonTree
{
    /// <summary>Opens a document that people write: comments and a comma too many do no harm.</summary>
    public static JsonDocument Open(string text) => JsonDocument.Parse(text, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });

    /// <summary>Reads a document, as tolerant as <see cref="Open"/>; text that is damaged gives false and says where.</summary>
    public static bool TryRead(string? text, out object? tree, out string error)
    {
        tree = null;
        error = "";
        try
        {
            var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(text ?? ""), new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            reader.Read();
            tree = Value(ref reader);
            // Anything behind the first value makes the reader throw.
            while (reader.Read())
            {
            }
            return true;
        }
        // The second kind comes from texts with half a character in them.
        catch (Exception fault) when (fault is JsonException or InvalidOperationException)
        {
            tree = null;
            error = fault.Message;
            return false;
        }
    }

    /// <summary>The document as a tree; null when it is damaged, which is logged.</summary>
    public static object? Read(string? text)
    {
        if (!TryRead(text, out object? tree, out string? error))
            Log.Write($"JSON cannot be read: {error}");
        return tree;
    }

    public static string Write(object? tree)
    {
        using var buffer = new MemoryStream();
        using (var writer = new Utf8JsonWriter(buffer, new JsonWriterOptions { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
            Write(writer, tree);
        return Encoding.UTF8.GetString(buffer.GetBuffer(), 0, (int)buffer.Length);
    }

    /// <summary>A single value as text, numbers in invariant form; null becomes empty.</summary>
    public static string Text(object? value) => value switch
    {
        null => "",
        string text => text,
        bool flag => flag ? "true" : "false",
        Dictionary<string, object?> or List<object?> => Write(value),
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        _ => value.ToString() ?? "",
    };

    private static object? Value(ref Utf8JsonReader reader)
    {
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var fields = new Dictionary<string, object?>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    string key = reader.GetString()!;
                    reader.Read();
                    fields[key] = Value(ref reader);
                }
                return fields;
            case JsonTokenType.StartArray:
                var items = new List<object?>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                    items.Add(Value(ref reader));
                return items;
            case JsonTokenType.String:
                return reader.GetString();
            case JsonTokenType.Number:
                return reader.TryGetInt64(out long whole) ? whole : reader.GetDouble();
            case JsonTokenType.True:
                return true;
            case JsonTokenType.False:
                return false;
            default:
                return null;
        }
    }

    private static void Write(Utf8JsonWriter writer, object? value)
    {
        switch (value)
        {
            case Dictionary<string, object?> fields:
                writer.WriteStartObject();
                foreach ((string? key, object? field) in fields)
                {
                    writer.WritePropertyName(key);
                    Write(writer, field);
                }
                writer.WriteEndObject();
                break;
            case List<object?> items:
                writer.WriteStartArray();
                foreach (object? item in items)
                    Write(writer, item);
                writer.WriteEndArray();
                break;
            case JsonRecord record:
                Write(writer, record.Fields);
                break;
            case string text:
                writer.WriteStringValue(text);
                break;
            case bool flag:
                writer.WriteBooleanValue(flag);
                break;
            case int whole:
                writer.WriteNumberValue(whole);
                break;
            case long whole:
                writer.WriteNumberValue(whole);
                break;
            // JSON knows no infinity: a number gone wrong must not cost the whole document.
            case float real when float.IsFinite(real):
                writer.WriteNumberValue(real);
                break;
            case double real when double.IsFinite(real):
                writer.WriteNumberValue(real);
                break;
            case null or float or double:
                writer.WriteNullValue();
                break;
            default:
                throw new ArgumentException($"A {value.GetType().Name} has no JSON form");
        }
    }
}
