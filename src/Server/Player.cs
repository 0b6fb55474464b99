namespace Velbrand.Server;

/// <summary>What the server knows of a player. His id is his password too: it is random and never written to a log.</summary>
public sealed class Player
{
    public required string Id { get; init; }

    public required string GuestName { get; init; }

    /// <summary>The machine he began on; it brings him back when his files there are lost. As secret as the id.</summary>
    public string Device { get; init; } = "";

    public int Level { get; set; }

    /// <summary>The one he has chosen; none = he goes by his guest name.</summary>
    public string Name { get; set; } = "";

    public long RankingScore { get; set; }

    /// <summary>Before it last changed.</summary>
    public long OldRankingScore { get; set; }

    public int HighestLevel { get; set; }

    public int SessionCount { get; set; }

    public int SessionSaveCount { get; set; }

    public bool HasSession { get; set; }

    /// <summary>Set it to 1 after changing a session by hand: the game then takes it, whatever it has itself.</summary>
    public int ManuallyModified { get; set; }
}
