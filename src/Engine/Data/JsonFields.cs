/*
 * Serializes typed records with System.Text.Json, using one set of options for both directions.
 * When the serializer first meets a type, KeepStoredMembers strips the properties that have no
 * storage of their own, so the remaining members take part in reading and writing alike. Vectors
 * go through two small converters that share ReadParts and WriteParts. Parse failures leave Read
 * as FormatException, which TryRead turns into a result and a message.
 */
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Velbrand.Engine;

/// <summary>
/// Plain records to JSON and back by the names of their public fields and automatic properties. A missing key keeps the
/// record's own default, unknown keys are ignored, enumerations are numbers, vectors {"x", "y"} or {"x", "y", "z"}.
/// </summary>
public static class JsonFields
{
    /// <summary>
    /// Plain float members that are NaN or infinite are written as strings such as "NaN" and read
    /// back from them. Vectors do not follow this rule, because their converters write the numbers
    /// themselves.
    /// </summary>
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters = { new Vector2Form(), new Vector3Form() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepStoredMembers } },
    };

    /// <summary>Reads a record; throws <see cref="FormatException"/> that names the place when the text does not fit.</summary>
    public static T Read<T>(string text)
    {
        try
        {
            // The text "null" is valid JSON but yields no record, so it is reported like damaged
            // text.
            return JsonSerializer.Deserialize<T>(text, Options) ?? throw new FormatException($"{typeof(T).Name}: the text is null");
        }
        catch (JsonException fault)
        {
            throw new FormatException($"{typeof(T).Name}: {fault.Message}", fault);
        }
    }

    /// <summary>
    /// Relies on Read to turn JsonException into FormatException; other exceptions pass through. On
    /// failure the record is the type's default, which is null for a class.
    /// </summary>
    public static bool TryRead<T>(string text, out T record, out string error)
    {
        try
        {
            record = Read<T>(text);
            error = "";
            return true;
        }
        catch (FormatException fault)
        {
            record = default!;
            error = fault.Message;
            return false;
        }
    }

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Options);

    // Computed properties hold nothing of their own: written, they would only repeat or overwrite the fields behind them.
    private static void KeepStoredMembers(JsonTypeInfo type)
    {
        // Runs backwards because RemoveAt shifts the later entries down, and a forward loop would
        // skip one after each removal.
        for (int i = type.Properties.Count - 1; i >= 0; i--)
        {
            if (type.Properties[i].AttributeProvider is PropertyInfo property && !IsStored(property))
                type.Properties.RemoveAt(i);
        }
    }

    /// <summary>
    /// Looks for the field that the C# compiler creates behind an automatic property, such as
    /// &lt;Speed&gt;k__BackingField for Speed. The declaring type is asked because a derived type
    /// does not show the private fields of its base. A property over a hand-written field counts as
    /// computed.
    /// </summary>
    private static bool IsStored(PropertyInfo property) =>
        property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic) is not null;

    private sealed class Vector2Form : JsonConverter<Vector2>
    {
        public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            (float x, float y, float _) = ReadParts(ref reader);
            return new Vector2(x, y);
        }

        public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
            WriteParts(writer, ("x", value.X), ("y", value.Y));
    }

    private sealed class Vector3Form : JsonConverter<Vector3>
    {
        public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            (float x, float y, float z) = ReadParts(ref reader);
            return new Vector3(x, y, z);
        }

        public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options) =>
            WriteParts(writer, ("x", value.X), ("y", value.Y), ("z", value.Z));
    }

    /// <summary>
    /// A part that is NaN or infinite becomes 0, since WriteNumber throws on such values.
    /// </summary>
    private static void WriteParts(Utf8JsonWriter writer, params ReadOnlySpan<(string Name, float Value)> parts)
    {
        writer.WriteStartObject();
        foreach ((string name, float value) in parts)
            writer.WriteNumber(name, float.IsFinite(value) ? value : 0);
        writer.WriteEndObject();
    }

    /// <summary>
    /// Takes the parts in any order and leaves absent ones at 0. It must end on the closing brace
    /// of the vector, where the serializer expects a converter to stop.
    /// </summary>
    private static (float X, float Y, float Z) ReadParts(ref Utf8JsonReader reader)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
            throw new JsonException("A vector is {\"x\": .., \"y\": ..}");
        float x = 0, y = 0, z = 0;
        while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
        {
            string? name = reader.GetString();
            reader.Read();
            switch (name)
            {
                case "x":
                    x = reader.GetSingle();
                    break;
                case "y":
                    y = reader.GetSingle();
                    break;
                case "z":
                    z = reader.GetSingle();
                    break;
                default:
                    // Passes over a whole nested value: in {"x": 1, "w": [2, 3], "y": 4} the loop
                    // goes on at "y" instead of taking 2 for a name.
                    reader.Skip();
                    break;
            }
        }
        return (x, y, z);
    }
}
