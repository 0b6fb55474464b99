namespace Velbrand;

// How the result screen opens: the light goes out, the report falls on the table, the stars are stamped on, then the buttons appear.
public sealed partial class MissionCompleteScene
{
    private const float FadeTime = 0.1f, FadeLength = 1.5f, FallTime = 0.2f, FallHeight = 900, PopTime = 0.1f, StarPause = 1,
        StampTime = 0.08f, StampSize = 1.4f;

    public Image? background;
    public Node successButtons = null!, failureButtons = null!;

    /// <summary>The main button in each group.</summary>
    public Node nextSuccessButton = null!, retryFailureButton = null!;

    /// <summary>The earned stars, over the empty ones.</summary>
    public Node[] threeStarEffect = [];
    public int starsCount;

    /// <summary>The report has landed on the table.</summary>
    public void EnableButtons()
    {
        foreach (Node button in homeButtons)
            button.Active = !Manager.isOfflineMode;
        (successButtons.Active, failureButtons.Active) = (!isMissionfailed, isMissionfailed);
        MainButton.Scale = Vector3.Zero;
        Later(0.01f, ButtonEnableAfterDelay);
    }

    public void ButtonEnableAfterDelay() => MainButton.ScaleTo(Vector3.One, PopTime);

    public void PlayStarEffect(int index) => Later(StarPause, () =>
    {
        Node star = threeStarEffect[index];
        star.Active = true;
        star.Scale = new(StampSize, StampSize, 1);
        star.ScaleTo(Vector3.One, StampTime);
    });

    public IEnumerator<Wait> PlayStarAnimations()
    {
        for (int i = 0; i < Math.Min(starsCount, threeStarEffect.Length); i++)
        {
            PlayStarEffect(i);
            yield return FallTime;
        }
    }

    /// <summary>Everything attached to a star turns green, but not the star itself.</summary>
    public void SetStarColor(Node star)
    {
        foreach (Image part in star.GetAllBelow<Image>().Where(part => part.Node != star))
            part.Colour = new(0, 1, 0);
    }

    private Node MainButton => isMissionfailed ? retryFailureButton : nextSuccessButton;

    private IEnumerator<Wait> FadeIn()
    {
        for (float elapsed = 0; elapsed < FadeTime; elapsed += World.Time.Delta)
        {
            background?.Alpha = elapsed / FadeLength;
            yield return Wait.Frame;
        }
        // Whoever has left during the last words is on his way to the menu, where the song would go on.
        if (LevelManager.Instance is { HasFailed: true })
            yield break;
        background?.Alpha = 1;
        // A dialogue that is still running has lost its place.
        DialogueController.instance?.DismissDialogue(false);
        SoundManager.Instance.PlayUISound("music_win", uiSourceIndex: 2);
        Open(successBorder, successReport);
        StartRoutine(PlayStarAnimations());
    }

    private void Open(Node page, ResultReport report)
    {
        page.Active = true;
        Area sheet = report.Node.Area!;
        Vector2 place = sheet.AnchoredPosition;
        sheet.AnchoredPosition = place + new Vector2(0, FallHeight);
        sheet.SlideTo(place, FallTime).Ease(Ease.SineIn);
        // Before a failure there was a banner, and whoever has failed wants to try again at once.
        Later(isMissionfailed ? FallTime : ReadingTime, EnableButtons);
    }
}
