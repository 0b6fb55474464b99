namespace Velbrand;

// What he carries.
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
    /// <summary>What kind of thing he shoots at, as <see cref="ShotAt"/> calls it.</summary>
    public string? shootObject;

    /// <summary>For locks.</summary>
    public Carried carried;
    public bool hasJumpBoots = true;
    /// <summary>His parent object, to which a restart and a moving platform give him back.</summary>
    public Node? HeroParent;

    public ref int keysCount => ref carried.Keys;
    public ref int retinakeysCount => ref carried.Retinas;
    public ref int docKeysCount => ref carried.Documents;
    public ref int flashDrivesCount => ref carried.Drives;

    /// <summary>What floats, and carries him.</summary>
    public FloatingBase? Raft => Node.Parent?.Get<FloatingBase>();
}
