namespace Velbrand;

/// <summary>The clock of battle replays, and what belongs to a replay as a whole.</summary>
public sealed partial class ReplayManager : Component
{
    /// <summary>A replay is being played, so nothing is recorded.</summary>
    public bool playReplay;
    /// <summary>Object codes of the weapons in the recorded mission.</summary>
    public List<string> weaponsList = [];
    public int userIntel;
    public bool isTrajectroyReversed;
}
