/*
 * Plays the named level along its "quiet" walkthrough in a temporary folder and fails if the game
 * recorded faults. The using declaration sits inside the try, so the game is disposed before
 * finally deletes its folder.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

internal static class QuietWay
{
    /// <summary>Plays a level's quiet way to its end, by touches alone.</summary>
    public static void Play(string name, bool isAlone)
    {
        string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
        try
        {
            using var game = new PlayedGame(BuiltContent.All, folder, 1);
            LevelTable level = game.World.Resources.Load<LevelTable>(name)!;
            game.Open(level);
            new Walkthrough(game, level, "quiet", isAlone).PlayUntilWon();
            Assert.Empty(game.Faults);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
