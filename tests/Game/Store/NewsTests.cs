/*
 * Checks how offers from the announcements file reach the player: as alerts, as rows and a page of
 * the news panel, and as the count of what is new. The constructor sets the clock and writes the
 * file in a callback of the stage, so every test starts with the same offers. Of these, "gift" and
 * "word" are expected to be running, in that order. Titles are compared in capitals, as the
 * screens show them.
 */
namespace Velbrand.Tests;

public sealed class NewsTests : IDisposable
{
    private readonly MainMenuStage hideout;

    /// <summary>Lies in the player's folder before he comes home.</summary>
    public NewsTests()
    {
        hideout = new(SceneNames.BaseBuilder, _ =>
        {
            // It is 20:00 UTC on 31 January, so "over" ended the day before while "gift" is on its
            // last day. "word" has no last day and runs on. The bare string "torn" stands where an
            // object belongs and must not cost the other offers.
            ServerTimer.Instance.ServerStartupTime = new DateTimeOffset(2027, 1, 31, 20, 0, 0, default).ToUnixTimeSeconds();
            GameFiles.Persistent.WriteText("GameInfo/announcements.json", $$"""
                { "announcements": [ { "offers": [
                    {{Offer("over", "2027-01-30", shown: 1, intel: 5)}},
                    {{Offer("gift", "2027-01-31", shown: 1, intel: 5000)}},
                    {{Offer("word", "", shown: 2, intel: 0)}}, "torn" ] } ] }
                """);
        });
    }

    private GameSessionHandler Player => hideout.Player;

    private AlertController Alerts => hideout.Screens.alertController;

    public void Dispose() => hideout.Dispose();

    [Fact]
    public void News_are_shown_as_often_as_the_server_wants()
    {
        // One showing of the gift and two of the word make three alerts; the fourth call must
        // raise none, which Told returns as an empty title.
        string[] told = [.. Enumerable.Range(0, 4).Select(_ => Told())];
        Assert.Equal(["GIFT", "WORD", "WORD", ""], told);

        string Told()
        {
            Player.CheckAndShowOffers();
            hideout.Pass(0.1f);
            string title = Alerts.CurrentAlert?.Get<AlertView>()?.titleText.Text ?? "";
            // The alert is closed so that the next call finds a free screen. Without one, Back
            // would act on something else.
            if (title.Length > 0)
                hideout.Back();
            return title;
        }
    }

    [Fact]
    public void A_gift_is_cut_out_once()
    {
        long before = Player.intel;
        hideout.Screens.CreateScreen("NewsPanel");
        hideout.Pass(0.1f);
        NewsPanel news = hideout.World.FindFirst<NewsPanel>()!;
        Assert.Equal(["GIFT", "WORD"], Rows().Select(static row => row.headline.Text));
        hideout.Tap(news.page.Node.Find("coupon/gift/claim"));
        // Claiming pays the 5000 and hides the gift both on the page and in its row.
        Assert.Equal((before + 5000, false, false), (Player.intel, news.page.gift.IsShown, Rows()[0].gift.IsShown));
        // This offer brings no income, so its page has no coupon at all.
        hideout.Tap(Rows()[1].Node);
        Assert.Equal(("WORD", false), (news.page.offerName.Text, news.page.coupon.Node.IsShown));
        hideout.Back();
        // A new panel shows that the claim outlives the old one: the coupon is still there, its
        // gift is not.
        hideout.Screens.CreateScreen("NewsPanel");
        hideout.Pass(0.1f);
        hideout.Tap(Rows()[0].Node);
        Assert.Equal(("GIFT", true, false), (news.page.offerName.Text, news.page.coupon.Node.IsShown, news.page.gift.IsShown));

        NewsRow[] Rows() => [.. news.Node.GetAllBelow<NewsRow>().Where(static row => row.Node.IsShown)];
    }

    /// <summary>The alert that tells of it does not hand it out.</summary>
    [Fact]
    public void A_gift_counts_as_new_until_it_is_taken()
    {
        // Nothing calls CheckAndShowOffers here; the alert has to come by itself within this time.
        hideout.Pass(1.5f);
        Assert.Equal("GIFT", Alerts.CurrentAlert?.Get<AlertView>()?.titleText.Text);
        hideout.Back();
        // Kept before the claim, because Count reads the present state: 2 after the alert, 1 after
        // the claim.
        string told = Count();
        hideout.Screens.CreateScreen("NewsPanel");
        hideout.Pass(0.1f);
        hideout.Tap(hideout.World.FindFirst<NewsPanel>()!.page.Node.Find("coupon/gift/claim"));
        hideout.Back();
        Assert.Equal(("2", "1"), (told, Count()));
    }

    [Fact]
    public void What_was_read_in_the_paper_is_no_longer_new()
    {
        hideout.Screens.CreateScreen("NewsPanel");
        hideout.Pass(0.1f);
        string unread = Count();
        // The last shown row is "word", which is no longer new once opened. The gift has not been
        // claimed and remains as the 1.
        hideout.Tap(hideout.World.FindFirst<NewsPanel>()!.Node.GetAllBelow<NewsRow>().Last(static row => row.Node.IsShown).Node);
        hideout.Back();
        Assert.Equal(("2", "1"), (unread, Count()));
    }

    [Fact]
    public void A_page_lies_in_its_place_however_quickly_the_player_turns_to_the_next()
    {
        hideout.Screens.CreateScreen("NewsPanel");
        hideout.Pass(0.1f);
        NewsPanel news = hideout.World.FindFirst<NewsPanel>()!;
        Vector2 place = news.page.Node.Area!.AnchoredPosition;
        // No time passes between the taps, so one page is still moving when the next is asked for.
        // ToArray fixes the rows before the first tap can change them.
        foreach (NewsRow row in news.Node.GetAllBelow<NewsRow>().Where(static row => row.Node.IsShown).Reverse().ToArray())
            hideout.Tap(row.Node);
        hideout.Pass(1);
        Assert.Equal(place, news.page.Node.Area.AnchoredPosition);
    }

    /// <summary>
    /// The figure may be hidden behind a screen, so hidden ones are searched too, and Show brings
    /// its text up to date before it is read.
    /// </summary>
    private string Count()
    {
        HideoutFigure news = hideout.World.FindAll<HideoutFigure>(hidden: true).Find(static figure => figure.shows == HideoutCount.News)!;
        news.Show();
        return news.Node.Get<Label>()!.Text;
    }

    /// <summary>
    /// The numbers are written as strings, and the name serves as title and as part of the id.
    /// </summary>
    private static string Offer(string name, string lastDay, int shown, int intel) => $$"""
        { "id": "{{name}}, 2027", "offerTitle": "{{name}}", "alertType": "", "fromDate": "2027-01-01", "toDate": "{{lastDay}}", "description": "",
          "displayFlag": "{{shown}}", "ipodImage": [], "ipadImage": [], "income": { "points": "0", "intel": "{{intel}}", "badges": "0" } }
        """;
}
