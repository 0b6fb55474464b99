namespace Velbrand.Server;

/// <summary>The result of an upload.</summary>
public enum Arrival
{
    NoSuchPlayer,
    Stored,

    /// <summary>A newer upload of the same computer came first.</summary>
    Late,

    /// <summary>Another computer of the player has changed the progress meanwhile. The upload is kept with the earlier sessions.</summary>
    Overtaken,
}

/// <summary>
/// Which session continues which, for players with two computers. The game names each state of the progress after a hash of its content.
/// An upload lists the states that it continues, the oldest first, and its own name last: a stored session may only be replaced by one
/// that continues it.
/// </summary>
public static class Succession
{
    private const int MostStates = 64;

    /// <summary>Empty when the game sends no names; such a game is trusted to have the newest session.</summary>
    public static string[] Read(string? states) => [.. (states ?? "").Split(',').Where(Secret.IsOne).TakeLast(MostStates)];

    /// <param name="player">A player who has a stored session.</param>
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
