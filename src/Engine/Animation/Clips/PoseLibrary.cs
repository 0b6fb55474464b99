using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>All poses and clips of figures. Any may build on any, in whatever document they stand; each is worked out when first asked for.</summary>
internal sealed partial class PoseLibrary
{
    private readonly Dictionary<string, Written> writtenPoses = [], writtenClips = [];
    private readonly Dictionary<string, Pose?> poses = [];
    private readonly Dictionary<string, FigureClip> clips = [];

    /// <param name="File">The document, for messages.</param>
    private sealed record Written(string File, JsonElement Entry);

    public IEnumerable<string> ClipNames => writtenClips.Keys;

    /// <param name="file">"hero.poses.json" or "hero.clips.json"; the name tells what is in it.</param>
    public void Add(string file, string text)
    {
        Dictionary<string, Written> written = file.EndsWith(".poses.json", StringComparison.OrdinalIgnoreCase) ? writtenPoses : writtenClips;
        if (!AnimationDocument.TryParse(file, text, out JsonElement root))
            return;
        foreach (JsonProperty entry in root.EnumerateObject())
            if (!written.TryAdd(entry.Name, new(file, entry.Value)))
                Faults.Report(file, entry.Name, $"the name is taken already by {written[entry.Name].File}");
    }

    public bool HasClip(string name) => writtenClips.ContainsKey(name);

    /// <summary>A required clip; if it is missing, that is reported and the figure just stands.</summary>
    public FigureClip Clip(string name, string document, string place)
    {
        if (clips.TryGetValue(name, out FigureClip? clip))
            return clip;
        if (!HasClip(name))
            Faults.Report(document, place, $"there is no clip \"{name}\"");
        return clips[name] = HasClip(name) ? Read(name) : FigureClip.Of(name, new Pose().Finished());
    }

    /// <summary>One pose, or several names with blanks between: later ones lie over earlier ones. null: one of them is unknown.</summary>
    public Pose? Pose(string names)
    {
        if (poses.TryGetValue(names, out Pose? known))
            return known;
        if (names.Contains(' '))
            return names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Pose)
                .Aggregate((under, over) => over is null ? null : under?.Over(over));
        if (!writtenPoses.TryGetValue(names, out Written? written))
            return null;
        // So that a pose like itself does not go round in circles.
        poses[names] = new();
        Pose pose = written.Entry.TryGetProperty("like", out JsonElement like) ? Named(like, written.File, names) : new();
        var own = new Pose();
        foreach (JsonProperty field in written.Entry.EnumerateObject())
            if (field.Name != "like")
                Set(own, field, written.File, names);
        return poses[names] = pose.Over(own);
    }

    public Pose Named(JsonElement names, string document, string place)
    {
        if (Pose(names.GetString() ?? "") is { } pose)
            return pose;
        Faults.Report(document, place, $"there is no pose \"{names}\"");
        return new();
    }

    public static void Set(Pose pose, JsonProperty field, string document, string place)
    {
        try
        {
            if (!pose.Set(field.Name, field.Value))
                Faults.Report(document, place, $"a pose has no field \"{field.Name}\"");
        }
        catch (Exception fault) when (fault is InvalidOperationException or IndexOutOfRangeException or ArgumentException)
        {
            Faults.Report(document, place, $"\"{field.Name}\" cannot be {field.Value.GetRawText()}");
        }
    }
}
