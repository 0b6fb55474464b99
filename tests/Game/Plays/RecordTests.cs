namespace Velbrand.Tests;

/// <summary>What the player has achieved is told, paid and kept.</summary>
public sealed class RecordTests : PlayedProgram
{
    [Fact]
    public void A_level_reached_in_a_mission_is_paid_there_and_shown_in_the_menu()
    {
        StartProgram();
        WaitForMission();
        Player.UpdateScore(100, 0, 0, 0, forceAdd: false);
        Player.UpdateScore(150, 0, 0, 0, forceAdd: false);
        Assert.Equal((3, 100L, 5), (Player.level, Player.intel, Player.badges));
        Assert.False(menu.Sees("closeButton"));

        game.Until(static () => !GameManager.Instance.sceneSwitcher.IsChanging, 10, "waits for the doors");
        game.Mission.ReturnToMainMenu();
        menu.Press("closeButton");
        WaitForMenu();
        Assert.Equal((3, 100L, 5), (Player.level, Player.intel, Player.badges));
    }
}
