using System.Collections.Concurrent;

namespace Velbrand.Engine;

/// <summary>
/// Built-in things by path, without file ending: templates, pictures, sounds, texts. Letter case does not matter, the same path
/// always gives the same thing, and a path that leaves the content is missing.
/// </summary>
public sealed class Resources
{
    private readonly Dictionary<Type, Func<string, object?>> readers = [];
    private readonly ConcurrentDictionary<(Type, string), object?> known = [];

    /// <summary>Asked before this one, in their order.</summary>
    private volatile Resources[] additions = [];

    /// <summary>Says how things of a type are read. The reader answers null for what is missing.</summary>
    public void Read<T>(Func<string, T?> reader) where T : class
    {
        lock (readers)
            readers[typeof(T)] = reader;
    }

    /// <summary>Puts content before all that is here: what it has replaces things of the same path, from the next look-up on.</summary>
    public void Add(Resources addition)
    {
        additions = [addition, .. additions];
        // Documents may know things that look different now.
        known.Clear();
    }

    public void Remove(Resources addition)
    {
        additions = [.. additions.Where(one => one != addition)];
        known.Clear();
    }

    public T? Load<T>(string path) where T : class => (T?)Load(typeof(T), path);

    /// <summary>Whether things of this type are named by their path in documents.</summary>
    public bool Reads(Type type)
    {
        lock (readers)
            return readers.ContainsKey(type);
    }

    internal object? Load(Type type, string path)
    {
        if (Clean(path) is not { } clean)
            return null;
        foreach (Resources addition in additions)
            if (addition.Load(type, clean) is { } replacement)
                return replacement;
        if (known.TryGetValue((type, clean), out object? found))
            return found;
        Func<string, object?>? reader;
        lock (readers)
            readers.TryGetValue(type, out reader);
        return reader is null ? null : known.GetOrAdd((type, clean), reader(clean));
    }

    /// <summary>Drops what was loaded, so that the next request reads it again.</summary>
    public void Release<T>() where T : class
    {
        foreach ((Type Type, string) key in known.Keys)
            if (key.Type == typeof(T))
                known.TryRemove(key, out _);
    }

    /// <summary>Paths come from documents too, downloaded ones included: they must stay below the content.</summary>
    public static string? Clean(string? path)
    {
        if (string.IsNullOrEmpty(path))
            return null;
        string clean = path.Replace('\\', '/').ToLowerInvariant();
        bool leaves = clean[0] == '/' || clean.Contains(':') || clean.Split('/').Any(static part => part is ".." or "." or "");
        return leaves ? null : clean;
    }
}
