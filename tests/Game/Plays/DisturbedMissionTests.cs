using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Something comes between in each state of a mission. `Seams missions` of the player tries it in all of them.</summary>
public sealed class DisturbedMissionTests
{
    [Theory]
    [InlineData("window")]
    [InlineData("death")]
    public void It_can_still_be_finished(string what)
    {
        string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
        try
        {
            using var game = new PlayedGame(BuiltContent.All, folder, seed: 1);
            LevelTable level = game.World.Resources.Load<LevelTable>("Level2")!;
            game.Open(level);
            var mission = new DisturbedMission(game, level, "loud", what, seed: 1);
            List<string> faults = [];
            mission.Complained += faults.Add;
            mission.Play();
            Assert.Empty(faults);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
