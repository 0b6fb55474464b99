namespace Velbrand.Tests;

/// <summary>Raids as most players know them: without a server, on those who are always at home.</summary>
public sealed class NeighbourPlayTests : PlayedProgram
{
    private const string Honour = "trophiesRewardText";

    [Fact]
    public void The_neighbours_take_turns_after_lost_raids_and_from_day_to_day()
    {
        StartProgram();
        LetHimHaveComeFar();
        Player.userInfo!.pvpBotBattleCount = 5;
        WaitForMenu();
        List<string> met = [];
        for (int raid = 0; raid < 7; raid++)
        {
            if (raid == 3)
                StartProgram();
            met.Add(LoseRaid());
            // Nobody loses what he does not have.
            Assert.False(menu.Sees(Honour));
            menu.Press("failureBtn/menu");
            WaitForMenu();
        }
        Assert.Equal(6, met.Distinct().Count());
        Assert.Equal(met[0], met[^1]);

        Player.honorPoints = 3;
        LoseRaid();
        Assert.Equal("-3", menu.Read(Honour));
    }

    /// <summary>In by the door, and out again by the pause menu.</summary>
    /// <returns>Whose house it was.</returns>
    private string LoseRaid()
    {
        menu.Press("hideout");
        menu.Press("scrollMenu/raids");
        menu.Press("raids/panel/sheet/open");
        menu.Press("startButton");
        WaitForMission();
        menu.Press("exitButton");
        menu.Press("quitToMenu");
        menu.Press("right/button");
        game.Until(() => menu.Offers("failureBtn/menu"), 20, "sees the result");
        return menu.Read("baseBuilderDescription")!;
    }
}
