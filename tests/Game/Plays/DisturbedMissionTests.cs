/*
 * Plays whole missions that are disturbed on the way, by a window, a death or a return to a
 * checkpoint, and demands that nothing is complained of. Play sets up the game, the level and an
 * empty list; the test's callback fills the list from the mission's Complained event, and Play
 * checks it at the end.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Something comes between in each state of a mission. `Seams missions` of the player tries it in all of them.</summary>
[Trait("Speed", "Slow")]
public sealed class DisturbedMissionTests
{
    [Theory]
    [InlineData("window")]
    [InlineData("death")]
    public void It_can_still_be_finished(string what) => Play("Level2", (game, level, faults) =>
    {
        var mission = new DisturbedMission(game, level, "loud", what, seed: 1);
        mission.Complained += faults.Add;
        mission.Play();
    });

    [Fact]
    public void Whoever_comes_back_to_a_checkpoint_finds_everything_as_it_was() => Play("Level7_1", static (game, level, faults) =>
    {
        // The fixed seed starts each run from the same chance.
        var mission = new RememberedMission(game, level, "quiet", seed: 1);
        mission.Complained += faults.Add;
        mission.Play();
        // A run that hardly ever returned to a checkpoint would prove nothing, so at least ten
        // returns are required.
        Assert.True(mission.Returns > 9);
    });

    private static void Play(string name, Action<PlayedGame, LevelTable, List<string>> play)
    {
        string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
        try
        {
            using var game = new PlayedGame(BuiltContent.All, folder, seed: 1);
            LevelTable level = game.World.Resources.Load<LevelTable>(name)!;
            game.Open(level);
            List<string> faults = [];
            play(game, level, faults);
            // Complaints are gathered rather than thrown, so one failure reports all of them.
            Assert.Empty(faults);
        }
        finally
        {
            // The game belongs to the try block and is disposed before this, so its files are no
            // longer in use.
            Directory.Delete(folder, recursive: true);
        }
    }
}
