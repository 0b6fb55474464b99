/*
 * Walks the hero past one beam of the laser row in "Raid2", holds the key slightly too long and
 * checks that he is still alive six seconds later.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

public sealed class RaidBeamsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    /// <summary>A raid is a single try: who walks with the dark beam may be a little late with his finger.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Whoever_lets_go_of_the_key_a_moment_late_stands_safely_between_two_beams(int beam)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Raid2")!);
        game.Until(() => game.IsOpen, 20, "sees the house");
        // With the guards gone, a beam is what is left to kill him here.
        foreach (EnemyPatrol guard in game.Mission.enemyController.enemiesList)
            guard.Node.Active = false;
        OnOffLaseTrap row = game.World.FindFirst<OnOffLaseTrap>()!;
        float[] beams = [.. row.laserBeams.Select(static part => part.Place.X)];
        // Waiting for another index first catches the moment at which this beam goes out, not a
        // dark spell that is half over.
        game.Until(() => row.offLaserBeamIndex != beam, 10, "sees the beam");
        game.Until(() => row.offLaserBeamIndex == beam, 10, "sees it go out");
        game.Hero.Node.Place = new(beams[beam] - 4, 70.1f);
        game.Wait(0.5f);

        game.World.Keys.Press(Key.D);
        // The middle between two beams needs a right-hand neighbour, so the last beam can't be
        // tested.
        game.Until(() => game.Hero.Node.Place.X > (beams[beam] + beams[beam + 1]) / 2, 2, "passes the beam");
        game.Wait(0.1f);
        game.World.Keys.Release(Key.D);
        game.Wait(6);
        Assert.False(game.Hero.isDead);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
