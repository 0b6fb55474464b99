using Velbrand.Player;

namespace Velbrand.Tests;

/// <summary>Two players with a real server between them, each at his own machine.</summary>
[Collection(ServerTests.Name)]
public sealed class RaidPlayTests : PlayedProgram
{
    private readonly TestServer server = new();

    private static PVPController Raids => GameManager.Instance.pvpController!;

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Who_was_raided_reads_it_in_his_log_and_takes_revenge()
    {
        SitDown("fox");
        Player.UpdateScore(0, 900 - Player.intel, 0, 0, true);
        Player.SaveAndUploadSession(updateToServer: true, useCoroutine: true);
        game.Until(() => server.Asked.Contains("add-static-session"), 10, "sends his session");
        game.Wait(1);

        SitDown("heron");
        (string Code, int Chapter) campaign = (GameManager.Instance.currentLevelCode, GameManager.Instance.currentChapterIndex);
        var carousel = Player.userInfo!.currentLevel = 3;
        FindOpponent();
        new Walkthrough(game, House, "quiet", isAlone: true).Play();
        game.Until(() => server.Asked.Contains("uploadReplayFile"), 20, "sends the replay");
        Assert.Equal("+90", menu.Read("intelRewardText"));
        menu.Press("successBtn/menu");
        WaitForMenu();
        Assert.Equal((campaign, carousel), ((GameManager.Instance.currentLevelCode, GameManager.Instance.currentChapterIndex), Player.userInfo.currentLevel));

        SitDown("fox");
        Assert.Equal(810, Player.intel);
        menu.Press("hideout");
        game.Until(() => menu.Offers("left/button"), 20, "hears of the visitor");
        menu.Press("left/button");
        // Whoever was raided has a shield, which a raid of his own lowers.
        game.Wait(0.5f);
        menu.Press("left/button");
        WaitForMission();
        game.Wait(1);
        LoseTheRaid();
        Assert.Equal("-5", menu.Read("trophiesRewardText"));
        Assert.False(menu.Sees("intelRewardText"));
        game.Wait(1);
        Assert.Equal(2, server.Asked.Count(static page => page == "uploadReplayFile"));

        SitDown("heron");
        menu.Press("hideout");
        game.Wait(4);
        Assert.False(menu.Sees("left/button"));
        Assert.Equal("2", JsonTree.Text(((List<object?>)Raids.offlineBattleLogs["list"]!).OfType<Dictionary<string, object?>>().Single()["status"]));
    }

    private void LoseTheRaid()
    {
        game.Hero.CheckAndDie(5000, 0, false, null, null, false, EffectType.kHitBlood, false, ignoreArmor: true, 0, false);
        game.Until(() => menu.Offers("failureBtn/menu"), 20, "sees the result");
    }

    /// <summary>At home and far enough for real opponents.</summary>
    private void SitDown(string machine)
    {
        StartProgram(machine);
        // The server needs real time.
        game.Framed += static () => Thread.Sleep(1);
        game.Until(static () => Player?.gameSession is not null, 10, "waits for his session");
        Player.userInfo!.firstLaunch = false;
        Player.userInfo.pvpBotBattleCount = 5;
        WaitForMenu();
        // As in the first launch.
        GameManager.Instance.IsTrajectoryControlReversed = false;
    }

    private void FindOpponent()
    {
        menu.Press("hideout");
        menu.Press("scrollMenu/raids");
        menu.Press("raids/panel/sheet/open");
        menu.Press("startButton");
        WaitForMission();
    }

    private LevelTable House => game.World.Resources.Load<LevelTable>(GameManager.Instance.CurrentBaseName)!;
}
