namespace Velbrand;

// The wheel of the day: one free spin and one more.
public sealed partial class GameSession
{
    private const int SpinsADay = 2, PlaceForSpins = 10;

    /// <summary>The player's calendar, not the server's: the wheel rests until his tomorrow.</summary>
    private static long Today =>
        DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeSeconds(ServerTimer.Instance.ServerTimeStamp).LocalDateTime).DayNumber;

    /// <summary>Saved as the number of the day and one digit more.</summary>
    public int SpinsTaken => currentDayCollectedIndex / PlaceForSpins == Today ? (int)(currentDayCollectedIndex % PlaceForSpins) : 0;

    public bool CanSpin => SpinsTaken < SpinsADay;

    public void NoteSpin() => currentDayCollectedIndex = Today * PlaceForSpins + SpinsTaken + 1;
}
