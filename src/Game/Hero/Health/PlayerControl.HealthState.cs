namespace Velbrand;

// The names by which the rest of the game knows the hero's health, and what else happens to him.
public sealed partial class PlayerControl
{
    public bool reviveAvailable;

    /// <summary>The umbrella gun of the hero's loadout, whose shield takes hits.</summary>
    public ArmoryModel? umbrellaGunModel;

    /// <summary>The trigger of the clip in which the hero died.</summary>
    private string? deathTriggerName;

    internal Health Health => field ??= new(this);

    public int lifes { get => Health.Left; set => Health.Left = value; }
    public int totalLives { get => Health.Full; set => Health.Full = value; }
    public int armorPoints { get => Health.Armour; set => Health.Armour = value; }
    /// <summary>Nothing hurts the hero.</summary>
    public bool skipHealthDeduction { get => Health.IsSafe; set => Health.IsSafe = value; }
    public float armoryProgressOffset => Health.ArmourPart;
    public Routine? damageBarFade => Health.Loss?.Shrinking;

    public void AddArmorToPlayer() => Health.PutOnArmour(LevelDataOf(Constants.ARMOR)?.damage ?? 0);

    public void AddLife(int life) => Health.Add(life);

    /// <summary>Adds health without checking the limit.</summary>
    public void UpdateLifes(int life) => lifes += life;

    /// <param name="deductHealth">Not used: the bars remember what they showed.</param>
    public void UpdateHealth(bool deductHealth) => Health.Show();

    public void SkipHealthDeduction(bool status) => skipHealthDeduction = status;

    internal Burning Burning => field ??= new(this);

    public bool OnFire => Burning.IsOn;
    public bool onFire => Burning.IsOn;
    public float timeElapsed => Burning.Time;

    public void ApplyBurn(int dps) => Burning.Begin(dps);

    private bool IsUmbrellaTorn => umbrellaGunModel is { armourHealth: <= 0 };

    internal bool HasTornUmbrella()
    {
        umbrellaGunModel ??= GetArmoryInSelectedArmories(Constants.UMBRELLAGUN);
        return IsUmbrellaTorn;
    }
}
