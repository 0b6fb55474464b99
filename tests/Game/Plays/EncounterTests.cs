using Velbrand.Player;

namespace Velbrand.Tests;

/// <summary>The hardest fights, by touches alone and with what a player carries by then.</summary>
public sealed class EncounterTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    /// <param name="fewest">Turns that it takes at least, and</param>
    /// <param name="most">at most.</param>
    [Theory]
    [InlineData("Level5", 130, 190, false, 5, 10)]
    [InlineData("Level10", 108, 70, false, 8, 14)]
    [InlineData("Level10", 108, 70, true, 7, 14)]
    public void Who_fights_the_boss_from_the_air_beats_him(string layout, float x, float y, bool hard, int fewest, int most)
    {
        using var game = new PlayedGame(new GameContent(ContentFolder.Find()), folder, 1);
        LevelTable level = game.World.Resources.Load<LevelTable>(layout)!;
        game.Open(level, hard);
        var way = new Walkthrough(game, level, "quiet", isAlone: true);
        way.Skip("boss", new(x, y));
        way.Play(static () => true);
        Assert.InRange(game.Turns, fewest, most);
        Assert.Empty(game.Faults);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
