namespace Velbrand;

/// <summary>The level in the scene, as the tools for level authors see it.</summary>
internal static class EditedLevel
{
    private const string Folder = "LocalDB/Levels", Copied = "(Clone)";
    private const int MostCopies = 29;

    public static MissionBaseLoader? Loader => World.Current.FindFirst<MissionBaseLoader>();

    public static string Name => GameManager.Instance.CurrentBaseName is { Length: > 0 } name ? name : Loader?.levelname ?? "";

    public static Node? Layout => World.Current.Find(Name) ?? World.Current.Find(Name + Copied);

    /// <summary>The stored data about this level; null when it does not exist or cannot be read.</summary>
    public static T? Read<T>(string kind) where T : class
    {
        string text = PathOf(kind) is { } path && GameFiles.Persistent.Exists(path) ? GameFiles.Persistent.ReadText(path) : "";
        if (text.Length == 0)
            return null;
        if (JsonFields.TryRead(text, out T record, out string fault))
            return record;
        Log.Write(fault);
        return null;
    }

    public static void Write<T>(string kind, T record)
    {
        if (PathOf(kind) is { } path)
            GameFiles.Persistent.WriteText(path, JsonFields.Write(record));
    }

    /// <summary>Without the number that a copied object gets: "Crate (12)" is a "Crate".</summary>
    public static string WithoutNumber(string name)
    {
        for (int i = 1; i <= MostCopies; i++)
            name = name.Replace($" ({i})", "", StringComparison.Ordinal);
        return name;
    }

    /// <summary>The name may come from downloaded data.</summary>
    private static string? PathOf(string kind) => Name is { Length: > 0 } name && name.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '_')
        ? $"{Folder}/{name}_{kind}.json" : null;
}
