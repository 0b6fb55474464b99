using System.Text.Json;

namespace Velbrand;

/// <summary>
/// The built content, ready for a world: once it is joined, whatever the game or a document names by path is found there.
/// Making it takes a moment and may happen on any thread.
/// </summary>
public sealed class GameContent
{
    /// <summary>Where scenes lie, "scenes/Launch.json", and templates, "templates/Prefabs/Effects/Smoke.json".</summary>
    private const string Scenes = "scenes", Templates = "templates", Levels = "levels", Looks = "rooms";

    /// <summary>The layouts of the levels are written from their tables.</summary>
    private const string Layouts = "prefabs/lvl_prefabs/new_levels/";

    private readonly ContentFolder content;
    private readonly PictureIndex pictures;
    private readonly AnimationLibrary animations;
    private readonly ClipLibrary clips;
    private readonly BuiltInDocuments documents;

    public GameContent(ContentFolder content)
    {
        this.content = content;
        ComponentTypes.Add(typeof(GameContent).Assembly);
        NameColours(content);
        pictures = new(content);
        animations = new(content, pictures);
        clips = new(content);
        documents = new(content);
    }

    public static void AddTo(World world, ContentFolder content) => new GameContent(content).AddTo(world);

    public void AddTo(World world)
    {
        LayerRules.AddTo(world.Physics.Pairs, content.ReadText("layers.json"));
        Serve(world.Resources, world.Resources, path => TemplateAt(content, path));
        world.Clips = clips;
        world.Scenes.Source = name => Document(content, $"{Scenes}/{name}.json");
    }

    /// <summary>Content that came later, to be put before what the world has. Scenes and sounds stay as they are.</summary>
    public Resources AdditionTo(World world)
    {
        var addition = new Resources();
        Serve(addition, world.Resources, path => Document(content, $"{Templates}/{path}.json"));
        return addition;
    }

    private void Serve(Resources resources, Resources world, Func<string, Template?> template)
    {
        resources.Read(path => pictures.Find(path));
        animations.Serve(resources);
        resources.Read(cut => Typeface.Find(content, cut));
        resources.Read(path => path.StartsWith(Layouts, StringComparison.Ordinal)
            ? Layout(resources.Load<LevelTable>(path[Layouts.Length..]), world) : template(path));
        resources.Read(path => Level(content, $"{Levels}/{path}.json"));
        resources.Read(path => Look(content, $"{Looks}/{path}.json"));
        resources.Read(path => content.Has($"{path}.json") ? ThingLooks.Parse(path, content.ReadText($"{path}.json")) : null);
        documents.AddTo(resources);
    }

    /// <summary>Logs a missing resource: the code that asks for it goes on without it.</summary>
    private static Template? TemplateAt(ContentFolder content, string path)
    {
        Template? template = Document(content, $"{Templates}/{path}.json");
        if (template is null)
            Faults.Report($"{Templates}/{path}.json", "", "there is no such template");
        return template;
    }

    private static Template? Document(ContentFolder content, string file) =>
        content.Has(file) ? Template.Parse(file, content.ReadText(file)) : null;

    private static Template? Layout(LevelTable? level, Resources world) =>
        level is null ? null : Template.Parse(level.Name, LevelDocument.Write(world, level));

    /// <summary>A copy that keeps the name of its original would have that one's rooms.</summary>
    private static LevelTable? Level(ContentFolder content, string file)
    {
        if (!content.Has(file))
            return null;
        LevelTable level = LevelTable.Parse(file, content.ReadText(file));
        if (!file.Equals($"{Levels}/{level.Name}.json", StringComparison.OrdinalIgnoreCase))
            Faults.Report(file, "", $"its name is \"{level.Name}\", not that of the file");
        return level;
    }

    private static LevelLook? Look(ContentFolder content, string file) =>
        content.Has(file) ? LevelLook.Parse(file, content.ReadText(file)) : null;

    /// <summary>Documents may say "mint" where they mean the colour of the palette.</summary>
    internal static void NameColours(ContentFolder content)
    {
        if (!content.Has("palette.json"))
            return;
        using JsonDocument palette = JsonTree.Open(content.ReadText("palette.json"));
        foreach (JsonProperty colour in palette.RootElement.GetProperty("colors").EnumerateObject())
            if (Colour.TryParse(colour.Value.GetProperty("hex").GetString()!, out Colour value))
                Colour.Name(colour.Name, value);
    }
}
