namespace Velbrand;

/// <summary>One account level of the player: the experience it takes and what reaching it gives.</summary>
public sealed class OWLevelsInfo
{
    /// <summary>Experience that nobody ever has: the last level ends there.</summary>
    private const int Never = 1_000_000_000;

    public string lable = "";
    public int points;
    public int energytime;
    public int energySlots;
    public Cost? income;
    /// <summary>Object code of the weapon it unlocks.</summary>
    public string rewardWeaponCode = "";

    /// <summary>The experience at which the level is left; 0 for the last one.</summary>
    internal int End => points < Never ? points : 0;
}
