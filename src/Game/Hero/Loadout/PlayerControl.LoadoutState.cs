namespace Velbrand;

// What the hero carries.
public sealed partial class PlayerControl
{
    internal HeldWeapon Held => field ??= new(this);

    // The names by which the rest of the game asks for the weapon in hand
    public string? selectedWeapon { get => Held.Code; set => Held.Code = value; }
    public WeaponType weaponType { get => Held.Type; set => Held.Type = value; }
    public int ammoLimit => Held.MostAmmo;
    public int availableAmmoCount => Held.Ammo;
    public bool ignoreAmmo { get => Held.IsFree; set => Held.IsFree = value; }

    /// <summary>Object code of the weapon of the attack under way.</summary>
    public string? usedWeapon;
    /// <summary>What kind of thing the hero shoots at, a value of <see cref="ShotAt"/>.</summary>
    public string? shootObject;

    /// <summary>What the hero carries for locks.</summary>
    public Carried carried;
    public bool hasJumpBoots = true;
    /// <summary>The hero's parent object, to which a restart and a moving platform return him.</summary>
    public Node? HeroParent;

    public ref int keysCount => ref carried.Keys;
    public ref int retinakeysCount => ref carried.Retinas;
    public ref int docKeysCount => ref carried.Documents;
    public ref int flashDrivesCount => ref carried.Drives;

    /// <summary>The raft that carries the hero.</summary>
    public FloatingBase? Raft => Node.Parent?.Get<FloatingBase>();
}
