using System.Text;

namespace Velbrand.Engine;

/// <summary>
/// One folder of files that the game may use, and nothing outside it. Paths are relative to the folder, or absolute and
/// inside it. A write replaces the whole file or leaves the old one as it was, whenever the program is stopped, and keeps
/// the text before it as the last good copy. What the disk refuses is kept in memory and tried again with every later write.
/// </summary>
public sealed partial class GameFiles
{
    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false);

    [ThreadStatic] private static GameFiles? persistent;
    [ThreadStatic] private static GameFiles? streaming;

    private readonly string prefix;
    private readonly bool isReadOnly;

    /// <summary>What is not on the disk yet, by absolute path and in the order of the saves; null: to be deleted.</summary>
    private readonly OrderedDictionary<string, byte[]?> unsaved = [];

    /// <summary>Files that could be neither read nor set aside yet, because another program holds them.</summary>
    private readonly HashSet<string> unread = [];

    /// <summary>What was damaged, and its copy too.</summary>
    private readonly HashSet<string> lost = [];

    /// <summary>What the game writes: "VelbrandDoc" in the player's own data folder. Belongs to the thread, like the world.</summary>
    public static GameFiles Persistent
    {
        get => persistent ??= new(Path.Combine(UserFolder, "VelbrandDoc"));
        set => persistent = value;
    }

    /// <summary>What is delivered with the game as plain files, such as videos.</summary>
    public static GameFiles Streaming
    {
        get => streaming ??= new(Path.Combine(AppContext.BaseDirectory, "Streaming"), isReadOnly: true);
        set => streaming = value;
    }

    /// <summary>The player's own data folder; the variable VELBRAND_DATA names another one.</summary>
    public static string UserFolder => Environment.GetEnvironmentVariable("VELBRAND_DATA") is { Length: > 0 } folder
        ? Path.GetFullPath(folder)
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify), "Velbrand");

    public GameFiles(string root, bool isReadOnly = false)
    {
        Root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(root));
        prefix = Root + Path.DirectorySeparatorChar;
        this.isReadOnly = isReadOnly;
    }

    public string Root { get; }

    /// <summary>Neither the saved file nor its last good copy could be read.</summary>
    public bool HasLost(string path) => lost.Contains(Resolve(path));

    /// <summary>The absolute path; refuses one that leaves the folder.</summary>
    public string Resolve(string path)
    {
        string full = Path.GetFullPath(Path.Combine(Root, path));
        if (full != Root && !full.StartsWith(prefix, StringComparison.Ordinal))
            throw new UnauthorizedAccessException($"\"{path}\" lies outside {Root}");
        return full;
    }

    public bool Exists(string path)
    {
        string file = Resolve(path);
        if (IsUnsaved(file, out byte[]? kept))
            return kept is not null;
        NoteMissed(file);
        return SavedFile.Exists(file);
    }

    public bool FolderExists(string path)
    {
        writing?.Wait();
        return Directory.Exists(Resolve(path));
    }

    /// <summary>The length in bytes, 0 for a missing file.</summary>
    public long Length(string path) =>
        !Exists(path) ? 0 : IsUnsaved(Resolve(path), out byte[]? kept) ? kept!.Length : new FileInfo(Resolve(path)).Length;

    public string ReadText(string path) => Text(ReadBytes(path));

    public byte[] ReadBytes(string path) => Exists(path)
        ? IsUnsaved(Resolve(path), out byte[]? kept) ? kept! : File.ReadAllBytes(Resolve(path))
        : throw new FileNotFoundException($"there is no {path}", path);

    /// <summary>False for a damaged file, though its last good copy could take its place.</summary>
    public bool IsWhole(string path, Func<string, bool> isSound) =>
        !Exists(path) || IsUnsaved(Resolve(path), out _) || (TryRead(Resolve(path)) is { } text && isSound(text));

    /// <summary>
    /// The text of a saved file, or of its last good copy when <paramref name="isSound"/> refuses it; null when there is
    /// neither. A refused file is set aside, never overwritten.
    /// </summary>
    public string? ReadSaved(string path, Func<string, bool> isSound)
    {
        string file = Resolve(path);
        if (!Exists(path))
            return null;
        if (IsUnsaved(file, out byte[]? kept))
            return Text(kept!);
        if (TryRead(file) is { } text && isSound(text))
            return text;

        string? last = TryRead(SavedFile.LastOf(file)) is { } copy && isSound(copy) ? copy : null;
        Log.Write($"{path} is damaged and set aside; {(last is null ? "there is no good copy of it" : "its last good copy takes its place")}");
        byte[]? good = last is null ? null : Utf8.GetBytes(last);
        if (good is null)
            lost.Add(file);
        if (!Try(() => SavedFile.Mend(file, good)))
            lock (unsaved)
            {
                unsaved[file] = good;
                unread.Add(file);
            }
        return last;
    }

    public void WriteText(string path, string text) => WriteBytes(path, Utf8.GetBytes(text));

    public void WriteBytes(string path, ReadOnlySpan<byte> bytes)
    {
        string file = ToWrite(path);
        lock (unsaved)
            unsaved[file] = bytes.ToArray();
        Save();
    }

    /// <summary>Removes a file with its copies; a missing one is no error.</summary>
    public void Delete(string path)
    {
        string file = ToWrite(path);
        lock (unsaved)
        {
            // An older save of it may wait in front of others.
            unsaved.Remove(file);
            unsaved.Add(file, null);
            unread.Remove(file);
        }
        lost.Remove(file);
        Save();
    }

    /// <summary>Removes a folder with all it holds; a missing one is no error.</summary>
    public void DeleteFolder(string path)
    {
        string folder = ToWrite(path);
        writing?.Wait();
        foreach (string file in unsaved.Keys.Where(file => IsBelow(file, folder)).ToList())
            unsaved.Remove(file);
        unread.RemoveWhere(file => IsBelow(file, folder));
        lost.RemoveWhere(file => IsBelow(file, folder));
        if (Directory.Exists(folder) && !Try(() => Directory.Delete(folder, recursive: true)))
            Try(() => Forget(Directory.GetFiles(folder, "*", SearchOption.AllDirectories)));

        void Forget(string[] files)
        {
            foreach (string file in files)
                unsaved[file] = null;
        }
    }

    /// <summary>Makes the folder and its parents where they are missing.</summary>
    public void CreateFolder(string path)
    {
        string folder = ToWrite(path);
        // Where it cannot be made, the first write into it will tell.
        Try(() => Directory.CreateDirectory(folder));
    }

    private string ToWrite(string path) =>
        isReadOnly ? throw new UnauthorizedAccessException($"{Root} is read-only") : Resolve(path);

    private static bool IsBelow(string file, string folder) => file.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal);

    private static string Text(byte[] bytes) => Utf8.GetString(bytes);

    private string? TryRead(string file)
    {
        string? text = null;
        Try(() => SavedFile.OnceFree(() => text = File.Exists(file) ? File.ReadAllText(file, Utf8) : null));
        return text;
    }
}
