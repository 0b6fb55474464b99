using Velbrand.Player;

namespace Velbrand.Tests;

/// <summary>Chapter 1, played by touches as its table says, in the game as it runs.</summary>
public sealed class Level1Tests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    [Fact]
    public void Without_guards_he_gets_from_the_cell_to_the_terrace() => Play("quiet", isAlone: true);

    [Theory]
    [InlineData(false, 1)]
    [InlineData(false, 2)]
    [InlineData(true, 3)]
    public void He_sneaks_past_the_guards_to_the_end(bool hard, int seed) => Play("quiet", hard: hard, seed: seed);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private void Play(string way, bool isAlone = false, bool hard = false, int seed = 1)
    {
        using var game = new PlayedGame(new GameContent(ContentFolder.Find()), folder, seed);
        LevelTable level = game.World.Resources.Load<LevelTable>("Level1")!;
        game.Open(level, hard);
        new Spy(game).Listen();
        game.Pace = new Pace(game);
        new Walkthrough(game, level, way, isAlone).Play();
        Assert.Empty(game.Faults);
        // Only what begins may take memory: walking, sneaking, waiting and fighting go on without.
        Assert.True(game.Pace.Leaks.Count == 0, string.Join('\n', game.Pace.Leaks));
    }
}
