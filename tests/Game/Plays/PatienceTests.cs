using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Level 6 asks for it: "Leave without ever being noticed."</summary>
[Trait("Speed", "Slow")]
public sealed class PatienceTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    [Theory]
    [InlineData(false, 5)]
    [InlineData(true, 5)]
    public void A_player_who_waits_until_guards_turn_away_is_never_noticed(bool isHard, int seed)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, seed);
        LevelTable level = game.World.Resources.Load<LevelTable>("Level6")!;
        game.Open(level, isHard);
        new Walkthrough(game, level, "unseen").Play();
        Assert.Equal((0, 3), (game.Fights, game.Mission.objectiveController.levelStars));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
