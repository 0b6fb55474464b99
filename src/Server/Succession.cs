namespace Velbrand.Server;

/// <summary>What became of an upload.</summary>
public enum Arrival
{
    NoSuchPlayer,
    Stored,

    /// <summary>It was under way together with a newer one of the same computer.</summary>
    Late,

    /// <summary>Another computer of his has played on meanwhile. What came is kept beside the earlier sessions.</summary>
    Overtaken,
}

/// <summary>
/// Which session goes on from which, for players with two computers. The game names each state of a player's progress after what it holds.
/// An upload lists the states that it goes on from, the oldest first, and its own name last: the session here may only be replaced by one
/// that goes on from it.
/// </summary>
public static class Succession
{
    private const int MostStates = 64;

    /// <summary>None when the game sends no names; such a game is trusted to have the newest session.</summary>
    public static string[] Read(string? states) => [.. (states ?? "").Split(',').Where(Secret.IsOne).TakeLast(MostStates)];

    /// <param name="player">Who has a session here already.</param>
    /// <param name="states">See <see cref="Read"/>.</param>
    /// <param name="launch">In which launch of the game it was saved.</param>
    /// <param name="save">How often it had been saved since then.</param>
    public static Arrival Judge(Player player, string[] states, int launch, int save)
    {
        if (states.Length == 0 || player.State.Length == 0)
            return launch == player.SessionCount && save < player.SessionSaveCount ? Arrival.Late : Arrival.Stored;
        return states.Contains(player.State) ? Arrival.Stored : Arrival.Overtaken;
    }
}
