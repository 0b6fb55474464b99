using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Serialization;

namespace Velbrand.Server;

/// <summary>What the server knows of a player. His id is his password too: it is random and never written to a log.</summary>
public sealed class Player
{
    public required string Id { get; init; }

    public required string GuestName { get; init; }

    /// <summary>What others know him by. It tells players apart and opens nothing.</summary>
    [JsonIgnore]
    public string PublicId => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Id)))[..16];

    /// <summary>Files with his id in them: of his machines and his own names, each as secret as the id.</summary>
    public List<string> PointedAt { get; set; } = [];

    public int Level { get; set; }

    public long Intel { get; set; }

    /// <summary>The one he has chosen; none = he goes by his guest name.</summary>
    public string Name { get; set; } = "";

    [JsonIgnore]
    public string ShownName => Name.Length > 0 ? Name : GuestName;

    /// <summary>Unix seconds until which nobody raids him.</summary>
    public long ShieldEnd { get; set; }

    public long RankingScore { get; set; }

    /// <summary>Before it last changed.</summary>
    public long OldRankingScore { get; set; }

    public int HighestLevel { get; set; }

    public int HonorPoints { get; set; }

    /// <summary>Those of <see cref="Week"/>; in the next one they are worth nothing.</summary>
    public int WeeklyHonorPoints { get; set; }

    public string Week { get; set; } = "";

    public string Country { get; set; } = "";

    public int SessionCount { get; set; }

    public int SessionSaveCount { get; set; }

    public bool HasSession { get; set; }

    /// <summary>The name of the session that he has here and, before it, of those that it goes on from; see <see cref="Succession"/>.</summary>
    public string[] States { get; set; } = [];

    [JsonIgnore]
    public string State => States.LastOrDefault("");

    /// <summary>How many raids his session here knows of, and what they have cost him in all; see <see cref="RaidedSession"/>.</summary>
    public Dictionary<string, long> Raids { get; set; } = [];

    /// <summary>Set it to 1 after changing a session by hand: the game then takes it, whatever it has itself.</summary>
    public int ManuallyModified { get; set; }
}
