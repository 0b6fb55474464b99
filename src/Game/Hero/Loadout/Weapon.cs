namespace Velbrand;

/// <summary>A weapon or a piece of gear: its row in content/data/Weapons.json. What it does at each level stands in the catalogue.</summary>
public sealed record Weapon
{
    /// <summary>None = gear that nobody holds in his hand.</summary>
    public WeaponType Type { get; init; }

    /// <summary>Keys of the language pack: what it is called, and how it is used.</summary>
    public string? Name { get; init; }

    public string? Info { get; init; }

    /// <summary>The panel of the help page that shows how it works.</summary>
    public string? Help { get; init; }

    /// <summary>The lesson that teaches it.</summary>
    public string? Lesson { get; init; }

    /// <summary>Pictures of its blueprint and its ammunition.</summary>
    public string Plan { get; init; } = "bp_pistol";

    public string Ammo { get; init; } = "Ammo";

    /// <summary>What leaves the barrel; null = it is no gun.</summary>
    public WeaponShot? Shot { get; init; }

    /// <summary>How the hero moves with it.</summary>
    public WeaponClips Clips { get; init; } = new();

    /// <summary>How he moves with it once its canopy is torn.</summary>
    public WeaponClips? Torn { get; init; }

    /// <summary>Told to the analytics: a shot, and that he has found it.</summary>
    public string? Used { get; init; }

    public string? Found { get; init; }

    /// <summary>What somebody killed with it counts for.</summary>
    public QuesTypes? Award { get; init; }

    public bool IsGun => Shot is not null;

    public bool FiresBursts => Shot is { Bullets: > 1 };

    public WeaponClips ClipsWhen(bool isTorn) => isTorn ? Torn ?? Clips : Clips;
}

/// <param name="Flash">Also where the bullet leaves.</param>
/// <param name="Spread">Of the sound's pitch, to both sides.</param>
/// <param name="Bullets">They share the damage.</param>
public sealed record WeaponShot(EffectType Flash, string Sound, float Spread, int Bullets = 1);

/// <param name="RollOut">Out of the pause in mid-air, after he has used it there.</param>
/// <param name="Leap">This one and the others are for the tower, where he never puts it away.</param>
/// <param name="Fall">In the air, when the hero has just drawn it there.</param>
/// <param name="Height">The value that says how high he aims while he runs.</param>
public sealed record WeaponClips(
    string? RollOut = null, string? Leap = null, string? Somersault = null, string? Dash = null, string? Run = null, string? Fall = null,
    string? Height = null);
