namespace Velbrand;

// Keeps the clips of the current scene in memory, so that playing them does not read the disk.
public sealed partial class SoundManager
{
    private readonly List<(string Key, Clip Clip)> clips = [];
    private int emptied;

    /// <summary>The clips in memory, by name.</summary>
    public IReadOnlyList<(string Key, Clip Clip)> SoundList => clips;

    /// <summary>The clip of that name, from memory or, for this one use, from the disk. Null when there is none.</summary>
    public Clip? GetClip(string key) => Cached(key) ?? world.Resources.Load<Clip>(Path + key);

    /// <summary>Loads a clip in the background.</summary>
    public void LoadAudioClipToList(string key) => AudioSources.Instance.StartRoutine(LoadAudioClipToListInCoroutine(key));

    public void LoadAudioClipToList(IEnumerable<string> keys)
    {
        foreach (string key in keys)
            if (!string.IsNullOrEmpty(key))
                LoadAudioClipToList(key);
    }

    public IEnumerator<Wait> LoadAudioClipToListInCoroutine(string key)
    {
        if (!string.IsNullOrEmpty(key) && Cached(key) is null)
        {
            var load = new ClipLoad(world.Clips, Path + key);
            int before = emptied;
            yield return Wait.For(load);
            if (load.Clip is not { } clip)
                Log.Write($"File {key} not found in the resources.");
            else if (emptied == before && Cached(key) is null) // the scene may have changed, or another request been quicker
                clips.Add((key, clip));
        }
        yield return Wait.Frame;
    }

    /// <summary>Loads all clips of a folder at once and keeps them under their bare names.</summary>
    public void LoadAllAudioClipsFromPathToList(string? folderName)
    {
        if (string.IsNullOrEmpty(folderName))
            return;
        var found = world.Clips.In(Path + folderName).ToList();
        if (found.Count == 0)
        {
            Log.Write("Folder is empty or not found in the resources.");
            return;
        }
        Parallel.ForEach(found, static clip => clip.Load());
        for (int i = found.Count - 1; i >= 0; i--)
            if (Cached(found[i].Name) is null)
                clips.Add((found[i].Name, found[i]));
    }

    public void RemoveAudioClipFromList(string? key)
    {
        if (string.IsNullOrEmpty(key))
        {
            Log.Write("Clip %s not found in list");
            return;
        }
        int index = clips.FindIndex(c => c.Key == key);
        if (index < 0)
            return;
        Release(clips[index].Clip);
        clips.RemoveAt(index);
    }

    public void RemoveAudioClipFromList(IEnumerable<string?> keys)
    {
        foreach (string? key in keys)
            RemoveAudioClipFromList(key);
    }

    /// <summary>Forgets all clips; their memory is free once nothing plays them.</summary>
    public void RemoveAllAudioClipsFromList() => RemoveEveryClipFromTheAudioList();

    public void RemoveEveryClipFromTheAudioList()
    {
        foreach ((string _, Clip clip) in clips)
            Release(clip);
        clips.Clear();
        emptied++;
    }

    private static void Release(Clip clip)
    {
        if (!clip.Preloads)
            clip.Release();
    }

    private Clip? Cached(string key)
    {
        foreach ((string name, Clip clip) in clips)
            if (name == key)
                return clip;
        return null;
    }

    /// <summary>Finds the clip to play. With <paramref name="cacheClip"/> it stays in memory.</summary>
    private Clip? Resolve(string key, bool cacheClip)
    {
        if (Cached(key) is { } cached)
            return cached;
        Clip? clip = GetClip(key);
        if (clip is null)
            Log.Write($"AudioClip not found: {key}");
        else if (cacheClip)
            clips.Add((key, clip));
        return clip;
    }
}
