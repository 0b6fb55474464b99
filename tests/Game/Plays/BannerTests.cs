/*
 * Checks the star banner of a raid: that it comes when the hero gets into the house, and that it
 * shares no frame with an award or a close-up. The tests open a raid in a PlayedGame, bring the
 * hero in by setting his place or by a Walkthrough, and look for the pop-ups in the world while
 * frames pass. What was seen is gathered in flags, as a banner may be gone again by the end.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

public sealed class BannerTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no case finds the files of another.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    /// <summary>The hero comes in past a checkpoint, and has just earned an award.</summary>
    [Fact]
    public void In_a_raid_an_award_and_a_star_are_announced_one_after_the_other_and_no_checkpoint()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Raid2")!);
        game.Until(() => game.IsOpen, 20, "sees the house");
        // Nobody may attack the hero while the banners are watched.
        foreach (EnemyPatrol guard in game.Mission.enemyController.enemiesList)
            guard.Node.Active = false;
        game.Wait(2);
        game.Hero.Node.Place = new(89, 71.1f);
        game.Wait(0.5f);
        Assert.Equal((false, null), (game.Mission.HasActiveCheckPoint, game.World.FindFirst<QuestPopUp>()));
        // Earns the award just before the step that earns the star, so that both banners are due
        // at nearly the same time.
        QuestManager.Count(QuesTypes.kHackComputers, 1000);
        game.Hero.Node.Place = new(99, 71.1f);

        bool hasAward = false, hasStar = false;
        // Ten seconds of game time, looked at frame by frame, since a single frame with both
        // banners is a failure.
        for (double end = game.Now + 10; game.Now < end; game.Frame())
        {
            PVPStarPopUp? star = game.World.FindFirst<PVPStarPopUp>();
            bool isAward = game.World.FindFirst<QuestPopUp>() is not null, isStar = star is not null;
            Assert.False(isAward && isStar);
            // A guard behind the banner can be tapped.
            Assert.False(star is not null && Utility.IsUIObject(star.StarImage.Node.Area!.ScreenMiddle));
            hasAward |= isAward;
            hasStar |= isStar;
        }
        // Without this the loop would also pass if no banner came at all.
        Assert.Equal((true, true), (hasAward, hasStar));
    }

    [Fact]
    public void Whoever_strikes_as_soon_as_he_is_in_sees_the_blow()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        LevelTable house = game.World.Resources.Load<LevelTable>("Raid1")!;
        game.Open(house);
        bool hasStar = false;
        // Attached before the walk begins, so the frames of the first blow are covered.
        game.Framed += () =>
        {
            bool isStar = game.World.FindFirst<PVPStarPopUp>() is not null;
            hasStar |= isStar;
            Assert.False(isStar && game.Hero.IsInCloseUp);
        };
        // Stops at the first kill; the rest of the raid does not matter here.
        new Walkthrough(game, house, "quiet").Play(() => game.Mission.enemiesKilled > 0);
        Assert.True(hasStar);
    }

    /// <summary>The brief promises the same stars in every house, as it does not know which one it will be.</summary>
    [Theory]
    [InlineData("Raid1", 76)]
    [InlineData("Raid2", 102)]
    [InlineData("Raid3", 110)]
    public void Whoever_gets_into_a_house_has_his_first_star(string house, float behindTheDoor)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>(house)!);
        game.Until(() => game.IsOpen, 20, "sees the house");
        game.Mission.enemyController.DeleteEnemies();
        game.Wait(2);
        // Shows that the star is not there from the beginning but comes with the step inside.
        Assert.Equal(0, game.Mission.objectiveController.levelStars);
        game.Hero.Node.Place = new(behindTheDoor, 10.1f);
        game.Until(() => game.World.FindFirst<PVPStarPopUp>() is not null, 5, "reads that he is in");
        Assert.Equal(1, game.Mission.objectiveController.levelStars);
    }

    /// <summary>
    /// Each test's game is disposed at the end of its method, before its folder goes.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);
}
