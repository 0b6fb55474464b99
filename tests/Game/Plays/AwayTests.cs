/*
 * Plays the program against a test server and shifts its clocks, to check that a shield bought
 * after hours away lasts its full time and is not sold on a stale clock. Both tests start the
 * program, lead a far-advanced player to the hideout or its store, then move ServerTimer's startup
 * time back or swap the machine's clock. They buy through the buttons and compare the shield's end
 * with the present time. The server's list of requests shows when the game has asked for the time
 * again, so it is emptied before such a wait.
 */
namespace Velbrand.Tests;

/// <summary>Game time stands still behind another window, in a pause and while the computer sleeps. The server's time goes on.</summary>
[Collection(ServerTests.Name)]
public sealed class AwayTests : PlayedProgram
{
    /// <summary>
    /// In seconds, the unit of the timer's stamps and of shieldEndTime.
    /// </summary>
    private const long Hour = 3600;

    private readonly TestServer server = new();

    public override void Dispose()
    {
        // The program ends before the server that it may still be asking.
        base.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    // The machine's clock was ahead, and has been set back since.
    [InlineData(false, true, -9)]
    public void Whoever_buys_a_shield_after_hours_away_gets_all_of_it(bool wasInMission, bool hasNetworkAtOnce, int hoursBehindMachine = 9)
    {
        StartProgram();
        // StartProgram sets game, so the handler can be attached only after it.
        game.Framed += TestServer.Await;
        LetHimHaveComeFar();
        WaitForMenu();
        if (wasInMission)
        {
            GameManager.Instance.LoadScene(SceneNames.Mission, "Level1", LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, 1);
            WaitForMission();
            game.Until(static () => !GameManager.Instance.IsLoading, 10, "waits for the doors");
            // The game's reckoning now lags by 9 * 3600 = 32400 seconds, as if the machine had
            // slept during the mission.
            ServerTimer.Instance.ServerStartupTime -= 9 * Hour;
            GameManager.Instance.LoadScene(SceneNames.BaseBuilder, "", LOADED_LEVEL_TYPE.BASEB_UILDER_EDITOR, 1);
        }
        else
        {
            menu.Press("MainMenu/hideout");
            game.Until(() => menu.Offers("plates/badges"), 20, "waits for the hideout");
            // With Fault.Gone the first question gets no useful answer, so the test has to see a
            // second one after the server is mended.
            server.Break("latest-version", hasNetworkAtOnce ? Fault.None : Fault.Gone);
            ServerTimer.Instance.ServerStartupTime -= hoursBehindMachine * Hour;
            AwaitQuestion();
            server.Mend();
            if (!hasNetworkAtOnce)
                AwaitQuestion();
        }
        // The player looks around.
        game.Until(() => menu.Offers("plates/badges"), 20, "waits for the hideout");
        // The server has been asked by now, which does not mean that the game has dealt with the
        // answer.
        game.Wait(1);
        menu.Press("plates/badges");
        menu.Press("tabs/shield");
        menu.Press("buyButton");
        game.Until(static () => Player.shieldEndTime > 0, 10, "buys a shield");
        // An end reckoned from a clock nine hours wrong would miss this window: 7 to 9 hours
        // become -2 to 0, or 16 to 18.
        Assert.InRange(Player.shieldEndTime - ServerTimer.Instance.LocalTimeStamp, 7 * Hour, 9 * Hour);

        void AwaitQuestion()
        {
            // An earlier request in the list would end the wait at once.
            server.Forget();
            game.Until(() => server.Asked.Contains("latest-version"), 30, "waits for the server's time");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_wakes_his_computer_in_the_store_buys_no_shield_before_it_finds_its_network(bool wasAnswerUnderWay)
    {
        StartProgram();
        game.Framed += TestServer.Await;
        LetHimHaveComeFar();
        WaitForMenu();
        // Takes the difference, so that he has exactly 5 badges whatever he had before: with 12 it
        // adds -7.
        Player.UpdateScore(0, 0, 5 - Player.badges, 0, true);
        menu.Press("MainMenu/hideout");
        menu.Press("plates/badges");
        menu.Press("tabs/shield");
        game.Wait(1);
        if (wasAnswerUnderWay)
        {
            server.Forget();
            game.Framed += SleepBeforeAnswer;
            ServerTimer.Instance.ServerStartupTime -= 120;
            game.Until(() => ServerTimer.Instance.MachineClock is Morning, 30, "sleeps");
            // Without this, the next request would put a new clock in place again.
            game.Framed -= SleepBeforeAnswer;
        }
        server.Break("latest-version", Fault.Gone);
        if (!wasAnswerUnderWay)
            ServerTimer.Instance.ServerStartupTime -= 9 * Hour;
        menu.Press("buyButton");
        menu.Press("right/button");
        // The refused purchase must neither take badges nor start a shield.
        Assert.Equal((5, 0), (Player.badges, Player.shieldEndTime));

        server.Mend();
        // Requests that failed are listed too, so the list is emptied after mending to make sure
        // that the next one can succeed.
        server.Forget();
        game.Until(() => server.Asked.Contains("latest-version"), 30, "waits for the server's time");
        game.Wait(1);
        menu.Press("buyButton");
        game.Until(static () => Player.badges < 5, 10, "buys a shield");
        // Compares with the real time and not with the game's, since the machine's clock in the
        // game may be nine hours ahead here.
        Assert.InRange(Player.shieldEndTime - DateTimeOffset.UtcNow.ToUnixTimeSeconds(), 7 * Hour, 9 * Hour);

        void SleepBeforeAnswer()
        {
            // The clock jumps once the request has reached the server, so the question is from
            // before the sleep and its answer from after it.
            if (server.Asked.Contains("latest-version"))
                ServerTimer.Instance.MachineClock = new Morning();
        }
    }

    /// <summary>The machine's clock after a night.</summary>
    private sealed class Morning : TimeProvider
    {
        /// <summary>
        /// Moves the time of day alone; the inherited time stamps for measuring intervals do not
        /// jump.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow().AddHours(9);
    }
}
