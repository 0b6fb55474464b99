namespace Velbrand;

// The hero's health, and what happens to him.
public sealed partial class PlayerControl
{
    public int lifes, totalLives = 1500, armorPoints;
    /// <summary>Nothing hurts the hero.</summary>
    public bool skipHealthDeduction;
    public bool reviveAvailable;

    internal Burning Burning => field ??= new(this);

    public bool OnFire => Burning.IsOn;

    public bool onFire => Burning.IsOn;

    public float timeElapsed => Burning.Time;

    /// <summary>The umbrella gun of the hero's loadout, whose shield takes hits.</summary>
    public ArmoryModel? umbrellaGunModel;

    private bool IsUmbrellaTorn => umbrellaGunModel is { armourHealth: <= 0 };

    /// <summary>Fill of the armour display for each armour point.</summary>
    public float armoryProgressOffset;
    public Vector3 healthBarPosition;

    /// <summary>The trigger of the clip in which the hero died.</summary>
    private string? deathTriggerName;

    internal bool HasTornUmbrella()
    {
        umbrellaGunModel ??= GetArmoryInSelectedArmories(Constants.UMBRELLAGUN);
        return IsUmbrellaTorn;
    }

    public void ApplyBurn(int dps) => Burning.Begin(dps);
}
