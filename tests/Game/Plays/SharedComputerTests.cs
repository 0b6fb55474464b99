/*
 * Checks that a linked account looks the same on a foreign computer as on its own. A player sits
 * down at home, links his account, starts again and has the text of the pages recorded. A second
 * player with other numbers then sits down in the office and links to the same account. Once the
 * owner has changed there, the pages must give the same list.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>A computer on which one player follows another, with a real server that knows both.</summary>
[Collection(ServerTests.Name)]
public sealed class SharedComputerTests : PlayedProgram
{
    private readonly TestServer server = new();

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Whoever_plays_where_somebody_else_has_played_reads_the_same_on_all_pages_as_at_home()
    {
        SitDown("home", chapter: 5);
        Link();
        game.Wait(1);
        Open("home");
        WaitForMenu();
        List<string> atHome = ReadAllPages();

        SitDown("office", chapter: 9);
        // Only the office player has this floor. If it outlived the change of owner, the tower
        // page would differ from the one at home.
        Preferences.Player.Set("towerFloor", 33);
        // Kept before linking, because a changed identifier is the sign that the other account has
        // arrived.
        string owner = Player.userInfo!.owUDID;
        Link();
        game.Until(() => Player.userInfo!.owUDID != owner && GameManager.Instance.IsIdleInMenu, 60, "plays there");
        Assert.Equal(atHome, ReadAllPages());
    }

    private void Open(string machine)
    {
        StartProgram(machine);
        game.Framed += TestServer.Await;
    }

    private void SitDown(string machine, int chapter)
    {
        Open(machine);
        LetHimHaveComeFar();
        WaitForMenu();
        // The chapter makes the two players tell apart: 5 gives 500 experience, 250 intel and 50
        // honour, 9 gives 900, 450 and 90.
        PlayedGame.MarkReached(chapter);
        (Player.level, Player.xp, Player.intel, Player.badges) = (chapter, 100 * chapter, 50 * chapter, chapter);
        (Player.honorPoints, Player.attacksWon, Player.defenseWon) = (10 * chapter, chapter, chapter);
        Player.gameSession!.episodeData[0].AllLevels.ForEach(level => level.stars = chapter % 4);
        Player.SaveAndUploadSession(updateToServer: true);
        game.Wait(1);
    }

    private void Link()
    {
        menu.Press("settings");
        menu.Press("link");
        game.Until(() => menu.Offers("connect"), 5, "sees the page for another computer");
        // The same owner and code are entered on both computers, which is what joins them.
        LinkPanel panel = game.World.FindFirst<LinkPanel>()!;
        (panel.owner.Text, panel.code.Text) = ("Lirra", "umbrella 8");
        menu.Press("connect");
        menu.Press("right/button");
    }

    private List<string> ReadAllPages()
    {
        List<string> texts = [];
        // The pages are visited in a fixed order, since the two lists are compared entry by entry.
        foreach (string page in new[] { "armory", "collection", "awards" })
        {
            menu.Press(page);
            Read();
            game.World.Touches.PressBack();
        }
        menu.Press("hideout");
        foreach (string item in new[] { "tower", "map", "news", "store", "armory", "raids", "base" })
        {
            menu.Press($"scrollMenu/{item}");
            Read();
        }
        menu.Press("base/panel/sheet/open");
        Read();
        return texts;

        void Read()
        {
            game.Wait(2);
            // Sorted within each page, so the order in which labels are found does not matter. The
            // name in front shows which label differs.
            texts.AddRange(game.World.FindAll<Label>().Where(static label => label.Node.IsShown).Select(static label => $"{label.Node.Name}: {label.Text}").Order());
        }
    }
}
