/*
 * Checks taps made in the short time between the opening of the doors and the moment when buttons
 * react. The tests touch raw places on the screen, found from the button's or card's node, and
 * then wait for the effect of the tap. SeeDoorsOpen brings them to the right moment.
 */
namespace Velbrand.Tests;

/// <summary>The doors have opened, and the buttons are in full view before they feel anything.</summary>
public sealed class EarlyTapTests : PlayedProgram
{
    /// <summary>
    /// The seconds waited after the doors have opened, then the seconds for which the finger stays
    /// down.
    /// </summary>
    [Theory]
    [InlineData(0, 0.1f)]
    [InlineData(0.5f, 0.1f)]
    [InlineData(0.5f, 1)]
    public void A_tap_counts_as_soon_as_a_button_can_be_seen(float after, float held)
    {
        StartProgram();
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("MainMenu/hideout");
        SeeDoorsOpen();
        game.Wait(after);
        // Makes sure that the tap really comes early; on a button that is ready the test would say
        // nothing.
        Assert.False(menu.Offers("plates/badges"));
        // The parent's name is part of the search, as Single throws if several buttons are called
        // badges.
        Vector2 place = game.World.FindAll<Button>().Single(static button => button.Node.Name == "badges" && button.Node.Parent!.Name == "plates").Node.Area!.ScreenMiddle;
        game.World.Touches.Down(1, place);
        game.Wait(held);
        game.World.Touches.Up(1, place);
        game.Until(() => menu.Offers("tabs/intel"), 3, "is in the store");
    }

    [Fact]
    public void A_tap_on_the_next_chapter_counts_as_soon_as_its_card_can_be_seen()
    {
        StartProgram();
        LetHimHaveComeFar();
        Player.gameSession!.episodeData[0].AllLevels.Add(new() { objectCode = "L2", levelUnlocked = true });
        SeeDoorsOpen();
        CarouselScroll chapters = game.World.FindFirst<CarouselScroll>()!;
        // Chapters are counted from 1 and the carousel from 0, so the card of chapter 2 is at
        // index 1.
        Vector2 place = game.World.FindAll<ChapterBehaviour>().Single(static card => card.chapterIndex == 2).Node.Area!.ScreenMiddle;
        game.World.Touches.Down(1, place);
        game.Wait(0.1f);
        game.World.Touches.Up(1, place);
        game.Until(() => chapters.currentIndex == 1, 3, "looks at the second chapter");
    }

    [Fact]
    public void Whoever_closes_the_news_of_his_new_level_presses_nothing_below()
    {
        StartProgram();
        LetHimHaveComeFar();
        Player.levelValidator.canShowLevelUp = true;
        game.Until(() => menu.Offers("closeButton"), 40, "has reached a level");
        // The news is closed while loading still goes on, which is the case where a tap could fall
        // through.
        Assert.True(GameManager.Instance.IsLoading);
        menu.Press("closeButton");
        game.Wait(3);
        // The menu is still in front, so the tap has opened nothing else.
        Assert.True(menu.Offers("settings"));
    }

    private void SeeDoorsOpen()
    {
        // Both changes are awaited, because the doors are also inactive before they close and the
        // second wait alone could end too soon.
        game.Until(static () => GameManager.Instance.sceneLoadingPanel is { animContainer.Active: true }, 20, "sees the doors close");
        game.Until(static () => GameManager.Instance.sceneLoadingPanel is { animContainer.Active: false }, 20, "sees the doors open");
    }
}
