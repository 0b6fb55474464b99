namespace Velbrand.Engine;

/// <summary>
/// The sounds that ship with the game: by path without ending ("Audio/Mission/sfx_kick") or by bare name ("sfx_kick").
/// The same path always gives the same clip; letter case does not matter.
/// </summary>
public sealed class ClipLibrary
{
    private const string Folder = "sounds";

    private readonly Dictionary<string, Lazy<Clip?>> clips = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, string> paths = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="content">The sounds lie in its folder "sounds". Without them the game is silent, which is no error.</param>
    public ClipLibrary(ContentFolder content)
    {
        foreach (string file in content.List(Folder, SoundFile.Ending))
        {
            string path = file[(Folder.Length + 1)..^SoundFile.Ending.Length];
            clips.Add(path, new(() => Read(content, file)));
            paths.TryAdd(Path.GetFileName(path), path);
        }
    }

    private ClipLibrary()
    {
    }

    public static ClipLibrary Empty { get; } = new();

    /// <summary>Null when there is no such sound. May be called on any thread.</summary>
    public Clip? Find(string path) =>
        clips.TryGetValue(path, out Lazy<Clip?>? clip) || (paths.TryGetValue(path, out string? whole) && clips.TryGetValue(whole, out clip))
            ? clip.Value
            : null;

    /// <summary>All sounds that lie directly in a folder, in the order of their names.</summary>
    public IEnumerable<Clip> In(string folder)
    {
        string start = folder.TrimEnd('/') + "/";
        foreach ((string path, Lazy<Clip?> clip) in clips)
            if (path.StartsWith(start, StringComparison.OrdinalIgnoreCase) && path.IndexOf('/', start.Length) < 0 && clip.Value is { } found)
                yield return found;
    }

    private static Clip? Read(ContentFolder content, string file)
    {
        try
        {
            using Stream stream = content.Open(file);
            return new(Path.GetFileNameWithoutExtension(file), SoundFile.ReadHead(stream), () => content.Open(file));
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Write($"{file}: {fault.Message}");
            return null;
        }
    }
}
