namespace Velbrand.Server;

/// <summary>A raid of one player on another.</summary>
public sealed class Battle
{
    public required string Id { get; init; }

    /// <summary>The name under which the attacker knows the defender; it is good for this raid only.</summary>
    public required string Ticket { get; init; }

    // Public ids
    public required string Attacker { get; init; }

    public required string Defender { get; init; }

    public long Begun { get; init; } = DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>None while it lasts, 1 = the attacker has won, 2 = it was defended.</summary>
    public int Status { get; set; }

    public long Intel { get; set; }

    public int HonorPoints { get; set; }

    public int Stars { get; set; }

    /// <summary>The defender's losses have been taken from him.</summary>
    public bool IsSettled { get; set; }

    public Battle Numbered(string id) => new()
    {
        Id = id, Ticket = Ticket, Attacker = Attacker, Defender = Defender, Begun = Begun, Status = Status, Intel = Intel, HonorPoints = HonorPoints,
        Stars = Stars, IsSettled = IsSettled,
    };
}
