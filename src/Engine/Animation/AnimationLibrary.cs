using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>
/// All figures, clips and controllers of the content, read when first asked for. Once it serves a world's resources, documents name
/// controllers and figures by path: "animation/door", "Art/figures/Zuvek".
/// </summary>
public sealed class AnimationLibrary
{
    private const string Ending = ".controller.json", Figures = "Art/figures/";
    private static readonly string[] thingFolders = ["Art/held/", "Art/props/"];

    private readonly ContentFolder content;
    private readonly PictureIndex pictures;
    private readonly PoseLibrary poses = new();
    private readonly Dictionary<string, AnimationController?> controllers = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Figure?> figures = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>By figure: what it holds instead of the things that clips name; "" = nothing.</summary>
    private readonly Dictionary<string, Dictionary<string, string>> skins = new(StringComparer.OrdinalIgnoreCase);

    private readonly Lock reading = new();

    public AnimationLibrary(ContentFolder content, PictureIndex pictures)
    {
        (this.content, this.pictures) = (content, pictures);
        foreach (string ending in (string[])[".poses.json", ".clips.json"])
            foreach (string file in content.List("animation", ending).Concat(content.List("stories", ending)))
                poses.Add(file, content.ReadText(file));
        foreach (string file in content.List("animation", Ending))
            ReadSkins(file);
    }

    /// <summary>The paths of all controllers.</summary>
    public IEnumerable<string> Controllers => content.List("animation", Ending).Select(static f => f[..^Ending.Length]);

    internal IEnumerable<string> ClipNames => poses.ClipNames;

    internal PictureIndex Pictures => pictures;

    public void Serve(Resources resources)
    {
        resources.Read(Controller);
        resources.Read<Figure>(Figure);
        resources.Read(Story);
    }

    /// <summary>null: there is no such document, or nothing in it that can be played.</summary>
    public AnimationController? Controller(string path)
    {
        lock (reading)
        {
            if (controllers.TryGetValue(path, out AnimationController? known))
                return known;
            string file = path + Ending;
            return controllers[path] = content.Has(file) ? new ControllerReader(file, poses).Read(path, content.ReadText(file)) : null;
        }
    }

    /// <summary>A controller that plays one clip of a figure and nothing else; null: there is no such clip.</summary>
    public AnimationController? Alone(string clip)
    {
        lock (reading)
            return poses.HasClip(clip.Split('@')[0])
                ? new ControllerReader(clip, poses).Read(clip, $$"""{ "states": { "Clip": { "clip": "{{clip}}", "then": "stay" } }, "home": "Clip" }""")
                : null;
    }

    /// <summary>A figure by its path; null when there is no such drawing.</summary>
    /// <param name="path">"Art/figures/Zuvek", or just the name.</param>
    public Figure? Figure(string path) => Figure(path, null);

    /// <param name="story">The cut-scene that shows the figure in its own size.</param>
    internal Figure? Figure(string path, string? story)
    {
        lock (reading)
        {
            string name = path[(path.LastIndexOf('/') + 1)..], key = $"{name}@{story}";
            if (figures.TryGetValue(key, out Figure? known))
                return known;
            Sprite? drawn = pictures.Find(Figures + name, story);
            bool hasBones = drawn?.Parts.Any(static p => p.Name == "pelvis") == true;
            return figures[key] = hasBones ? new(drawn!, thing => Thing(name, thing, story), other => Figure(other, story)) : null;
        }
    }

    /// <summary>A clip, or one or more poses as a clip that stands still; null: one of them is unknown.</summary>
    internal FigureClip? Clip(string names)
    {
        lock (reading)
        {
            if (poses.HasClip(names))
                return poses.Clip(names, names, "");
            return poses.Pose(names) is { } pose ? FigureClip.Of(names, pose) : null;
        }
    }

    /// <summary>A cut-scene, "stories/L2_1"; null: there is none, or it cannot be read.</summary>
    internal Story? Story(string path)
    {
        string file = path + ".json", code = Path.GetFileName(path);
        if (!content.Has(file))
            return null;
        try
        {
            lock (reading)
                return new(this, code, file, content.ReadText(file));
        }
        catch (Exception fault) when (fault is JsonException or InvalidDataException or IOException)
        {
            Faults.Report(file, "", fault.Message);
            return null;
        }
    }

    private Sprite? Thing(string who, string thing, string? story)
    {
        if (skins.GetValueOrDefault(who)?.TryGetValue(thing, out string? own) == true)
            thing = own;
        if (thing == "")
            return null;
        foreach (string folder in thingFolders)
            if (pictures.Find(folder + thing, story) is { } sprite)
                return sprite;
        Faults.Report("animation", who, $"nobody has drawn a \"{thing}\" to hold");
        return null;
    }

    private void ReadSkins(string file)
    {
        if (!AnimationDocument.TryParse(file, content.ReadText(file), out JsonElement root) || !root.TryGetProperty("skins", out JsonElement written))
            return;
        foreach (JsonProperty skin in written.EnumerateObject())
            skins[skin.Name] = skin.Value.EnumerateObject().ToDictionary(static t => t.Name, static t => t.Value.GetString()!);
    }
}
