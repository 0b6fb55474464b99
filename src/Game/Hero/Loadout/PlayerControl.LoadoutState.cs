namespace Velbrand;

// What the hero carries.
public sealed partial class PlayerControl
{
    /// <summary>Object code of the weapon in hand.</summary>
    public string? selectedWeapon;
    /// <summary>Object code of the weapon of the attack under way.</summary>
    public string? usedWeapon;
    public WeaponType weaponType;
    public int ammoLimit, availableAmmoCount;
    /// <summary>The next shot costs nothing.</summary>
    public bool ignoreAmmo;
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
