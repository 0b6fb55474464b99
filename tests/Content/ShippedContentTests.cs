using System.Text.RegularExpressions;

namespace Velbrand.Content.Tests;

public partial class ShippedContentTests
{
    /// <summary>The game does not open these yet: the credits over a mission.</summary>
    private static readonly string[] later = ["Prefabs/Panels/CreditsPanel"];

    /// <summary>Mistakes that "check" lists must not wait until somebody plays that far.</summary>
    [Fact]
    public void Nothing_is_wrong_in_pictures_rooms_and_cut_scenes() => Assert.Empty(ContentCheck.Find(Path.Combine(Root, "content")));

    /// <summary>Without its template a thing simply never appears.</summary>
    [Fact]
    public void Every_template_that_the_game_asks_for_is_there()
    {
        string templates = Path.Combine(Root, "content", "templates");
        string[] asked = Directory.EnumerateFiles(Path.Combine(Root, "src", "Game"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(static file => TemplatePath().Matches(File.ReadAllText(file))).Select(static match => match.Groups[1].Value).Distinct().ToArray();
        Assert.True(asked.Length > 30);
        Assert.Empty(asked.Where(path => !File.Exists(Path.Combine(templates, path + ".json"))).Except(later));
    }

    private static string Root
    {
        get
        {
            var folder = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(folder.FullName, "Velbrand.slnx")))
                folder = folder.Parent!;
            return folder.FullName;
        }
    }

    [GeneratedRegex("\"((?:InGame/)?Prefabs/[\\w/]*\\w)\"")]
    private static partial Regex TemplatePath();
}
