namespace Velbrand;

/// <summary>
/// The clock of battle replays: gives each record the seconds since the recording began, and plays them at the same pace.
/// </summary>
public sealed partial class ReplayManager : Component
{
    private const float Never = -1;

    public delegate void PauseAction(bool isPaused);

    public event PauseAction? OnReplayPaused;

    public TimeSlotsDataController timeSlotDataController = new();

    /// <summary>Object codes of the weapons in the recorded mission.</summary>
    public List<string> weaponsList = [];

    /// <summary>A replay is being played, so nothing is recorded.</summary>
    public bool playReplay;
    public bool recordReplay, isPuased, isTrajectroyReversed, allowProcessState;

    /// <summary>The moment that is played next.</summary>
    public int nextIndex;
    public int userIntel;

    // Seconds of the game's clock, which runs at the pace of the replay
    public float nextSlotStartTime, currentTime, slotsRemainingTime, replayStartTime;
    public TimeSlot? currentTimeSlot;

    private List<TimeSlot> Slots => timeSlotDataController.allTimeSlots;

    private float Now => (float)World.Time.Now;

    private static LevelManager? Mission => LevelManager.Instance;

    /// <summary>Begins to play when a replay was prepared, and to record otherwise.</summary>
    public void Init()
    {
        if (playReplay)
        {
            replaySpeed = 1;
            nextIndex = 0;
            (recordReplay, allowProcessState) = (false, true);
            setNextSlotData();
            return;
        }
        replayStartTime = Now;
        (allowProcessState, recordReplay, isPuased) = (false, true, false);
        Slots.Clear();
        weaponsList = [];
    }

    public void saveSlots(object? data)
    {
        if (recordReplay && !playReplay && !isPuased)
            timeSlotDataController.SaveSlot(data, Now - replayStartTime);
    }

    public override void EachFrame()
    {
        if (!allowProcessState || isPuased)
            return;
        currentTime = Now;
        if (nextSlotStartTime > 0 && currentTime >= nextSlotStartTime)
            setNextSlotData();
    }

    public void setNextSlotData()
    {
        if (nextIndex >= Slots.Count)
            return;
        currentTimeSlot = Slots[nextIndex];
        currentTime = Now;
        nextIndex++;
        nextSlotStartTime = nextIndex < Slots.Count ? Slots[nextIndex].time - currentTimeSlot.time + currentTime : Never;
        timeSlotDataController.ProcesSlot(currentTimeSlot);
    }

    public void PauseReplay()
    {
        isPuased = true;
        Mission?.timeManager.Pause(this);
        slotsRemainingTime = nextSlotStartTime - currentTime;
        OnReplayPaused?.Invoke(true);
    }

    public void ResumeReplay()
    {
        currentTime = Now;
        if (nextIndex < Slots.Count)
            nextSlotStartTime = slotsRemainingTime + currentTime;
        isPuased = false;
        Mission?.timeManager.Resume(this);
        OnReplayPaused?.Invoke(false);
    }

    public void resetReplay()
    {
        allowProcessState = playReplay = recordReplay = isPuased = false;
        nextIndex = -1;
    }
}
