/*
 * Plays raids against a built-in opponent through the same buttons a player presses, from the
 * hideout to the result page, and checks what each ending pays. A win is played by a walkthrough
 * with no guards about. A loss comes from a fatal hit or from quitting in the pause menu. Two
 * smaller tests look at the state around a raid: the search map before any search, and the level
 * of the guards. The tests share the program, menu and player that the base class provides, so
 * each one starts the program first.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>A raid without a server: somebody built in is at home.</summary>
public sealed class RaidWaysTests : PlayedProgram
{
    [Fact]
    public void Nobody_sees_the_map_of_the_search_before_he_looks_for_an_opponent()
    {
        StartProgram();
        // The search is made after each of the 60 frames, so a map that flashes up for a single
        // frame fails too.
        for (int frame = 0; frame < 60; frame++)
        {
            game.Frame();
            Assert.Null(game.World.FindFirst<PvPSearchAnimation>());
        }
        // The animation object is already held by the controller, so the searches above did not
        // come back empty for want of one.
        Assert.NotNull(GameManager.Instance.pvpController?.searchAnimObj);
    }

    [Fact]
    public void Unseen_he_earns_three_stars_and_his_campaign_waits_as_it_was()
    {
        StartProgram();
        LetHimHaveComeFar();
        WaitForMenu();
        GameManager.Instance.IsTrajectoryControlReversed = false;
        PlayedGame.MarkReached(5);
        int level = Player.level;
        // Leaves him 50 points short of the next level: with a threshold of 300 and 120 earned, he
        // gets 130 and stands at 250. The raid itself must then bring the level.
        Player.UpdateScore(GameManager.Instance.owDataHolder.levelsInfo[level].points - Player.xp - 50, 0, 0, 0, true);
        Assert.Equal(level, Player.level);
        menu.Press("hideout");
        menu.Press("scrollMenu/raids");
        menu.Press("raids/panel/sheet/open");
        Assert.Equal("KNIFE", menu.Read("weaponName"));
        menu.Press("startButton");
        WaitForMission();
        // Read before the raid, because the result is checked as a rise of 30 from here.
        int honour = Player.honorPoints;
        new Walkthrough(game, game.World.Resources.Load<LevelTable>(GameManager.Instance.CurrentBaseName)!, "quiet", isAlone: true).Play();
        game.Until(() => menu.Offers("successBtn/menu"), 10, "sees the result");
        Assert.False(menu.Sees("successBtn/again"));
        Assert.Equal((3, "+30", honour + 30), (game.Mission.objectiveController.levelStars, menu.Read("trophiesRewardText"), Player.honorPoints));
        menu.Press("successBtn/menu");
        game.Until(() => game.World.FindFirst<LevelUpScreen>() is not null, 20, "hears of his new level");
        // Taken before the restart, so the comparison shows what was saved. The 4 is the campaign
        // level that must still stand after MarkReached(5), although the raid was won.
        var before = (level + 1, Player.xp, 4);

        StartProgram();
        WaitForMenu();
        Assert.Equal(before, (Player.level, Player.xp, Player.userInfo!.currentLevel));
    }

    [Theory]
    [InlineData(false, 0, 0)]
    [InlineData(true, 50, 59)]
    public void A_lost_raid_gives_experience_but_quitting_it_gives_none(bool isBeaten, int least, int most)
    {
        StartProgram();
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("hideout");
        menu.Press("scrollMenu/raids");
        menu.Press("raids/panel/sheet/open");
        menu.Press("startButton");
        WaitForMission();
        if (isBeaten)
            game.Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
        else
        {
            menu.Press("exitButton");
            menu.Press("quitToMenu");
            menu.Press("right/button");
        }
        // Both endings lead to this page. Only the experience tells them apart: exactly 0 for
        // quitting, 50 to 59 for a defeat.
        game.Until(() => menu.Offers("failureBtn/menu"), 20, "sees the result");
        Assert.InRange(Player.xp, least, most);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(8, 2)]
    [InlineData(14, 3)]
    [InlineData(500, 4)]
    public void Guards_are_as_good_as_their_master(int owner, int guard)
    {
        StartProgram();
        game.Until(static () => Player?.gameSession is not null, 10, "waits for his session");
        // The argument below stays 2 in each row, so the owner's level alone moves the result: 1
        // gives 1, 8 gives 2, 14 gives 3 and 500 gives 4.
        Player.pvpGameSession = new() { level = owner };
        Assert.Equal(guard, RaidHouse.GuardLevel(2));
    }
}
