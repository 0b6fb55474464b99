/*
 * Runs the game on a disk that is read-only or full and requires that it still plays and that
 * earlier progress is kept. Some trials harm the disk after a first session exists and also expect
 * an alert; others do so before the first start, where there is no amount to compare. Check turns
 * a wrong amount of intel into a TrialException.
 */
namespace Velbrand.FaultTests;

/// <summary>Disks that are full or read-only.</summary>
internal static class DiskTrials
{
    private const int Small = 2048;

    public static (string, Action<Action<string>>)[] All =>
    [
        ("read-only-folder", ReadOnly),
        ("read-only-from-the-first-start", static tell => NewPlayer(tell, static place => place.MakeReadOnly())),
        ("full-disk", FullDisk),
        ("full-disk-from-the-first-start", static tell => NewPlayer(tell, static place => place.Fill())),
        ("full-disk-while-playing", FullWhilePlaying),
    ];

    private static void ReadOnly(Action<string> tell)
    {
        using var place = new Place(Small);
        long intel = place.Begin();
        place.MakeReadOnly();
        PlayOn(tell, place, intel);
    }

    private static void FullDisk(Action<string> tell)
    {
        using var place = new Place(Small);
        long intel = place.Begin();
        place.Fill();
        PlayOn(tell, place, intel);
        place.Free();
        using GameProcess game = GameProcess.Play(place.Data);
        // The 5 intel that PlayOn earned are not expected back: starting from 900, the game must
        // report 905 while the disk is full and show 900 here.
        Check.Same(intel, game.ExpectMenu(), "after there was room again");
    }

    private static void PlayOn(Action<string> tell, Place place, long intel)
    {
        using GameProcess game = GameProcess.Play(place.Data);
        Check.Same(intel, game.ExpectMenu(), "in the menu");
        tell($"menu after {game.Seconds:0} s");
        tell($"told: {game.Expect("alert")}");
        game.Say("earn 5");
        Check.Same(intel + 5, long.Parse(game.Expect("saved")), "from memory");
        game.Quit();
    }

    private static void NewPlayer(Action<string> tell, Action<Place> harm)
    {
        using var place = new Place(Small);
        // Done before the game has run here, so it starts without a session from Begin.
        harm(place);
        using GameProcess game = GameProcess.Play(place.Data);
        tell($"plays: {game.Expect("in ")}");
        game.Quit();
    }

    private static void FullWhilePlaying(Action<string> tell)
    {
        using var place = new Place(Small);
        long intel = place.Begin();
        using (GameProcess game = GameProcess.Play(place.Data))
        {
            game.ExpectMenu();
            place.Fill();
            game.Say("earn 30");
            tell($"told: {game.Expect("alert")}");
            game.Say("earn 30");
            game.Expect("saved");
            place.Free();
            game.Say("earn 1");
            // 30 + 30 + 1 make 61: the first save with room again must carry both earlier wins and
            // not only the last.
            game.Expect($"saved {intel + 61}");
            // What was won while the disk was full is saved now, so a kill loses nothing.
            game.Kill();
        }
        using GameProcess next = GameProcess.Play(place.Data);
        Check.Same(intel + 61, next.ExpectMenu(), "after the disk had room again");
    }
}

internal static class Check
{
    public static void Same(long expected, long found, string when)
    {
        if (found != expected)
            throw new TrialException($"{found} intel in place of {expected} {when}");
    }

    /// <summary>
    /// Both ends belong to the range: for 5 to 10, the amounts 5 and 10 pass, while 4 and 11 throw.
    /// </summary>
    public static void Within(long least, long most, long found, string when)
    {
        if (found < least || found > most)
            throw new TrialException($"{found} intel, not {least} to {most}, {when}");
    }
}
