namespace Velbrand;

// Results of raids wait in a file until the server has taken them. It may be away when a raid ends, and a program that is being closed has no
// time to send anything: without the file, the raider would keep what nobody has lost.
public sealed partial class OWPvPHandler
{
    private Routine? telling;

    /// <summary>The opponents' sessions as the raids left them, packed, by the ids of these opponents.</summary>
    private static JsonRecord Unheard => JsonRecord.Parse(GameFiles.Persistent.ReadSaved(SavedFiles.UnheardRaids, JsonRecord.IsSound));

    /// <summary>Keeps the result of the raid that is ending.</summary>
    internal void KeepResult(GameSession house)
    {
        GameSession.SavePvpSessionToFile(house);
        ZipTheSessionFiles();
        string packed = Convert.ToBase64String(GameFiles.Persistent.ReadBytes(PackedSession));
        GameFiles.Persistent.WriteText(SavedFiles.UnheardRaids, $"{Unheard.Put(Raids?.currentOpponentId ?? "", packed)}");
    }

    /// <summary>Sends the results that are still waiting, one after the other.</summary>
    internal Routine TellResults() => telling is { IsDone: false } ? telling : telling = StartRoutine(TellingResults());

    private IEnumerator<Wait> TellingResults()
    {
        JsonRecord waiting = Unheard;
        foreach (string opponent in waiting.Keys)
        {
            WebRequest request = Send(WebRequest.Address(UploadPage, ("username", opponent)), Convert.FromBase64String(waiting.Text(opponent)));
            yield return Wait.For(request);
            if (!ForgetIfHeard(opponent, request))
                yield break;
        }
    }

    /// <summary>False when the server has not answered. What it refuses, it would refuse again: it knows the result already, or the opponent is gone.</summary>
    private static bool ForgetIfHeard(string opponent, WebRequest request)
    {
        if (Tree(request) is null && !request.IsRefused)
            return false;
        JsonRecord waiting = Unheard, left = new();
        foreach (string other in waiting.Keys.Where(other => other != opponent))
            left.Put(other, waiting.Text(other));
        if (left.Keys.Any())
            GameFiles.Persistent.WriteText(SavedFiles.UnheardRaids, $"{left}");
        else
            GameFiles.Persistent.Delete(SavedFiles.UnheardRaids);
        return true;
    }
}
