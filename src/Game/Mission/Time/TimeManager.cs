namespace Velbrand;

/// <summary>
/// The game's clock for delays. Timers advance together, about every tenth of a second. The logic pause stops them all, and does not touch the speed
/// of the game.
/// </summary>
public sealed partial class TimeManager : Component
{
    private const float TimeChunk = 0.1f;
    private const long NotAway = -1;

    private readonly List<Timer> timerList = [];
    private SceneSwitcher? switcher;
    private float tick;
    private long leftAt = NotAway;

    // During a pass: the next timer, and how many timers there were when it began.
    private int next, present;

    /// <summary>For measuring the length of a game; not used yet.</summary>
    public float gameTimer;

    public float GetGameDuration() => gameTimer;

    /// <summary>Calls back once after some seconds. The same call may run in several timers.</summary>
    /// <param name="parent">The owner, by which the timer can be removed or held.</param>
    /// <param name="displayText">Shows the remaining time.</param>
    public void AddTimer(float timeDuration, OnCompletion callback, object? parent = null, TIMER_TYPE timerType = TIMER_TYPE.Normal,
        Label? displayText = null)
    {
        var timer = new Timer();
        timer.SetData(timerType, callback, timeDuration, parent, _isPaused: false, displayText);
        timer.ShowText(true);
        timerList.Add(timer);
    }

    /// <summary>Drops every timer with that callback.</summary>
    public void RemoveTimer(OnCompletion callback)
    {
        for (int i = timerList.Count - 1; i >= 0; i--)
        {
            if (timerList[i].callBack != callback)
                continue;
            timerList[i].ShowText(false);
            Drop(i);
        }
    }

    public void RemoveTimer(Timer timer)
    {
        timer.ShowText(false);
        if (timerList.IndexOf(timer) is var index and >= 0)
            TakeOut(index);
    }

    /// <summary>Drops every timer of an owner.</summary>
    public void RemoveAllTimers(object character)
    {
        for (int i = timerList.Count - 1; i >= 0; i--)
        {
            if (ReferenceEquals(timerList[i].parent, character))
                Drop(i);
        }
    }

    public void PauseTimerForGameObject(object owner, bool status)
    {
        foreach (Timer timer in timerList)
        {
            if (ReferenceEquals(timer.parent, owner))
                timer.pauseTimer = status;
        }
    }

    public void PauseTimerForIndex(OnCompletion callback) => SetPaused(callback, true);

    public void ResumeTimerForIndex(OnCompletion callback) => SetPaused(callback, false);

    public bool ContainsTimerForIndex(OnCompletion callback) => Find(callback) is not null;

    /// <summary>A change of scene drops all timers without a call. The pause stays as it is.</summary>
    public void SceneSwitched(string prevoiousScene, string nextScene) => DropAll();

    internal void DropAll()
    {
        for (int i = timerList.Count - 1; i >= 0; i--)
            Drop(i);
    }

    public override void FirstFrame()
    {
        switcher = GameManager.Instance.sceneSwitcher;
        switcher.OnLoadStarted += SceneSwitched;
    }

    public override void Destroyed() => switcher?.OnLoadStarted -= SceneSwitched;

    public override void EachFrame()
    {
        if (IsPaused || timerList.Count == 0)
            return;
        tick += World.Time.Delta;
        if (tick < TimeChunk)
            return;
        float seconds = tick;
        tick = 0;
        Pass(seconds);
    }

    /// <summary>The time away counts, unless the game was paused.</summary>
    public override void Noticed(Notice notice)
    {
        if (notice == Notice.WentToBackground && timerList.Count > 0 && !IsPaused)
        {
            leftAt = ServerTimer.Instance.ServerTimeStamp;
        }
        else if (notice == Notice.CameBack && leftAt != NotAway)
        {
            // The machine's clock may have been set back meanwhile.
            if (timerList.Count > 0)
                tick += Math.Max(0, ServerTimer.Instance.ServerTimeStamp - leftAt);
            leftAt = NotAway;
        }
    }

    private void Pass(float seconds)
    {
        present = timerList.Count;
        for (next = 0; next < timerList.Count;)
        {
            Timer timer = timerList[next];
            // A timer that a callback adds gets its time as well, but ends in a later pass; otherwise one that renews itself would hang the game
            // after a long absence.
            bool isNew = next >= present;
            next++;
            if (timer.IsPaused)
                continue;
            timer.UpdateTime(seconds);
            if (isNew || timer.pauseTimer || !timer.IsOver)
                continue;
            timer.Complete();
            RemoveTimer(timer);
        }
        next = present = 0;
    }

    private void Drop(int index)
    {
        timerList[index].callBack = null;
        TakeOut(index);
    }

    private void TakeOut(int index)
    {
        timerList.RemoveAt(index);
        if (index < next)
            next--;
        if (index < present)
            present--;
    }

    private void SetPaused(OnCompletion callback, bool status)
    {
        if (Find(callback) is { } timer)
            timer.IsPaused = status;
    }

    private Timer? Find(OnCompletion callback) => timerList.Find(timer => timer.callBack == callback);
}
