namespace Velbrand;

/// <summary>The front page: one announcement with its picture and the coupon for its gift.</summary>
public sealed class OfferItem : Component
{
    private const int LargestPicture = 4 << 20;
    private const float Slide = 0.2f;

    private WebRequest? request;
    private Sprite? ownPicture;
    private Vector2 place;
    private float textHeight;

    public Label offerName = null!, offerDescription = null!, offerEndDate = null!, intelIncome = null!, bagesIncome = null!;
    public Image offerImage = null!, coupon = null!;

    /// <summary>The contents of the coupon, hidden when the gift was taken.</summary>
    public Node gift = null!;
    public Sprite? wholeCoupon, cutCoupon;
    public OfferModal? rewardOffer;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    /// <summary>The gift was taken.</summary>
    public event Action? Claimed;

    public override void Created() => (place, textHeight) = (Node.Area!.AnchoredPosition, offerDescription.Area.Height);

    public override void Disabled() => request?.Cancel();

    public void SetUi(OfferModal offerItem)
    {
        rewardOffer = offerItem;
        Player.NoteRead(offerItem);
        offerName.Text = Invariant.Upper(offerItem.offerName);
        offerDescription.Text = Invariant.Upper(offerItem.offerDescription);
        offerEndDate.Text = offerItem.toDate.Length > 0 ? $"{LocalizationManager.Instance.GetText("newsUntil")} {offerItem.toDate}" : "";
        intelIncome.Number = offerItem.reward.intel;
        bagesIncome.Number = offerItem.reward.badges;
        intelIncome.Node.Parent?.Active = offerItem.reward.intel > 0;
        bagesIncome.Node.Parent?.Active = offerItem.reward.badges > 0;
        // A hole would say that there was a gift. News without one have the coupon's room for their text.
        coupon.Node.Active = offerItem.HasGift;
        offerDescription.Area.Height = textHeight + (offerItem.HasGift ? 0 : coupon.Area.Height);
        ShowCoupon();
        ShowPicture(offerItem.hdImageUrl);
    }

    /// <summary>There is nothing to announce.</summary>
    public void ShowNothing()
    {
        offerName.Text = LocalizationManager.Instance.GetText("newsEmpty");
        offerDescription.Text = offerEndDate.Text = "";
        coupon.Node.Active = false;
    }

    public void ClaimAction()
    {
        if (rewardOffer is not { } offer)
            return;
        Player.Redeem(offer.offerCode, offer.reward.intel, offer.reward.badges);
        ShowCoupon();
        Claimed?.Invoke();
    }

    public void dismissAction() => GameManager.Instance.uiManager.BackClick();

    /// <summary>A new page slides over the old one.</summary>
    internal void SlideIn()
    {
        Area page = Node.Area!;
        page.AnchoredPosition = place + new Vector2(page.Width, 0);
        page.SlideTo(place, Slide).Ease(Ease.Linear);
    }

    private void ShowCoupon()
    {
        bool isThere = rewardOffer is { HasGift: true } offer && !Player.HasRedeemed(offer.offerCode);
        coupon.Sprite = isThere ? wholeCoupon : cutCoupon;
        gift.Active = isThere;
    }

    private void ShowPicture(string address)
    {
        request?.Cancel();
        ownPicture ??= offerImage.Sprite;
        offerImage.Sprite = ownPicture;
        // The address comes from a downloaded document: no file of this machine is meant.
        if (address.StartsWith("http", StringComparison.OrdinalIgnoreCase))
            StartRoutine(UpdateImageFromServer(address));
    }

    private IEnumerator<Wait> UpdateImageFromServer(string address)
    {
        WebRequest sent = request = WebRequest.Get(address, LargestPicture).GiveUpAfter(GameConstants.REQUEST_TIMEOUT);
        yield return Wait.For(sent);
        if (sent.Error.Length > 0)
            Log.Write($"no picture from {address}: {sent.Error}");
        else if (sent == request && LooseSprite.Read(sent.Bytes, address, Vector2.Zero, pixelsPerUnit: 40) is { } picture)
            offerImage.Sprite = picture;
    }
}
