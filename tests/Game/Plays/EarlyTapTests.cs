namespace Velbrand.Tests;

/// <summary>The doors have opened, and the buttons are in full view before they feel anything.</summary>
public sealed class EarlyTapTests : PlayedProgram
{
    [Theory]
    [InlineData(0)]
    [InlineData(0.5f)]
    public void A_tap_counts_as_soon_as_a_button_can_be_seen(float after)
    {
        StartProgram();
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("MainMenu/hideout");
        game.Until(static () => GameManager.Instance.sceneLoadingPanel!.animContainer.Active, 10, "sees the doors close");
        game.Until(static () => !GameManager.Instance.sceneLoadingPanel!.animContainer.Active, 20, "sees the doors open");
        game.Wait(after);
        Assert.False(menu.Offers("plates/badges"));
        Vector2 place = game.World.FindAll<Button>().Single(static button => button.Node.Name == "badges" && button.Node.Parent!.Name == "plates").Node.Area!.ScreenMiddle;
        game.World.Touches.Down(1, place);
        game.Wait(0.1f);
        game.World.Touches.Up(1, place);
        game.Until(() => menu.Offers("tabs/intel"), 3, "is in the store");
    }

    [Fact]
    public void Whoever_closes_the_news_of_his_new_level_presses_nothing_below()
    {
        StartProgram();
        LetHimHaveComeFar();
        Player.levelValidator.canShowLevelUp = true;
        game.Until(() => menu.Offers("closeButton"), 40, "has reached a level");
        Assert.True(GameManager.Instance.IsLoading);
        menu.Press("closeButton");
        game.Wait(3);
        Assert.True(menu.Offers("settings"));
    }
}
