namespace Velbrand;

// The wheel of the day: one free spin and one more.
public sealed partial class GameSession
{
    private const int SpinsADay = 2, PlaceForSpins = 10;

    /// <summary>The day by the player's own clock: the wheel is free again after his midnight.</summary>
    internal static long Today =>
        DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeSeconds(ServerTimer.Instance.ServerTimeStamp).LocalDateTime).DayNumber;

    /// <summary>The day of the last spin. It is saved in one number with the spins taken, the last digit.</summary>
    private long LastDay => currentDayCollectedIndex / PlaceForSpins;

    public int SpinsTaken => (Today - LastDay) switch
    {
        < 0 => SpinsADay,
        0 => (int)(currentDayCollectedIndex % PlaceForSpins),
        _ => 0,
    };

    public bool CanSpin => SpinsTaken < SpinsADay;

    public void NoteSpin() => Note(SpinsTaken + 1);

    /// <summary>Begins a new day. Setting the clock back gives no spins, but never costs more than the rest of the day.</summary>
    public void NoteDay()
    {
        if (LastDay > Today)
            Note(SpinsADay);
    }

    private void Note(int spins) => currentDayCollectedIndex = Today * PlaceForSpins + spins;
}
