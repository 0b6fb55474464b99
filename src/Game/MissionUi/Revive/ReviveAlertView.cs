namespace Velbrand;

/// <summary>The hero lies on the floor: for a minute badges can bring him back.</summary>
public sealed class ReviveAlertView : Component
{
    private const string Store = "OffersPanel";

    public Label timerText = null!, reviveCost = null!;

    /// <summary>The time has run out.</summary>
    public Action<bool>? AlertDismissAction;

    /// <summary>The player has paid.</summary>
    public Action<bool>? AlertOKAction;
    public int speedUpBadges = 3, timeRemaining = 61;

    /// <summary>Real time at which the next second is counted.</summary>
    public float secondPulse = 0.9f;

    private static UIManager Screens => GameManager.Instance.uiManager;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public override void FirstFrame() => reviveCost.Number = speedUpBadges;

    public override void EachFrame()
    {
        float now = (float)World.Time.RealNow;
        if (now < secondPulse)
            return;
        secondPulse = (int)now + 1;
        timerText.Number = --timeRemaining;
        if (timeRemaining <= 0)
            Close(AlertDismissAction);
    }

    public void RevivePressed()
    {
        if (Player.badges >= speedUpBadges)
        {
            Player.UpdateScore(0, 0, -speedUpBadges, 0, forceAdd: false);
            Close(AlertOKAction);
            return;
        }
        LocalizationManager texts = LocalizationManager.Instance;
        Screens.alertController.Ask(texts.GetText("alert"), texts.GetText("noEnoughBadges"), "", texts.GetText("get"), AlertCallBack);
    }

    /// <summary>Leads to the shop for badges; the time goes on meanwhile.</summary>
    public void AlertCallBack(bool isRightButton, bool isBack)
    {
        if (!isRightButton)
            return;
        Node? store = Screens.CreateScreen(Store);
        store?.MoveToEnd();
        store?.Get<CurrencyStoreScreen>()?.OfferContentSelected(nameof(StoreModel.StoreType.Badge));
    }

    public void ReviveDismissed() => Close(AlertDismissAction);

    private void Close(Action<bool>? answer)
    {
        answer?.Invoke(true);
        Node.Destroy();
    }
}
