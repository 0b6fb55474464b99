namespace Velbrand.Engine;

/// <summary>Small settings by key, kept at once in a file beside the game's folder. Unset ones read 0 or empty.</summary>
public sealed class Preferences
{
    private const string FileName = "Preferences.json";

    [ThreadStatic] private static Preferences? player;

    private readonly GameFiles files;
    private JsonRecord values;

    /// <summary>The player's own preferences. They belong to the thread, like the world.</summary>
    public static Preferences Player
    {
        get => player ??= new Preferences(new GameFiles(GameFiles.UserFolder));
        set => player = value;
    }

    public Preferences(GameFiles files)
    {
        this.files = files;
        values = JsonRecord.Parse(files.ReadSaved(FileName, JsonRecord.IsSound) ?? "{}");
    }

    public bool Has(string key) => values.Has(key);

    public int Int(string key) => values.Int(key);

    public string Text(string key) => values.Text(key);

    public void Set(string key, int value)
    {
        values.Put(key, value);
        Save();
    }

    public void Set(string key, string value)
    {
        values.Put(key, value);
        Save();
    }

    /// <summary>Puts the number of one owner away under his name, and that of the next one in its place.</summary>
    public void ChangeOwner(string key, string from, string to)
    {
        Set($"{key} {from}", Int(key));
        Set(key, Int($"{key} {to}"));
    }

    /// <summary>Gives the number to everybody who has put that other one away, and has none of his own.</summary>
    public void Share(string key, string other)
    {
        foreach (string away in values.Keys.Where(known => known.StartsWith($"{other} ", StringComparison.Ordinal)).ToArray())
            if (key + away[other.Length..] is var own && !Has(own))
                Set(own, Int(key));
    }

    /// <param name="kept">Whether the preference with that key stays; null: none does.</param>
    public void DeleteAll(Func<string, bool>? kept = null)
    {
        values = new JsonRecord(values.Fields.Where(field => kept?.Invoke(field.Key) is true).ToDictionary());
        if (values.Keys.Any())
            Save();
        else
            files.Delete(FileName);
    }

    private void Save() => files.WriteText(FileName, values.ToString());
}
