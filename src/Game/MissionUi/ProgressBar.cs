namespace Velbrand;

/// <summary>A bar over a character that fills, drains or blinks for a while, reports its end, and disappears. The logic pause holds it.</summary>
public sealed class ProgressBar : Component
{
    public PictureRenderer progressBar = null!;
    public PictureRenderer? fillBarBg;
    /// <summary>The pictures of the bar for a character who looks to one side, and to the other.</summary>
    public Sprite? FillBar, FillBarFlip;
    public Animator? blinkModeAnimator;

    public bool inAlertProgressMode = true, inAwareProgressMode, inSearchProgressMode;
    public float alertTime = 0.01f, totalTime = 2, awareTime, searchTime;

    private TimeManager? timeManager;

    /// <summary>The bar is done; carries the bar's own object.</summary>
    public event Action<Node>? OnEventTriggered;

    public override void Created()
    {
        timeManager = LevelManager.Instance?.timeManager;
        awareTime = totalTime;
    }

    public override void Enabled()
    {
        timeManager?.OnPause += HandlePause;
        timeManager?.OnResume += HandleResume;
    }

    public override void Disabled()
    {
        timeManager?.OnPause -= HandlePause;
        timeManager?.OnResume -= HandleResume;
    }

    public override void EachFrame()
    {
        if (timeManager is { IsPaused: true })
            return;
        float passed = World.Time.Delta;
        if (inAlertProgressMode)
            Show(ref alertTime, passed, isDone: alertTime > totalTime);
        if (inAwareProgressMode)
            Show(ref awareTime, -passed, isDone: awareTime < 0.01f);
        if (!inSearchProgressMode)
            return;
        if (searchTime > totalTime)
            TriggerEvent();
        searchTime += passed;
    }

    /// <summary>The bar fills.</summary>
    public void ResetToAwareMode(bool enemyReversed)
    {
        Begin(enemyReversed, isSearch: false);
        alertTime = 0;
        inAlertProgressMode = true;
    }

    /// <summary>The bar drains.</summary>
    public void ResetToAlertMode(bool enemyReversed)
    {
        Begin(enemyReversed, isSearch: false);
        awareTime = totalTime;
        inAwareProgressMode = true;
    }

    /// <summary>The bar blinks, for the rest of the previous search.</summary>
    public void ResetToSearchMode(bool enemyReversed)
    {
        ResetAllModes();
        Begin(enemyReversed, isSearch: true);
        inSearchProgressMode = true;
    }

    public void ResetAllModes()
    {
        inAlertProgressMode = inAwareProgressMode = inSearchProgressMode = false;
        Blink(false);
    }

    public void TriggerEvent()
    {
        OnEventTriggered?.Invoke(Node);
        ResetAllModes();
        Node.Destroy();
    }

    public void HandlePause()
    {
        if (!inSearchProgressMode)
            return;
        fillBarBg?.On = true;
        Blink(false);
    }

    public void HandleResume()
    {
        if (inSearchProgressMode)
            Blink(true);
    }

    private void Show(ref float time, float passed, bool isDone)
    {
        if (isDone)
        {
            TriggerEvent();
            return;
        }
        progressBar.Material.Fill = time / totalTime;
        time += passed;
    }

    private void Begin(bool isReversed, bool isSearch)
    {
        progressBar.Sprite = isReversed ? FillBarFlip : FillBar;
        progressBar.On = !isSearch;
        Blink(isSearch);
    }

    private void Blink(bool isOn) => blinkModeAnimator?.Node.Active = isOn;
}
