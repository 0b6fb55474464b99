using Velbrand.Player;

namespace Velbrand.Tests;

/// <summary>Each level's quiet way leads to its end, by touches alone.</summary>
[Trait("Speed", "Slow")]
public sealed class WaysTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>The guards have the day off, the boss has not.</summary>
    [Theory]
    [InlineData("Level2")]
    [InlineData("Level3")]
    [InlineData("Level4")]
    [InlineData("Level5")]
    [InlineData("Level6")]
    [InlineData("Level7_1")]
    [InlineData("Level7_2")]
    [InlineData("Level8")]
    [InlineData("Level9")]
    public void It_can_be_walked_to_its_end(string name) => Play(name, isAlone: true);

    /// <summary>Whoever is beaten goes on from a checkpoint, as often as the game lets him.</summary>
    [Theory]
    [MemberData(nameof(LevelAssemblyTests.Layouts), MemberType = typeof(LevelAssemblyTests))]
    public void It_can_be_won_against_its_guards(string name) => Play(name, isAlone: false);

    private void Play(string name, bool isAlone)
    {
        using var game = new PlayedGame(new GameContent(ContentFolder.Find()), folder, 1);
        LevelTable level = game.World.Resources.Load<LevelTable>(name)!;
        game.Open(level);
        new Walkthrough(game, level, "quiet", isAlone).PlayUntilWon();
        Assert.Empty(game.Faults);
    }
}
