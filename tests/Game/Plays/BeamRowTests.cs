/*
 * Checks that the gap between two beams of a switching row forgives a key released late. The test
 * waits for the chosen beam to go out, walks the hero through it with the D key, holds the key a
 * little too long and then lets the row go on switching around him.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

public sealed class BeamRowTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    /// <summary>Who walks with the dark beam may be a little late with his finger. In a raid he has a single try.</summary>
    [Theory]
    [InlineData("Raid2", "beams", 0, 0.1f)]
    [InlineData("Raid2", "beams", 1, 0.1f)]
    [InlineData("Level6", "beams2", 3, 0.03f)]
    [InlineData("Level7_2", "row2", 1, 0.03f)]
    public void Whoever_lets_go_of_the_key_a_moment_late_stands_safely_between_two_beams(string level, string id, int beam, float late)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>(level)!);
        game.Until(() => game.IsOpen, 20, "sees the house");
        // Some missions begin with a call, during which nobody can walk.
        game.Wait(15);
        foreach (EnemyPatrol guard in game.Mission.enemyController.enemiesList)
            guard.Node.Active = false;
        // The beam after the chosen one must exist too, as the hero stops before it.
        OnOffLaseTrap row = game.World.Find(id)!.Get<OnOffLaseTrap>()!;
        row.isLocked = false;
        float[] beams = [.. row.laserBeams.Select(static part => part.Place.X)];
        // Waits until another beam is out first, so that the next wait catches the moment of the
        // change and the hero has the whole dark time.
        game.Until(() => row.offLaserBeamIndex != beam, 10, "sees the beam");
        game.Until(() => row.offLaserBeamIndex == beam, 10, "sees it go out");
        game.Hero.Node.Place = new(beams[beam] - 4, row.laserBeams[beam].Place.Y + 0.1f);
        game.Wait(0.5f);

        game.World.Keys.Press(Key.D);
        // Halfway between the beams: with beams at 10 and 16 he lets go after 13, plus the delay.
        game.Until(() => game.Hero.Node.Place.X > (beams[beam] + beams[beam + 1]) / 2, 2, "passes the beam");
        game.Wait(late);
        game.World.Keys.Release(Key.D);
        // Long enough for beams to come on again beside him.
        game.Wait(6);
        Assert.False(game.Hero.isDead, game.Place());
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
