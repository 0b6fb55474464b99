namespace Velbrand.Bots;

/// <summary>What costs health in the tower, and what ends runs.</summary>
public sealed class Losses
{
    private const int Beam = 5000;

    private readonly Dictionary<string, int> health = [];
    private readonly Dictionary<string, int> ends = [];

    /// <param name="place">The segment where it happened.</param>
    /// <param name="isKicked">A gunman has thrown the hero down.</param>
    public void Add(QVPlayerControl hero, int lost, string place, bool isKicked)
    {
        string cause = hero switch
        {
            { inGasRoom: true } => "gas",
            { Animator.State: "LaserDeath" } => "beam",
            _ when isKicked => "kick",
            { OnFire: true } => "fire",
            _ => "shot",
        };
        string what = cause == "gas" ? cause : $"{cause} at {place}";
        if (lost < Beam)
            health[what] = health.GetValueOrDefault(what) + lost;
        if (hero.isDead)
            ends[what] = ends.GetValueOrDefault(what) + 1;
    }

    public override string ToString() => $"ended by {Most(ends)}\n  health lost by {Most(health)}";

    private static string Most(Dictionary<string, int> counts) =>
        string.Join(", ", counts.OrderByDescending(static pair => pair.Value).Take(12).Select(static pair => $"{pair.Key} {pair.Value}"));
}
