namespace Velbrand;

// Brings the main menu back online when the server answers again after an offline start.
public sealed partial class OWApiHandler
{
    private const float Tick = 2;
    private const float LongestPause = 600;

    /// <summary>Seconds between two questions; more each time, for a server that answers this one only.</summary>
    private float pause = 20;

    private IEnumerator<Wait> WaitingForServer()
    {
        double next = World.Time.RealNow + pause;
        while (GameManager.Instance.isOfflineMode)
        {
            yield return Tick;
            if (World.Time.RealNow < next || !InternetValidator.Instance.IsReachable || !GameManager.Instance.IsIdleInMenu)
                continue;
            WebRequest request = AskForUserDetails();
            yield return Wait.For(request);
            pause = MathF.Min(2 * pause, LongestPause);
            next = World.Time.RealNow + pause;
            if (ReadUserDetails(request) is not { } reply)
                continue;
            // A server may answer and still take no new player, as in a large class: the menu would load again only to say that there is no connection.
            string before = User.owUDID;
            bool isNew = !reply.Flag("isLogin") && !reply.Flag("isDeleted");
            if (isNew)
                yield return StartRoutine(AddingUser());
            if ((isNew && User.owUDID == before) || !GameManager.Instance.IsIdleInMenu)
                continue;
            GameManager.Instance.GoOnline();
            yield break;
        }
    }
}
