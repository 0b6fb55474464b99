/*
 * Plays one long evening in which later steps live on earlier ones: the won mission brings an
 * award and opens the next chapter, and badges pay for intel. Before each gain the test notes
 * Means, and compares it afterwards. Enter leads from room to room of the hideout, and the way
 * ends in the first mission on hard.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>An evening with the game, by touches alone: a mission, what it brought spent at home, and the same mission again, harder.</summary>
public sealed class JourneyTests : PlayedProgram
{
    [Fact]
    public void He_wins_spends_his_pay_at_home_and_begins_again_on_hard()
    {
        StartProgram();
        WaitForMission();
        new Walkthrough(game, game.World.Resources.Load<LevelTable>("Level1")!, "quiet").Play();
        menu.Press("nextSuccessButton");
        WaitForMenu();

        var before = Means();
        menu.Press("awards");
        menu.Press("collectButton");
        game.Wait(2);
        Assert.NotEqual(before, Means());
        menu.Press("Achievements_Panel/stage/back");

        menu.Press("hideout");
        Enter("store");
        menu.Press("tabs/intel");
        before = Means();
        menu.Press("buyButton");
        game.Wait(3);
        // A purchase has to move both in opposite directions, so a mere difference would not be
        // enough.
        Assert.True(Means().Intel > before.Intel && Means().Badges < before.Badges);
        menu.Press("OffersPanel/stage/back");

        Enter("news");
        menu.Press("wheel/open");
        before = Means();
        menu.Press("sheet/spin");
        // The wheel needs time to turn before the prize can be seen in his means.
        game.Wait(8);
        Assert.NotEqual(before, Means());
        menu.Press("WheelPanel/stage/back");
        menu.Press("NewsPanel/stage/back");

        menu.Press("scrollMenu/base");
        menu.Press("editModeButton");
        menu.Press("editButton");
        Write("Night Owl");
        menu.Press("okButton");
        game.Until(() => !menu.Sees("okButton"), 5, "waits for the tick");
        Enter("base");
        game.Wait(0.5f);
        // The name is shown in capitals and without its space.
        Assert.Equal("NIGHTOWL", menu.Read("playerNameTxt"));
        menu.Press("ProfilePanel/stage/back");

        Enter("map");
        game.Until(static () => CampaignLevels.Level("L2") is { isRecentlyunlocked: true }, 15, "sees the next chapter open");
        menu.Press("levels/L1");
        menu.Press("choice/hard");
        menu.Press("startButton");
        WaitForMission();
        Assert.True(GameManager.Instance.hardLevelSelected);
        Assert.Equal("Level1", GameManager.Instance.CurrentBaseName);
    }

    /// <summary>To a room of the hideout, and through its door.</summary>
    private void Enter(string room)
    {
        // The name of the room serves twice: "store" gives scrollMenu/store and then
        // store/panel/sheet/open.
        menu.Press($"scrollMenu/{room}");
        menu.Press($"{room}/panel/sheet/open");
    }

    /// <summary>
    /// A tuple compares by value, so two of them differ as soon as either number has changed.
    /// </summary>
    private static (long Intel, int Badges) Means() => (Player.intel, Player.badges);
}
