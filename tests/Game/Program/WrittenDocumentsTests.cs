/*
 * Copies each JSON document of the content into a temporary folder with a comment and a trailing
 * comma added, loads the game from there, and checks that texts, weapons, dialogues, looks and
 * bots are found and no fault is recorded.
 */
using Velbrand.Engine.Tests;

namespace Velbrand.Tests;

/// <summary>The documents that people edit in a text editor.</summary>
public sealed class WrittenDocumentsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Comments_and_a_comma_too_many_do_no_harm()
    {
        using var faults = new FoundFaults();
        foreach (string file in Directory.EnumerateFiles(ContentSource.Root, "*.json", SearchOption.AllDirectories))
        {
            string text = File.ReadAllText(file).TrimEnd(), path = Path.Combine(folder, Path.GetRelativePath(ContentSource.Root, file));
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // The text {"a":1} becomes {, the comment, a new line and "a":1,}. Commas already at
            // the end are trimmed first, as two in a row would be an error. An empty {} or [] is
            // copied as it is, having no element that a comma could follow.
            File.WriteAllText(path, text.Length > 2 ? $"{text[0]} // as in the first chapter\n{text[1..^1].TrimEnd().TrimEnd(',')},{text[^1]}" : text);
        }
        using var world = new World();
        GameContent.AddTo(world, new ContentFolder(folder));

        LocalizationManager.Instance.LoadLanguage("en");
        Assert.Equal("YES", LocalizationManager.Instance.GetText("TL74"));
        Assert.NotNull(Weapons.Of(Constants.GUN));
        Assert.NotEmpty(DialogueScript.Of("L1"));
        Assert.NotNull(world.Resources.Load<ThingLooks>("things"));
        Assert.True(GameSession.LoadFromBotFile("Bot1").level > 0);
        Assert.Empty(faults.All);
    }
}
