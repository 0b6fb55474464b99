namespace Velbrand;

// His health, and what befalls him.
public sealed partial class PlayerControl
{
    public int lifes, totalLives = 1500, armorPoints;
    /// <summary>Nothing hurts him.</summary>
    public bool skipHealthDeduction;
    public bool reviveAvailable;

    public bool onFire;
    public float timeElapsed;

    /// <summary>The umbrella gun of his loadout, whose shield takes hits.</summary>
    public ArmoryModel? umbrellaGunModel;

    /// <summary>Fill of the badge a health point, fill of the armour display an armour point.</summary>
    public float armoryProgressOffset;
    public Vector3 healthBarPosition;

    /// <summary>The trigger of the animation he died by.</summary>
    private string? deathTriggerName;
}
