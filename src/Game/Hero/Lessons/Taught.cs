namespace Velbrand;

/// <summary>What the lessons remember of one attempt. Each mission and each retry begins with a new one.</summary>
internal sealed class Taught
{
    /// <summary>The player has reached the first fight, the one that practises everything, and the one that shows what a hit costs.</summary>
    public bool Turns, Practice, UnderFire;

    /// <summary>The pause in mid-air has been explained, and how often.</summary>
    public bool Pause;
    public int Pauses;

    /// <summary>How often the player was told to keep leaping.</summary>
    public int Leaps;

    /// <summary>The reminder is repeated as long as both opponents stand.</summary>
    public bool RepeatsLeap;

    /// <summary>The hero has taken off; the lesson reacts when he lands.</summary>
    public bool HasLeapt;

    /// <summary>In the next pause the player learns to dash.</summary>
    public bool DashIsNext;

    /// <summary>The player is to take the shoe knife.</summary>
    public bool TakesShoeKnife;

    /// <summary>A hit reached the hero's armour or health since that fight began; the next one is explained, or why there was none.</summary>
    public bool IsHurt, ExplainsHit;

    /// <summary>The player was told to act from the pause in mid-air.</summary>
    public bool ActsFromPause;
}
