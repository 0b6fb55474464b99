using System.Text;

namespace Velbrand.Engine;

/// <summary>
/// One folder of files that the game may use, and nothing outside it. Paths are relative to the folder, or absolute and
/// inside it. A write replaces the whole file or leaves the old one as it was, whenever the program is stopped, and keeps
/// the text before it as the last good copy.
/// </summary>
public sealed class GameFiles
{
    private const string NewEnding = ".new";
    private const string LastEnding = ".last";
    private const string DamagedEnding = ".damaged";
    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false);

    [ThreadStatic] private static GameFiles? persistent;
    [ThreadStatic] private static GameFiles? streaming;

    private readonly string prefix;
    private readonly bool isReadOnly;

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

    /// <summary>The absolute path; refuses one that leaves the folder.</summary>
    public string Resolve(string path)
    {
        var full = Path.GetFullPath(Path.Combine(Root, path));
        if (full != Root && !full.StartsWith(prefix, StringComparison.Ordinal))
            throw new UnauthorizedAccessException($"\"{path}\" lies outside {Root}");
        return full;
    }

    public bool Exists(string path) => File.Exists(Resolve(path));

    public bool FolderExists(string path) => Directory.Exists(Resolve(path));

    /// <summary>The length in bytes, 0 for a missing file.</summary>
    public long Length(string path) => new FileInfo(Resolve(path)) is { Exists: true } file ? file.Length : 0;

    public string ReadText(string path) => File.ReadAllText(Resolve(path), Utf8);

    public byte[] ReadBytes(string path) => File.ReadAllBytes(Resolve(path));

    /// <summary>
    /// The text of a saved file, or of its last good copy when <paramref name="isSound"/> refuses it; none when there is
    /// neither. A refused file is set aside, never overwritten.
    /// </summary>
    public string? ReadSaved(string path, Func<string, bool> isSound)
    {
        var file = Resolve(path);
        if (!File.Exists(file))
            return null;
        var text = File.ReadAllText(file, Utf8);
        if (isSound(text))
            return text;

        File.Copy(file, file + DamagedEnding, overwrite: true);
        var last = File.Exists(file + LastEnding) ? File.ReadAllText(file + LastEnding, Utf8) : null;
        if (last is null || !isSound(last))
        {
            Log.Write($"{path} is damaged and set aside; there is no good copy of it");
            File.Delete(file);
            return null;
        }
        Log.Write($"{path} is damaged and set aside; its last good copy takes its place");
        WriteNew(file, Utf8.GetBytes(last));
        File.Move(file + NewEnding, file, overwrite: true);
        return last;
    }

    public void WriteText(string path, string text) => WriteBytes(path, Utf8.GetBytes(text));

    public void WriteBytes(string path, ReadOnlySpan<byte> bytes)
    {
        var file = ToWrite(path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        WriteNew(file, bytes);
        Replace(file + NewEnding, file);
    }

    /// <summary>Removes a file with its copies; a missing one is no error.</summary>
    public void Delete(string path)
    {
        var file = ToWrite(path);
        if (!Directory.Exists(Path.GetDirectoryName(file)))
            return;
        // The copies go first: were they left, a later damaged file would bring back what was deleted.
        File.Delete(file + LastEnding);
        File.Delete(file + DamagedEnding);
        File.Delete(file + NewEnding);
        File.Delete(file);
    }

    /// <summary>Removes a folder with all it holds; a missing one is no error.</summary>
    public void DeleteFolder(string path)
    {
        var folder = ToWrite(path);
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }

    /// <summary>Makes the folder and its parents where they are missing.</summary>
    public void CreateFolder(string path) => Directory.CreateDirectory(ToWrite(path));

    /// <summary>Puts a finished file in the place of another, whose old content stays as the last good copy.</summary>
    internal static void Replace(string finished, string file)
    {
        if (File.Exists(file))
            File.Replace(finished, file, file + LastEnding);
        else
            File.Move(finished, file);
    }

    private string ToWrite(string path) =>
        isReadOnly ? throw new UnauthorizedAccessException($"{Root} is read-only") : Resolve(path);

    private static void WriteNew(string file, ReadOnlySpan<byte> bytes)
    {
        using var stream = new FileStream(file + NewEnding, FileMode.Create, FileAccess.Write, FileShare.None);
        stream.Write(bytes);
        stream.Flush(flushToDisk: true);
    }
}
