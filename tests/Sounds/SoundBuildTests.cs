/*
 * Builds sounds from small JSON recipe books in a temporary folder and checks the files and the
 * number that each build returns, which stands for the clips made. The constructor writes two
 * books with three clips; tests then edit them and build again. Build makes a new SoundBuild over
 * the same recipe, output and store folders each time. xUnit creates an instance for each test, so
 * no test sees another's folder, and Dispose removes it.
 */
namespace Velbrand.Sounds.Tests;

public sealed class SoundBuildTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("sounds").FullName;

    public SoundBuildTests()
    {
        // The family's folder holds for clips that name none: Slam goes to Audio/Mission, while
        // bell overrides it with Audio.
        Write("doors", """
            { "family": { "folder": "Audio/Mission" }, "clips": {
              "Slam": { "seconds": 0.2, "takes": 2, "layers": [ { "play": "noise", "env": "0:1 *:0" } ] },
              "bell": { "folder": "Audio", "seconds": 0.1, "layers": [ { "play": "sine", "freq": 900 } ] } } }
            """);
        Write("scenes", """
            { "clips": { "scene": { "seconds": 0.5, "layers": [ { "play": "Slam", "at": 0.1 } ] } } }
            """);
    }

    public void Dispose() => Directory.Delete(root, recursive: true);

    private string Output => Path.Combine(root, "out");

    private void Write(string book, string text)
    {
        Directory.CreateDirectory(Path.Combine(root, "recipes"));
        File.WriteAllText(Path.Combine(root, "recipes", book + ".json"), text);
    }

    /// <summary>
    /// Replaces every occurrence. A text that is not found leaves the book unchanged, which shows
    /// only in the count of the next build.
    /// </summary>
    private void Edit(string book, string from, string to)
    {
        string file = Path.Combine(root, "recipes", book + ".json");
        File.WriteAllText(file, File.ReadAllText(file).Replace(from, to));
    }

    /// <summary>
    /// A different stamp has everything made again, even though the recipes are the same.
    /// </summary>
    private int Build(string stamp = "1") =>
        new SoundBuild(Path.Combine(root, "recipes"), Path.Combine(Output, "sounds"), Path.Combine(root, "store"), stamp).Run();

    [Fact]
    public void The_game_finds_what_was_built()
    {
        Build();
        var clips = new ClipLibrary(new ContentFolder(Output));
        // The path is asked for in lower case, yet the clip keeps the name from its recipe. Its
        // length is known before its samples are loaded.
        Clip? slam = clips.Find("audio/mission/slam");
        Assert.NotNull(slam);
        Assert.Equal(("Slam", 0.2f, false), (slam.Name, slam.Length, slam.IsLoaded));
        Assert.Same(slam, clips.Find("Slam"));
        Assert.Null(clips.Find("Audio/Slam"));
        // The scene's book names no folder, and the clip is still expected beside Slam.
        Assert.Equal(["scene", "Slam"], clips.In("Audio/Mission").Select(c => c.Name).Order());
        slam.Load();
        Assert.True(slam.IsLoaded);
    }

    [Fact]
    public void Only_what_changed_is_made_again()
    {
        Assert.Equal(3, Build());
        Assert.Equal(0, Build());
        Edit("doors", "900", "800");
        Assert.Equal(1, Build());
        Edit("doors", "800", "900");
        Assert.Equal(0, Build()); // it was made before
        Edit("doors", "\"noise\"", "\"pink\""); // the scene plays this clip too
        Assert.Equal(2, Build());
        Assert.Equal(3, Build(stamp: "2"));

        File.Delete(Path.Combine(root, "recipes", "scenes.json"));
        Build("2");
        // The scene's sound must vanish from the output together with its recipe. Ordinal order
        // puts the capital S before the small b.
        Assert.Equal(["Slam", "bell"], Directory.GetFiles(Output, "*.sound", SearchOption.AllDirectories)
            .Select(Path.GetFileNameWithoutExtension).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void What_sounds_share_changes_only_those_that_use_it()
    {
        Write("workshop", """
            { "materials": { "oak": { "plate": "1.45 4" }, "tin": { "plate": "1.3 4" } },
              "instruments": { "knock": [ { "play": "hit", "body": "oak 220 .1" } ] } }
            """);
        // The crate mentions tin only in its "made" text, so a mere search for the word would
        // wrongly tie it to that material.
        Write("props", """
            { "clips": {
              "crate": { "made": "no tin in it", "seconds": 0.1, "layers": [ { "play": "knock" } ] },
              "can": { "seconds": 0.1, "layers": [ { "play": "hit", "body": "tin 900 .1" } ] } } }
            """);
        Build();
        // Only the can is hit on tin, hence one clip.
        Edit("workshop", "1.3 4", "1.2 4");
        Assert.Equal(1, Build());
        Edit("workshop", "1.45 4", "1.5 4"); // the crate is of oak because its knock is
        Assert.Equal(1, Build());
    }

    [Fact]
    public void A_mistake_names_file_and_clip_and_harms_no_other()
    {
        Edit("doors", "\"sine\"", "\"sinus\"");
        RecipeException mistake = Assert.Throws<RecipeException>(() => Build());
        Assert.Contains("doors, bell", mistake.Message);
        Assert.Contains("sinus", mistake.Message);
        Edit("doors", "\"sinus\"", "\"sine\"");
        // Bell has to be made now, as its recipe was broken before. Whether the failed build
        // already kept the other two is left open, hence 1 to 3.
        Assert.InRange(Build(), 1, 3);
        Assert.Equal(0, Build());
    }
}
