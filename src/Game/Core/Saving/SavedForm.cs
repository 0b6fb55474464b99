using System.Runtime.CompilerServices;

namespace Velbrand;

/// <summary>
/// The saved form of a record, each key named once: written in the order given, read by name. A key that a document lacks
/// reads as 0, false, empty text or an empty list, whatever the record was made with.
/// </summary>
internal sealed class SavedForm<T>
{
    public delegate ref TField Field<TField>(T record);

    private readonly List<(Action<T, JsonRecord> Write, Action<JsonRecord, T> Read)> keys = [];

    public SavedForm<T> Text(string key, Field<string> field) =>
        Key((record, json) => json.Put(key, field(record)), (json, record) => field(record) = json.Text(key));

    public SavedForm<T> Flag(string key, Field<bool> field) =>
        Key((record, json) => json.Put(key, field(record)), (json, record) => field(record) = json.Flag(key));

    public SavedForm<T> Int(string key, Field<int> field) =>
        Key((record, json) => json.Put(key, field(record)), (json, record) => field(record) = json.Int(key));

    public SavedForm<T> Long(string key, Field<long> field) =>
        Key((record, json) => json.Put(key, field(record)), (json, record) => field(record) = json.Long(key));

    public SavedForm<T> Float(string key, Field<float> field) =>
        Key((record, json) => json.Put(key, field(record)), (json, record) => field(record) = json.Float(key));

    /// <summary>A vector as one text with commas.</summary>
    public SavedForm<T> Vector(string key, Field<Vector3> field) =>
        Key((record, json) => json.Put(key, Utility.SerializeVector3(field(record))),
            (json, record) => field(record) = json.Text(key) is { Length: > 0 } text ? Utility.DeserializeVector3(text) : default);

    /// <summary>A flat vector in the same form, with an empty third place.</summary>
    public SavedForm<T> Vector(string key, Field<Vector2> field) =>
        Key((record, json) => json.Put(key, Utility.SerializeVector3(new Vector3(field(record), 0))),
            (json, record) => field(record) = json.Text(key) is { Length: > 0 } text && Utility.DeserializeVector3(text) is var vector
                ? new Vector2(vector.X, vector.Y)
                : default);

    /// <summary>An enumeration as its number.</summary>
    public SavedForm<T> Number<TEnum>(string key, Field<TEnum> field) where TEnum : struct, Enum =>
        Key((record, json) => json.Put(key, (int)(object)field(record)),
            (json, record) => field(record) = (TEnum)Enum.ToObject(typeof(TEnum), json.Int(key)));

    /// <summary>An enumeration as the name of its member; an unknown name reads as the zero member.</summary>
    public SavedForm<T> Name<TEnum>(string key, Field<TEnum> field) where TEnum : struct, Enum =>
        Key((record, json) => json.Put(key, field(record).ToString()),
            (json, record) => field(record) = Enum.TryParse(json.Text(key), out TEnum value) ? value : default);

    public SavedForm<T> Texts(string key, Field<List<string>> field) =>
        Key((record, json) => json.Put(key, field(record)), (json, record) => field(record) = json.Texts(key));

    public SavedForm<T> Ints(string key, Field<List<int>> field) =>
        Key((record, json) => json.Put(key, field(record)), (json, record) => field(record) = json.Ints(key));

    /// <summary>Each entry is written with the values of later versions that it was read with.</summary>
    public SavedForm<T> List<TItem>(string key, Field<List<TItem>> field, Func<TItem, JsonRecord> write, Func<JsonRecord, TItem> read)
        where TItem : class
    {
        var documents = new ConditionalWeakTable<TItem, JsonRecord>();
        return Key((record, json) => json.Put(key, field(record).Select(Write)), (json, record) => field(record) = [.. json.Records(key).Select(Read)]);

        JsonRecord Write(TItem item) => documents.TryGetValue(item, out JsonRecord? document) ? write(item).Complete(document) : write(item);

        TItem Read(JsonRecord document)
        {
            TItem item = read(document);
            documents.Add(item, document);
            return item;
        }
    }

    /// <summary>Adds the keys to what <paramref name="json"/> holds already.</summary>
    public JsonRecord Write(T record, JsonRecord? json = null)
    {
        json ??= new JsonRecord();
        foreach ((Action<T, JsonRecord> write, Action<JsonRecord, T> _) in keys)
            write(record, json);
        return json;
    }

    public T Read(JsonRecord json, T record)
    {
        foreach ((Action<T, JsonRecord> _, Action<JsonRecord, T> read) in keys)
            read(json, record);
        return record;
    }

    private SavedForm<T> Key(Action<T, JsonRecord> write, Action<JsonRecord, T> read)
    {
        keys.Add((write, read));
        return this;
    }
}
