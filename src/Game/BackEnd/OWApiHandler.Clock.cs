namespace Velbrand;

// Keeps the server's clock right here: it stands still with the game, in a pause, behind another window and while the computer sleeps.
public sealed partial class OWApiHandler
{
    /// <summary>Seconds.</summary>
    private const long MostDelay = 60;
    private const float PauseWithoutAnswer = 10;

    /// <summary>The calendar ends there. A server that counts milliseconds would be beyond it.</summary>
    private static readonly long endOfTime = DateTimeOffset.MaxValue.ToUnixTimeSeconds();

    /// <summary>How far the machine's clock was ahead of the server's when the server last told its time.</summary>
    private long lastAhead;

    /// <summary>When the server was last asked, by the machine's clock: the computer may sleep before it reads the answer.</summary>
    private long asked;

    /// <summary>Until then a server that has not answered is left alone, in real time.</summary>
    private double nextQuestion;

    private static long Ahead => ServerTimer.Instance.LocalTimeStamp - ServerTimer.Instance.ServerTimeStamp;

    /// <summary>The machine's clock may have been set back meanwhile: then it hides hours of sleep, so a difference either way counts.</summary>
    internal bool IsClockWrong => Math.Abs(Ahead - lastAhead) > MostDelay;

    private IEnumerator<Wait> SettingClock()
    {
        WebRequest request = AskForUserDetails();
        yield return Wait.For(request);
        if (ReadUserDetails(request) is { } reply)
        {
            SetClock(reply);
            // Whoever was away for so long may have played on another computer.
            nextLook = 0;
        }
        else
        {
            // A computer that has just woken up needs a moment to find its network.
            nextQuestion = World.Time.RealNow + PauseWithoutAnswer;
        }
    }

    private void SetClock(ServerReply reply)
    {
        if (reply.Long("ts") is > 0 and var time && time < endOfTime)
            ServerTimer.Instance.ServerStartupTime = time;
        lastAhead = asked - ServerTimer.Instance.ServerTimeStamp;
    }
}
