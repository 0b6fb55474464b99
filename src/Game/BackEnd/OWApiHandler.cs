namespace Velbrand;

/// <summary>The client of the game's server.</summary>
public sealed partial class OWApiHandler : Component
{
    // What every answer to a request that worked contains.
    private const string s_RequestSuccessString = "\"status\":\"success\"";
    // What an answer that is an archive contains.
    private const string ArchiveMark = "PK";

    /// <summary>The player's honour points as the server knows them; 0 until it has answered.</summary>
    public int serverHonorPoints;
    public int serverWHP;
    public int isUnderAttack;

    /// <summary>The name by which the server knows the player; empty before the first login.</summary>
    public string Username => GameManager.Instance.gameSessionHandler?.userInfo switch
    {
        { thirdPartyUDId.Length: > 0 } user => user.thirdPartyUDId,
        { } user => user.owUDID,
        null => "",
    };

    public bool IsSuccess(string reply) => reply.Contains(s_RequestSuccessString, StringComparison.Ordinal);

    public static bool IsAPISuccess(string reply) =>
        reply.Contains(s_RequestSuccessString, StringComparison.Ordinal) || reply.Contains(ArchiveMark, StringComparison.Ordinal);

    /// <summary>Waits for a request, which is given up after <see cref="GameConstants.REQUEST_TIMEOUT"/> real seconds.</summary>
    private IEnumerator<Wait> Finish(WebRequest request)
    {
        var end = World.Time.RealNow + GameConstants.REQUEST_TIMEOUT;
        while (!request.IsDone)
        {
            if (World.Time.RealNow >= end)
                request.Cancel();
            yield return Wait.Frame;
        }
    }
}
