namespace Velbrand;

public enum TIMER_TYPE
{
    None = 0,
    Normal = 1,
}

/// <summary>What happens when a timer ends. Two are equal when they call the same method of the same object.</summary>
public delegate void OnCompletion();

/// <summary>A countdown of the <see cref="TimeManager"/>.</summary>
public sealed class Timer
{
    internal OnCompletion? callBack;
    internal object? parent;
    /// <summary>Shows the remaining time; its parent is shown as long as the timer runs.</summary>
    internal Label? timerText;
    /// <summary>Held by its owner: the time that passes meanwhile does not count.</summary>
    internal bool pauseTimer;

    public TIMER_TYPE TimerType { get; set; }

    public float TotalTime { get; set; }

    /// <summary>Seconds counted so far.</summary>
    public float CrrentTime { get; set; }

    public bool IsPaused { get; set; }

    /// <summary>Begins at 0.</summary>
    public void SetData(TIMER_TYPE type, OnCompletion _callBack, float _totalTime, object? parentObject, bool _isPaused, Label? displayText)
    {
        (TimerType, TotalTime, CrrentTime, IsPaused) = (type, _totalTime, 0, _isPaused);
        (callBack, parent, timerText) = (_callBack, parentObject, displayText);
    }

    internal bool IsOver => CrrentTime >= TotalTime;

    internal void UpdateTime(float duration)
    {
        if (pauseTimer)
            return;
        float before = TotalTime - CrrentTime;
        CrrentTime += duration;
        if (timerText is null)
            return;
        timerText.Text = Remaining(TotalTime - CrrentTime);
        Sound.Tick(before, TotalTime - CrrentTime);
    }

    internal void ShowText(bool status)
    {
        if (timerText?.Node.Parent is { } panel)
            panel.Active = status;
    }

    /// <summary>Seconds and hundredths: 7.5 is "07:50".</summary>
    internal static string Remaining(float seconds)
    {
        seconds = MathF.Max(0, seconds);
        int whole = (int)seconds;
        return $"{whole:00}:{(int)((seconds - whole) * 100):00}";
    }

    internal void Complete()
    {
        OnCompletion? call = callBack;
        callBack = null;
        call?.Invoke();
    }
}
