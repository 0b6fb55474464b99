/*
 * Lists the running announcements as rows, shows the chosen one on a page, and keeps the words for
 * the wheel current. Enabled rebuilds the rows from the controller's offers; a tapped row calls
 * Open, which changes the page and then redraws the rows. The page's rewardOffer is the only
 * record of the choice, so it has to be set before ShowRows compares the rows with it.
 */
namespace Velbrand;

/// <summary>Today's paper: all announcements, one of them on the front page, and the wheel of the day.</summary>
public sealed class NewsPanel : Component
{
    private const string Wheel = "WheelPanel";

    private readonly List<NewsRow> rows = [];

    public OfferItem page = null!;

    /// <summary>The row that all others are copied from.</summary>
    public NewsRow row = null!;
    public Node heading = null!;
    public WheelSpin wheelSpin = null!;

    private static GameManager Manager => GameManager.Instance;

    public override void Created()
    {
        row.Node.Active = false;
        // Claiming leaves the choice as it is, but the row must lose its gift mark.
        page.Claimed += ShowRows;
    }

    public override void Enabled()
    {
        if (Manager.gameSessionHandler?.gameSession is not { } session)
            return;
        StartRoutine(ShowSpin(session));
        // Offers that are not read yet count as an empty list, so the page says that there is no
        // news.
        Fill([.. Manager.offersController?.allOffers?.Where(static offer => offer.IsRunning) ?? []]);
    }

    public void OpenWheel() => Manager.uiManager.CreateScreen(Wheel, popPreviousScreen: false);

    internal void Open(OfferModal offer)
    {
        // Without this, a tap on the chosen row would slide the same page in again.
        if (page.rewardOffer == offer)
            return;
        page.SetUi(offer);
        page.SlideIn();
        ShowRows();
    }

    /// <summary>Shows which spin is left today; at midnight the free one is back.</summary>
    private IEnumerator<Wait> ShowSpin(GameSession session)
    {
        while (true)
        {
            wheelSpin.Show(session.CanSpin);
            wheelSpin.text.Text = LocalizationManager.Instance.GetText(session.SpinsTaken == 0 ? "wheelFree" : "uiSpinAgain");
            yield return 1;
        }
    }

    private void Fill(List<OfferModal> offers)
    {
        foreach (NewsRow old in rows)
            old.Node.Destroy();
        // ShowRows walks this list, so destroyed rows must not stay in it.
        rows.Clear();
        heading.Active = offers.Count > 0;
        if (offers.Count == 0)
        {
            page.ShowNothing();
            return;
        }
        foreach (OfferModal offer in offers)
        {
            NewsRow copy = row.Node.Copy(row.Node.Parent).Get<NewsRow>()!;
            (copy.offer, copy.panel) = (offer, this);
            copy.Node.Active = true;
            rows.Add(copy);
        }
        // Compares codes because reading the announcements again makes new objects; the chosen one
        // stays if it still runs, otherwise the first is shown.
        page.SetUi(offers.Find(offer => offer.offerCode == page.rewardOffer?.offerCode) ?? offers[0]);
        ShowRows();
    }

    private void ShowRows()
    {
        foreach (NewsRow shown in rows)
            shown.Show(shown.offer == page.rewardOffer);
    }
}

/// <summary>The headline of an announcement.</summary>
public sealed class NewsRow : Component
{
    public Image plate = null!;
    public Label headline = null!;

    /// <summary>Shown while the announcement has a gift that was not taken.</summary>
    public Node gift = null!;
    public Sprite? chosenPlate, otherPlate;
    public Colour chosenText, otherText;
    public OfferModal? offer;
    public NewsPanel? panel;

    public void Tapped()
    {
        if (offer is not null)
            panel?.Open(offer);
    }

    public void Show(bool isChosen)
    {
        // Needs an offer: Fill sets it on each copy before ShowRows gets here.
        headline.Text = Invariant.Upper(offer!.offerName);
        headline.Colour = isChosen ? chosenText : otherText;
        plate.Sprite = isChosen ? chosenPlate : otherPlate;
        gift.Active = offer.HasGift && !GameManager.Instance.gameSessionHandler.HasRedeemed(offer.offerCode);
    }
}
