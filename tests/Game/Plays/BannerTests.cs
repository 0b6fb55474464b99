using Velbrand.Bots;

namespace Velbrand.Tests;

public sealed class BannerTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    /// <summary>In this house, the first checkpoint is right before the door.</summary>
    [Fact]
    public void A_checkpoint_and_a_star_reached_at_once_are_announced_one_after_the_other()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Raid2")!);
        game.Until(() => game.IsOpen, 20, "sees the house");
        foreach (EnemyPatrol guard in game.Mission.enemyController.enemiesList)
            guard.Node.Active = false;
        game.Wait(2);
        game.Hero.Node.Place = new(89, 71.1f);
        game.Wait(0.5f);
        game.Hero.Node.Place = new(99, 71.1f);

        bool hasCheckpoint = false, hasStar = false;
        for (double end = game.Now + 10; game.Now < end; game.Frame())
        {
            bool isCheckpoint = game.World.FindFirst<QuestPopUp>() is not null, isStar = game.World.FindFirst<PVPStarPopUp>() is not null;
            Assert.False(isCheckpoint && isStar);
            hasCheckpoint |= isCheckpoint;
            hasStar |= isStar;
        }
        Assert.Equal((true, true), (hasCheckpoint, hasStar));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
