/*
 * Lets a recipe value be a JSON number or a string. A number is first turned into text, with a
 * decimal point whatever the machine's language, so the type's own Parse handles both. Writing is
 * not supported.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velbrand.Sounds;

/// <summary>Values that stand in recipes as a number or a short text.</summary>
internal interface IFromText<T>
{
    static abstract T Parse(string text);
}

internal sealed class FromText<T> : JsonConverter<T> where T : IFromText<T>
{
    public override T Read(ref Utf8JsonReader json, Type type, JsonSerializerOptions options) =>
        T.Parse(json.TokenType == JsonTokenType.Number
            ? json.GetDouble().ToString(CultureInfo.InvariantCulture)
            : json.GetString()!);

    public override void Write(Utf8JsonWriter json, T value, JsonSerializerOptions options) => throw new NotSupportedException();
}
