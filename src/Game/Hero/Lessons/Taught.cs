namespace Velbrand;

/// <summary>What the lessons remember of one attempt. Each mission and each retry begins with a new one.</summary>
internal sealed class Taught
{
    /// <summary>He has reached the fight that practises everything, and the one that shows what a hit costs.</summary>
    public bool Practice, UnderFire;

    /// <summary>The pause in mid-air has been explained, and how often.</summary>
    public bool Pause;
    public int Pauses;

    /// <summary>How often he was told to keep leaping.</summary>
    public int Leaps;

    /// <summary>He is told so as long as both opponents stand.</summary>
    public bool RepeatsLeap;

    /// <summary>He has set off, and is told so when he lands.</summary>
    public bool HasLeapt;

    /// <summary>In his next pause he learns to dash.</summary>
    public bool DashIsNext;

    /// <summary>He is to take the shoe knife.</summary>
    public bool TakesShoeKnife;

    /// <summary>A hit reached his armour or health; the next one is explained, or why there was none.</summary>
    public bool IsHurt, ExplainsHit;

    /// <summary>He was told to act out of the pause in mid-air.</summary>
    public bool ActsFromPause;
}
