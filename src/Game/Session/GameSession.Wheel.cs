namespace Velbrand;

// The wheel of the day: one free spin and one more.
public sealed partial class GameSession
{
    private const int SpinsADay = 2, PlaceForSpins = 10;

    /// <summary>The player's calendar, not the server's: the wheel rests until his tomorrow.</summary>
    private static long Today =>
        DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeSeconds(ServerTimer.Instance.ServerTimeStamp).LocalDateTime).DayNumber;

    /// <summary>Saved as the number of the day and one digit more.</summary>
    private long LastDay => currentDayCollectedIndex / PlaceForSpins;

    public int SpinsTaken => (Today - LastDay) switch
    {
        < 0 => SpinsADay,
        0 => (int)(currentDayCollectedIndex % PlaceForSpins),
        _ => 0,
    };

    public bool CanSpin => SpinsTaken < SpinsADay;

    public void NoteSpin() => Note(SpinsTaken + 1);

    /// <summary>Setting the clock back gives no spins, but after a wrong clock the wait is never longer than until tomorrow.</summary>
    public void NoteDay()
    {
        if (LastDay > Today)
            Note(SpinsADay);
    }

    private void Note(int spins) => currentDayCollectedIndex = Today * PlaceForSpins + spins;
}
