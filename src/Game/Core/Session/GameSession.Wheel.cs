namespace Velbrand;

// The wheel of the day: one free spin and one more.
public sealed partial class GameSession
{
    private const int SpinsADay = 2, PlaceForSpins = 10;

    /// <summary>Noted in place of the spins: the next day has had its own too.</summary>
    private const int NextDayToo = 3;

    /// <summary>The player's calendar, not the server's: the wheel rests until his tomorrow.</summary>
    private static long Today =>
        DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeSeconds(ServerTimer.Instance.ServerTimeStamp).LocalDateTime).DayNumber;

    /// <summary>Saved as the number of the day and one digit more.</summary>
    private long LastDay => currentDayCollectedIndex / PlaceForSpins;

    private int Noted => (int)(currentDayCollectedIndex % PlaceForSpins);

    public int SpinsTaken => (Today - LastDay) switch
    {
        < 0 => SpinsADay,
        0 => Math.Min(Noted, SpinsADay),
        1 when Noted == NextDayToo => SpinsADay,
        _ => 0,
    };

    public bool CanSpin => SpinsTaken < SpinsADay;

    public void NoteSpin() => Note(SpinsTaken + 1);

    /// <summary>
    /// The clock was set back. That wins no spins, neither now nor when it is set forward again; but whose clock was wrong once
    /// does not wait until that day has come.
    /// </summary>
    public void NoteDay()
    {
        if (LastDay > Today)
            Note(LastDay == Today + 1 ? NextDayToo : SpinsADay);
    }

    private void Note(int spins) => currentDayCollectedIndex = Today * PlaceForSpins + spins;
}
