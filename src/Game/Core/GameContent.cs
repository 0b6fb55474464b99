/*
 * Sets up a world so that resources and scenes come from the content folder. AddTo first registers
 * the component types, the palette's colours and the layer rules, then hands the world readers
 * that turn a path into a file name and parse that file when they are called. A reader for a
 * missing document, level or look answers null instead of throwing.
 */
using System.Text.Json;

namespace Velbrand;

/// <summary>Joins a world with the built content: whatever the game or a document names by path is found from here on.</summary>
public static class GameContent
{
    /// <summary>Where scenes lie, "scenes/Launch.json", and templates, "templates/Prefabs/Effects/Smoke.json".</summary>
    private const string Scenes = "scenes", Templates = "templates", Levels = "levels", Looks = "rooms";

    public static void AddTo(World world, ContentFolder content)
    {
        ComponentTypes.Add(typeof(GameContent).Assembly);
        NameColours(content);
        // Read at once and without a check for the file, unlike the palette; an unknown layer name
        // throws a FormatException here.
        LayerRules.AddTo(world.Physics.Pairs, content.ReadText("layers.json"));
        // One index serves both the pictures and the animations.
        var pictures = new PictureIndex(content);
        world.Resources.Read(path => pictures.Find(path));
        new AnimationLibrary(content, pictures).Serve(world.Resources);
        world.Resources.Read(cut => Typeface.Find(content, cut));
        world.Resources.Read(path => Document(content, $"{Templates}/{path}.json"));
        world.Resources.Read(path => Level(content, $"{Levels}/{path}.json"));
        world.Resources.Read(path => Look(content, $"{Looks}/{path}.json"));
        BuiltInDocuments.AddTo(world.Resources, content);
        world.Clips = new(content);
        // The scene "Launch" becomes "scenes/Launch.json".
        world.Scenes.Source = name => Document(content, $"{Scenes}/{name}.json");
    }

    private static Blueprint? Document(ContentFolder content, string file) =>
        content.Has(file) ? Blueprint.Parse(file, content.ReadText(file)) : null;

    private static LevelTable? Level(ContentFolder content, string file) =>
        content.Has(file) ? LevelTable.Parse(file, content.ReadText(file)) : null;

    private static LevelLook? Look(ContentFolder content, string file) =>
        content.Has(file) ? LevelLook.Parse(file, content.ReadText(file)) : null;

    /// <summary>Documents may say "mint" where they mean the colour of the palette.</summary>
    internal static void NameColours(ContentFolder content)
    {
        if (!content.Has("palette.json"))
            return;
        using JsonDocument palette = JsonDocument.Parse(content.ReadText("palette.json"));
        // A hex value that cannot be parsed is passed over, but a missing "colors" or "hex"
        // property throws.
        foreach (JsonProperty colour in palette.RootElement.GetProperty("colors").EnumerateObject())
            if (Colour.TryParse(colour.Value.GetProperty("hex").GetString()!, out Colour value))
                Colour.Name(colour.Name, value);
    }
}
