using System.Text;

namespace Velbrand.Engine;

/// <summary>
/// The built content: pictures, documents, sounds and fonts, by their path below one folder. Letter case does not matter,
/// and only what lies in the folder can be opened.
/// </summary>
public sealed class ContentFolder
{
    private const string Name = "content", Pointer = "content.path";
    private readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);

    public ContentFolder(string root)
    {
        Root = Path.GetFullPath(root);
        if (!Directory.Exists(Root))
            throw new DirectoryNotFoundException($"There is no content folder \"{Root}\".");
        foreach (string file in Directory.EnumerateFiles(Root, "*", SearchOption.AllDirectories))
            files[Path.GetRelativePath(Root, file).Replace('\\', '/')] = file;
    }

    public string Root { get; }

    /// <summary>The content that belongs to this program: beside it once published, else where the build has left it.</summary>
    public static ContentFolder Find()
    {
        string program = AppContext.BaseDirectory;
        string published = Path.Combine(program, Name);
        if (Directory.Exists(published))
            return new(published);
        string pointer = Path.Combine(program, Pointer);
        if (!File.Exists(pointer))
            throw new DirectoryNotFoundException($"Neither \"{published}\" nor \"{pointer}\" exists: the content has not been built.");
        return new(Path.Combine(program, File.ReadAllText(pointer).Trim()));
    }

    public bool Has(string path) => files.ContainsKey(path);

    public Stream Open(string path) => File.OpenRead(Locate(path));

    /// <summary>Opens a file at a place inside it.</summary>
    public Stream Open(string path, long start)
    {
        Stream file = Open(path);
        file.Position = start;
        return file;
    }

    /// <summary>Without the mark that some editors write before a text.</summary>
    public string ReadText(string path) => Encoding.UTF8.GetString(ReadBytes(path)).TrimStart('\uFEFF');

    public byte[] ReadBytes(string path) => File.ReadAllBytes(Locate(path));

    /// <summary>The paths of all files in a folder and those below it, in a fixed order: "stories", ".json".</summary>
    public IEnumerable<string> List(string folder, string ending = "") => files.Keys
        .Where(f => f.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase) && f.EndsWith(ending, StringComparison.OrdinalIgnoreCase))
        .Order(StringComparer.Ordinal);

    private string Locate(string path) =>
        files.GetValueOrDefault(path) ?? throw new FileNotFoundException($"There is no \"{path}\" in the content.", path);
}
