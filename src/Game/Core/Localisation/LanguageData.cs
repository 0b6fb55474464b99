namespace Velbrand;

/// <summary>The texts of a language pack, each with the key of the same number.</summary>
public sealed class LanguageData
{
    public string Language = "";
    public string[] KeyList = [], ValueList = [];

    public IEnumerable<LanguagePair> Pairs => KeyList.Zip(ValueList, static (key, text) => new LanguagePair(key, text));

    public static implicit operator JsonRecord(LanguageData pack) => new JsonRecord()
        .Put("Language", pack.Language)
        .Put("Keys", pack.KeyList)
        .Put("Values", pack.ValueList);

    /// <summary>Reads a pack in either form: each text beside its key, or one list of keys and one of texts.</summary>
    public static explicit operator LanguageData(JsonRecord json)
    {
        JsonRecord texts = json.Record("Texts");
        return new()
        {
            Language = json.Text("Language"),
            KeyList = [.. texts.Keys, .. json.Texts("Keys")],
            ValueList = [.. texts.Keys.Select(texts.Text), .. json.Texts("Values")],
        };
    }
}

public sealed record LanguagePair(string Key, string Value);
