namespace Velbrand;

// Small services for other parts of the game.
public sealed partial class GameManager
{
    private const int Chapters = 10;

    /// <summary>After a success the main menu first shows the next chapter, or the last one again.</summary>
    public void SetCurrentLevel()
    {
        int chapter = currentLevelCode.StartsWith('L') ? Invariant.Int(currentLevelCode[1..]) : 0;
        if (gameSessionHandler.userInfo is { } user)
            user.currentLevel = chapter is > 0 and <= Chapters ? Math.Min(chapter, Chapters - 1) : 0;
    }

    public static DateTime ConvertFromUnixTimestamp(double seconds) => DateTime.UnixEpoch.AddSeconds(seconds);

    public static double ConvertToUnixTimestamp(DateTime time) =>
        Math.Floor((DateTime.SpecifyKind(time, DateTimeKind.Utc) - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>Counts from the year 2000, in the ticks of another clock.</summary>
    public static DateTime GetDTCTime(ulong nanoseconds, ulong ticksPerNanosecond = 100) =>
        new DateTime(2000, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddTicks(ticksPerNanosecond == 0 ? 0 : (long)(nanoseconds / ticksPerNanosecond));

    public float DeviceDiagonalSizeInInches() => (World.Screen.Size / World.Screen.DotsPerInch).Length();

    public void CallBackFromLeaderBoard()
    {
        if (gameSessionHandler.gameSession is { } session)
            session.lbResponseRecieved = true;
    }

    // There are no videos with a reward in this build, only the buttons for them.
    public void ShowVideoAd(bool intelReward)
    {
    }

    public void ShowWatchVideoAlert()
    {
    }
}
