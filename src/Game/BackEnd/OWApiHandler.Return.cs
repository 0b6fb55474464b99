namespace Velbrand;

// Brings the main menu back online when the server answers again after an offline start.
public sealed partial class OWApiHandler
{
    private const float Tick = 2;

    /// <summary>Between two questions. It grows, for a server that answers this one only.</summary>
    private readonly GrowingPause pause = new(first: 20, longest: 600);

    private IEnumerator<Wait> WaitingForServer()
    {
        while (true)
        {
            for (double end = World.Time.RealNow + pause.Begin();
                World.Time.RealNow < end || !InternetValidator.Instance.IsReachable || !GameManager.Instance.IsIdleInMenu;)
            {
                yield return Tick;
                if (!GameManager.Instance.isOfflineMode)
                    yield break;
            }
            WebRequest request = AskForUserDetails();
            yield return Wait.For(request);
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
