/*
 * Checks the resource bar of the main menu: its texts and level progress, the notice at the
 * storage limit, and its place among other screens. The tests write the player's fields directly
 * and then call UpdateScore, which makes the bar show them; a call with only zeros serves as a
 * plain refresh. The later tests open a screen by name and compare positions on the screen, so
 * they need the short wait after CreateScreen.
 */
namespace Velbrand.Tests;

public sealed class ResourceBarTests : IDisposable
{
    private readonly MainMenuStage menu = new();

    private GameSessionHandler Player => menu.Player;

    private HudView Bar => menu.World.FindFirst<HudView>()!;

    public void Dispose() => menu.Dispose();

    /// <summary>Levels end at 100, 250 and 450 points. Level 10 is the last. An update can leave the player outside of his level.</summary>
    [Theory]
    [InlineData(1, 0, "0/100", 0)]
    [InlineData(2, 160, "60/150", 0.4f)]
    [InlineData(3, 250, "0/200", 0)]
    [InlineData(3, 100, "0/200", 0)]
    [InlineData(3, 700, "200/200", 1)]
    [InlineData(10, 2850, "", 1)]
    [InlineData(99, 5000, "", 1)]
    public void The_plate_shows_the_way_to_the_next_level(int level, int xp, string text, float fill)
    {
        (Player.level, Player.xp) = (level, xp);
        Player.UpdateScore(0, 0, 0, 0, forceAdd: false);
        // Points count from the end of the level before. At level 2, 160 points are 60 beyond the
        // 100 where it began, out of 250 - 100 = 150, which fills 0.4. At level 3, 100 points lie
        // below its start and show 0, while 700 lie above its end and show 200 of 200.
        Assert.Equal((Invariant.Text(Player.level), text), (Bar.levelText!.Text, Bar.requiredXpText!.Text));
        Assert.Equal(fill, Bar.levelProgressBar!.Fill, 0.001f);
    }

    /// <summary>A gain that fits shows nothing.</summary>
    [Fact]
    public void A_gain_above_the_limit_shows_the_limit_for_a_moment()
    {
        // The text of the limit depends on the language, so it is fixed before "MAX: 1000" is
        // compared.
        LocalizationManager.Instance.LoadLanguage(GameConstants.ENGLISH);
        (Player.intel, Player.totalIntelStorage) = (500, 1000);
        Player.UpdateScore(0, 300, 0, 0, forceAdd: false);
        Assert.False(Bar.intelDropDown!.IsShown);
        // The first gain made 800 of 1000. This one would make 1100, so the bar stays at 1000 and
        // the notice drops down.
        Player.UpdateScore(0, 300, 0, 0, forceAdd: false);
        Assert.Equal((true, "MAX: 1000", "1000"), (Bar.intelDropDown.IsShown, Bar.maxIntelText!.Text, Bar.intelText!.Text));
        menu.Pass(2);
        Assert.False(Bar.intelDropDown.IsShown);
        // The storage is still full, so a single point is enough to bring the notice back after it
        // has closed.
        Player.UpdateScore(0, 1, 0, 0, forceAdd: false);
        Assert.True(Bar.intelDropDown.IsShown);
    }

    [Theory]
    [InlineData("Achievements_Panel")]
    [InlineData("Collectibles_Panel")]
    public void Whoever_collects_a_reward_sees_his_intel_grow(string screen)
    {
        menu.Screens.CreateScreen(screen);
        menu.Pass(0.5f);
        // Asks the interface what lies uppermost at the middle of the intel text and climbs from
        // there to the bar. Another screen above it, or nothing at all, gives a different result
        // and fails.
        Assert.Same(Bar, menu.World.Interface.At(Bar.intelText!.Node.Area!.ScreenMiddle)?.GetAbove<HudView>());
    }

    /// <summary>Who has raided sees his honour too.</summary>
    [Theory]
    [InlineData("Achievements_Panel")]
    [InlineData("Collectibles_Panel")]
    [InlineData("OffersPanel")]
    [InlineData("Armory_Panel")]
    public void The_bar_covers_no_button_of_a_screen_below_it(string screen)
    {
        // One attack won is what brings up the honour panel. It makes the bar larger, and the
        // check further down makes sure that it is really among the plates compared.
        Player.attacksWon = 1;
        Player.UpdateScore(0, 0, 0, 0, forceAdd: false);
        menu.Screens.CreateScreen(screen);
        menu.Pass(0.5f);
        Assert.True(Bar.honorPanel!.Active);
        Image[] plates = [.. Bar.Node.GetAllBelow<Image>().Where(static image => image.Node.IsShown)];
        Node page = Bar.Node.Parent!.Find(screen)!;
        Button[] buttons = [.. page.GetAllBelow<Button>().Where(static button => button.Node.IsShown)];
        // Without a visible button the next assertion would pass without having compared anything.
        Assert.NotEmpty(buttons);
        Assert.DoesNotContain(buttons, button => Array.Exists(plates, plate => Overlap(plate.Area, button.Node.Area!)));
    }

    /// <summary>
    /// Takes the smaller of the upper right corners minus the larger of the lower left ones, in
    /// screen coordinates. Spans of 0 to 10 and 8 to 20 share 10 - 8 = 2; spans of 0 to 10 and 10
    /// to 20 share 0. Both directions must be above zero, so areas that only touch do not overlap.
    /// </summary>
    private static bool Overlap(Area one, Area other)
    {
        Vector2 shared = Vector2.Min(UpperRight(one), UpperRight(other)) - Vector2.Max(one.ToScreen(one.Corner), other.ToScreen(other.Corner));
        return shared is { X: > 0, Y: > 0 };

        static Vector2 UpperRight(Area area) => area.ToScreen(area.Corner + area.Size);
    }
}
