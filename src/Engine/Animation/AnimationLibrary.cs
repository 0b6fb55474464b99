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

    internal PoseLibrary Poses => poses;

    public void Serve(Resources resources)
    {
        resources.Read(Controller);
        resources.Read(Figure);
    }

    /// <summary>null = there is no such document, or nothing in it that can be played.</summary>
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

    /// <summary>A controller that plays one clip of a figure and nothing else; null = there is no such clip.</summary>
    public AnimationController? Alone(string clip)
    {
        lock (reading)
            return poses.HasClip(clip.Split('@')[0])
                ? new ControllerReader(clip, poses).Read(clip, $$"""{ "states": { "Clip": { "clip": "{{clip}}", "then": "stay" } }, "home": "Clip" }""")
                : null;
    }

    /// <summary>null = nobody has drawn him.</summary>
    /// <param name="path">"Art/figures/Zuvek", or just the name.</param>
    public Figure? Figure(string path)
    {
        lock (reading)
        {
            string name = path[(path.LastIndexOf('/') + 1)..];
            if (figures.TryGetValue(name, out Figure? known))
                return known;
            Sprite? drawn = pictures.Find(Figures + name);
            bool hasBones = drawn?.Parts.Any(static p => p.Parent != "") == true;
            return figures[name] = hasBones ? new(drawn!, thing => Thing(name, thing), Figure) : null;
        }
    }

    private Sprite? Thing(string who, string thing)
    {
        if (skins.GetValueOrDefault(who)?.TryGetValue(thing, out string? own) == true)
            thing = own;
        if (thing == "")
            return null;
        foreach (string folder in thingFolders)
            if (pictures.Find(folder + thing) is { } sprite)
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
