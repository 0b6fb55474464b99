using Velbrand.Engine.Tests;

namespace Velbrand.Game.Tests;

public sealed class LettersTests
{
    /// <summary>A wide bar of a letter in the middle of the picture, in the colour it was given, and nothing beside it.</summary>
    [DrawingTheory]
    [InlineData("I")]
    [InlineData("一")]
    public async Task LettersAreSeenOnTheScreen(string letter)
    {
        Shot shot = await DrawingThread.Run(screen =>
        {
            using var world = new World();
            GameContent.AddTo(world, ContentFolder.Find());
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
