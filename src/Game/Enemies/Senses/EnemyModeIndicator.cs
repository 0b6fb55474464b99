/*
 * Runs a gauge with three modes: filling, draining and blinking. A ResetTo method selects one mode
 * through Enter, and EachFrame then advances that mode's own clock against totalTime. Filling and
 * draining end in Runs, which shows the exclamation mark and books TriggerEvent for MarkTime
 * later, while a search calls TriggerEvent directly. The caller sets totalTime before choosing a
 * mode, because draining copies it as its starting value.
 */
namespace Velbrand;

/// <summary>
/// The gauge over a guard who grows aware of the hero, is alarmed or searches. It runs on its own and hides when its time is up; the logic pause
/// holds it.
/// </summary>
public sealed class EnemyModeIndicator : Component
{
    private const float MarkTime = 0.5f;
    private const int FrameOrder = 34, BarOrder = 35, MarkOrder = 36;

    public PictureRenderer RedBar = null!, GreenBar = null!;
    public bool inAlertProgressMode = true, inAwareProgressMode, inSearchProgressMode;
    public Sprite? RedFillBar, GreenFillBar;
    public Animator? blinkModeAnimator;
    public Node? QuestionMark, ExclamtionMark;
    public float alertTime = 0.01f, totalTime = 2, awareTime, searchTime;

    private TimeManager timeManager = null!;
    private bool isEnding;

    public event Action<Node>? OnEventTriggered;

    public override void Created()
    {
        timeManager = LevelManager.Instance?.timeManager ?? GameManager.Instance.timeManager;
        Node.Get<PictureRenderer>()?.Order = FrameOrder;
        RedBar.Order = GreenBar.Order = BarOrder;
        QuestionMark?.Get<PictureRenderer>()?.Order = MarkOrder;
        ExclamtionMark?.Get<PictureRenderer>()?.Order = MarkOrder;
        awareTime = totalTime;
        SetBars(0);
    }

    public override void Enabled()
    {
        timeManager.OnPause += HandlePause;
        timeManager.OnResume += HandleResume;
    }

    public override void Disabled()
    {
        timeManager.OnPause -= HandlePause;
        timeManager.OnResume -= HandleResume;
    }

    public override void EachFrame()
    {
        if (timeManager.IsPaused)
            return;
        float frame = World.Time.Delta;
        // With a totalTime of 3, an alertTime of 1.5 fills half the bar. An infinite totalTime
        // keeps the bar at 0 and the mode never ends by itself.
        if (inAlertProgressMode && Runs(alertTime <= totalTime, alertTime))
            alertTime += frame;
        if (inAwareProgressMode && Runs(awareTime >= 0.01f, awareTime))
            awareTime -= frame;
        if (!inSearchProgressMode)
            return;
        // The bar shows no progress in a search, so only this comparison ends it. An infinite
        // totalTime is never exceeded, and the search then lasts until ResetAllModes.
        if (searchTime > totalTime)
            TriggerEvent();
        searchTime += frame;
    }

    public void HandlePause()
    {
        // The other modes need nothing here, since EachFrame stops their clocks during a pause;
        // only the blinking has an animator to halt.
        if (!inSearchProgressMode)
            return;
        GreenBar.On = true;
        blinkModeAnimator?.On = false;
    }

    public void HandleResume()
    {
        if (inSearchProgressMode)
            Blink(true);
    }

    /// <summary>The bar drains.</summary>
    public void ResetToAwareMode()
    {
        Enter(aware: true);
        RedBar.On = true;
        Blink(false);
        QuestionMark?.Active = false;
        awareTime = totalTime;
        alertTime = 0;
    }

    /// <summary>The bar fills.</summary>
    public void ResetToAlertMode()
    {
        Enter(alert: true);
        RedBar.On = GreenBar.On = true;
        Blink(false);
        QuestionMark?.Active = false;
        SetBars(0);
        awareTime = totalTime;
    }

    /// <summary>The bar blinks beside a question mark.</summary>
    public void ResetToSearchMode()
    {
        // Enter leaves searchTime alone. A search starts from zero only because ResetAllModes has
        // cleared it beforehand.
        Enter(search: true);
        Blink(true);
        SetBars(0);
        RedBar.On = false;
        QuestionMark?.Active = true;
        ExclamtionMark?.Active = false;
    }

    public void ResetAllModes()
    {
        Enter();
        Blink(false);
        QuestionMark?.Active = false;
        ExclamtionMark?.Active = false;
        awareTime = searchTime = alertTime = 0;
    }

    /// <summary>
    /// Subscribers are called before the reset, so they still find the finished mode set. A mode
    /// that one of them starts on this gauge is cleared and hidden again straight afterwards.
    /// </summary>
    public void TriggerEvent()
    {
        isEnding = false;
        OnEventTriggered?.Invoke(Node);
        ResetAllModes();
        Node.Active = false;
    }

    public void HideProgressBar(bool hidden) => Node.Active = !hidden;

    /// <summary>Shows how full the bar is, or the exclamation mark for a moment at its end.</summary>
    private bool Runs(bool running, float time)
    {
        if (running)
        {
            SetBars(time / totalTime);
            return true;
        }
        ExclamtionMark?.Active = true;
        // Runs comes here in each frame until TriggerEvent fires, and isEnding makes sure that it
        // is booked once.
        if (!isEnding)
            Later(MarkTime, TriggerEvent);
        isEnding = true;
        return false;
    }

    /// <summary>The end of the previous mode must not hide the new one.</summary>
    private void Enter(bool alert = false, bool aware = false, bool search = false)
    {
        CancelLater(TriggerEvent);
        isEnding = false;
        (inAlertProgressMode, inAwareProgressMode, inSearchProgressMode) = (alert, aware, search);
        RedBar.Sprite = RedFillBar ?? RedBar.Sprite;
        GreenBar.Sprite = GreenFillBar ?? GreenBar.Sprite;
    }

    private void Blink(bool on)
    {
        blinkModeAnimator?.On = on;
        blinkModeAnimator?.Node.Active = on;
    }

    private void SetBars(float progress)
    {
        // The red bar stays full and only the green one changes, from 0 for empty to 1 for full.
        RedBar.Material.Fill = 1;
        GreenBar.Material.Fill = progress;
    }
}
