namespace Velbrand;

/// <summary>One account level of the player: the experience it takes and what reaching it gives.</summary>
public sealed class OWLevelsInfo
{
    public string lable = "";
    public int points;
    public int energytime;
    public int energySlots;
    public Cost? income;
    /// <summary>Object code of the weapon it unlocks.</summary>
    public string rewardWeaponCode = "";
}
