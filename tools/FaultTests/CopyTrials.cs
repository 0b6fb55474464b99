/*
 * Starts a second copy on the same data while the first runs and expects it to end with code 1.
 * Then it tells the first to end and requires code 0, a freshly written session, and the same
 * intel at the next start.
 */
namespace Velbrand.FaultTests;

/// <summary>Two copies of the program at once, and a shutdown by the system.</summary>
internal static class CopyTrials
{
    public static (string, Action<Action<string>>)[] All => [("two-copies", TwoCopies)];

    private static void TwoCopies(Action<string> tell)
    {
        using var place = new Place();
        long intel = place.Begin();
        using GameProcess first = GameProcess.Start(place.Data);
        string held = Path.Combine(place.Data, "Running.lock");
        while (!File.Exists(held))
            Thread.Sleep(10);
        // Before it has reached the menu the game has nothing to save.
        Thread.Sleep(TimeSpan.FromSeconds(10));
        using (GameProcess second = GameProcess.Start(place.Data))
        {
            if (second.WaitForEnd() != 1)
                throw new TrialException("the second copy plays");
            tell($"the second says: {string.Join(' ', second.All)}");
        }
        DateTime before = DateTime.UtcNow;
        int code = first.Terminate();
        // The file may be up to a second older than the request: told to end at 12:00:05, a
        // session written at 12:00:04 still counts as saved.
        if (code != 0 || File.GetLastWriteTimeUtc(Path.Combine(place.Data, "VelbrandDoc/ServerDB/GameSession.json")) < before.AddSeconds(-1))
            throw new TrialException($"told to end, it has not saved (code {code})");
        using GameProcess next = GameProcess.Play(place.Data);
        Check.Same(intel, next.ExpectMenu(), "after the system had ended it");
    }
}
