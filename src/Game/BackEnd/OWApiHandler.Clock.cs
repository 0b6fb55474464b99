namespace Velbrand;

// Keeps the server's clock right here: it stands still with the game, in a pause, behind another window and while the computer sleeps.
public sealed partial class OWApiHandler
{
    /// <summary>Seconds.</summary>
    private const long MostDelay = 60;

    /// <summary>How far the machine's clock was ahead of the server's when the server last told its time.</summary>
    private long lastAhead;

    private static long Ahead => ServerTimer.Instance.LocalTimeStamp - ServerTimer.Instance.ServerTimeStamp;

    private bool IsClockLate => Ahead - lastAhead > MostDelay;

    private IEnumerator<Wait> SettingClock()
    {
        WebRequest request = AskForUserDetails();
        yield return Wait.For(request);
        if (ReadUserDetails(request) is { } reply)
            SetClock(reply);
        // A server that does not answer is not asked again at once.
        lastAhead = Ahead;
    }

    private void SetClock(ServerReply reply)
    {
        if (reply.Has("ts"))
            ServerTimer.Instance.ServerStartupTime = reply.Long("ts");
        lastAhead = Ahead;
    }
}
