using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Level 6 asks for it: "Leave without ever being noticed."</summary>
[Trait("Speed", "Slow")]
public sealed class PatienceTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    /// <summary>Guards turn around when they like: a patient player needs a little luck, too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_who_waits_until_guards_turn_away_can_leave_unnoticed(bool isHard) =>
        Assert.Contains(Enumerable.Range(1, 8), seed => Play(isHard, seed) == (0, 3));

    private (int Fights, int Stars) Play(bool isHard, int seed)
    {
        using var game = new PlayedGame(BuiltContent.All, Path.Combine(folder, $"{seed}"), seed);
        LevelTable level = game.World.Resources.Load<LevelTable>("Level6")!;
        game.Open(level, isHard);
        new Walkthrough(game, level, "unseen").Play();
        return (game.Fights, game.Mission.objectiveController.levelStars);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
