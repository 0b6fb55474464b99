/*
 * Checks that progress and a chosen name take effect at once and outlast the moment. One test
 * earns a level inside a mission and returns to the menu to see it announced. The others type a
 * name, once confirmed by keyboard and once by button, and read it back from the hideout or the
 * passport.
 */
namespace Velbrand.Tests;

/// <summary>What the player has achieved is announced, paid and saved.</summary>
public sealed class RecordTests : PlayedProgram
{
    [Fact]
    public void A_level_reached_in_a_mission_is_paid_there_and_shown_in_the_menu()
    {
        StartProgram();
        WaitForMission();
        Player.UpdateScore(100, 0, 0, 0, forceAdd: false);
        Player.UpdateScore(150, 0, 0, 0, forceAdd: false);
        // 100 and 150 points together bring level 3, with 100 intel and 5 badges already paid in
        // the mission. The same three values after the menu's announcement show that nothing is
        // paid twice.
        Assert.Equal((3, 100L, 5), (Player.level, Player.intel, Player.badges));
        Assert.False(menu.Sees("closeButton"));

        game.Until(static () => !GameManager.Instance.sceneSwitcher.IsChanging, 10, "waits for the doors");
        game.Mission.ReturnToMainMenu();
        menu.Press("closeButton");
        WaitForMenu();
        Assert.Equal((3, 100L, 5), (Player.level, Player.intel, Player.badges));
    }

    [Fact]
    public void A_name_is_written_and_confirmed_by_keyboard_and_stands_on_the_wall_at_once()
    {
        StartProgram();
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("hideout");
        game.Until(() => menu.Sees("sheet/who"), 5, "waits for the sheet");
        menu.Press("editModeButton");
        game.Wait(0.2f);
        Write("Fox");
        // One stroke of Enter reaches the game both as a key and as a typed character. It must
        // confirm the name without leaving a trace in it.
        game.World.Keys.Press(Key.Enter);
        Write("\r");
        game.Wait(0.1f);
        game.World.Keys.Release(Key.Enter);
        game.Until(() => !menu.Sees("okButton"), 5, "waits for the tick");
        game.Wait(0.1f);
        Assert.Equal("FOX", menu.Read("sheet/who"));
    }

    [Fact]
    public void The_name_that_he_chooses_stands_in_his_passport_the_next_day()
    {
        StartProgram();
        LetHimHaveComeFar();
        menu.Press("player/level");
        menu.Press("pen");
        menu.Press("editButton");
        Write("Old Fox");
        menu.Press("okButton");
        game.Until(() => !menu.Sees("okButton"), 5, "waits for the tick");
        // The blank is dropped and the letters are raised, so "Old Fox" becomes "OLDFOX".
        Assert.Equal("OLDFOX", menu.Read("playerNameTxt"));

        // Starting the program again means that the name has to come from what was saved.
        StartProgram();
        menu.Press("player/level");
        game.Wait(0.5f);
        Assert.Equal("OLDFOX", menu.Read("playerNameTxt"));
    }
}
