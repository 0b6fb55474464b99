using Velbrand.Engine.Tests;
using Velbrand.Tests;

namespace Velbrand.Game.Tests;

/// <summary>
/// The game's own typeface and one that helps out, which has nothing but the bar "一". Neither the machine's fonts nor downloaded ones
/// take part.
/// </summary>
public sealed class GlyphTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("velbrand");

    public GlyphTests()
    {
        string fonts = folder.CreateSubdirectory("fonts").FullName;
        foreach (string own in Directory.GetFiles(Path.Combine(ContentFolder.Find().Root, "fonts"), "Inter-*.ttf"))
            File.Copy(own, Path.Combine(fonts, Path.GetFileName(own)));
        File.Copy(Path.Combine(Path.GetDirectoryName(ContentSource.Root)!, "tests", "Game", "Core", "OneLetter.ttf"), Path.Combine(fonts, "OneLetter.ttf"));
    }

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>A wide stroke of a glyph in the middle of the picture, in the colour it was given, and nothing beside it.</summary>
    [DrawingTheory]
    [InlineData("I")]
    [InlineData("一")]
    [InlineData("𞤀")] // no font has it: a sign stands there, so that a player with such a name is no stranger without one
    public async Task LettersAreSeenOnTheScreen(string letter)
    {
        Shot shot = await DrawingThread.Run(screen =>
        {
            using var world = new World();
            GameContent.AddTo(world, ContentFolder.Find());
            var fonts = new ContentFolder(folder.FullName);
            world.Resources.Read(cut => Typeface.Find(fonts, cut));
            world.Screen.Size = new(100, 100);
            new Node("camera") { Position = new(0, 0, -2) }.Add<Camera>().FieldOfView = 90;
            WorldText text = new Node("text").Add<WorldText>();
            (text.Text, text.Size, text.Colour) = (letter, 3, new(1, 0, 0));
            world.Frame(Clock.Step);
            return screen.Shoot(world);
        });
        Assert.Contains(Enumerable.Range(30, 40), y => shot[50, y] is { R: > 0.9f, G: < 0.1f });
        Assert.Equal(Colour.Black, shot[5, 50]);
    }
}
