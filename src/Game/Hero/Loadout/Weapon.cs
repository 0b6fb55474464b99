namespace Velbrand;

/// <summary>A weapon or a piece of gear: its row in content/data/Weapons.json. Its values at each level are in the catalogue.</summary>
public sealed record Weapon
{
    /// <summary>None: gear that the hero does not hold in his hand.</summary>
    public WeaponType Type { get; init; }

    /// <summary>Keys of the language pack: its name, and how it is used.</summary>
    public string? Name { get; init; }

    public string? Info { get; init; }

    /// <summary>The panel of the help page that shows how it works.</summary>
    public string? Help { get; init; }

    /// <summary>The lesson that teaches it.</summary>
    public string? Lesson { get; init; }

    /// <summary>Pictures of its blueprint and its ammunition.</summary>
    public string Plan { get; init; } = "bp_pistol";

    public string Ammo { get; init; } = "Ammo";

    /// <summary>What leaves the barrel; null: it is not a gun.</summary>
    public WeaponShot? Shot { get; init; }

    /// <summary>How the hero moves with it.</summary>
    public WeaponClips Clips { get; init; } = new();

    /// <summary>How the hero moves with the umbrella once its canopy is torn.</summary>
    public WeaponClips? Torn { get; init; }

    /// <summary>The names of the analytics events for a shot and for finding the weapon.</summary>
    public string? Used { get; init; }

    public string? Found { get; init; }

    /// <summary>What a kill with it counts for.</summary>
    public QuesTypes? Award { get; init; }

    public bool IsGun => Shot is not null;

    public bool FiresBursts => Shot is { Bullets: > 1 };

    public WeaponClips ClipsWhen(bool isTorn) => isTorn ? Torn ?? Clips : Clips;
}

/// <param name="Flash">Also where the bullet leaves.</param>
/// <param name="Spread">Variation of the sound's pitch, up and down.</param>
/// <param name="Bullets">They share the damage.</param>
public sealed record WeaponShot(EffectType Flash, string Sound, float Spread, int Bullets = 1);

/// <param name="RollOut">Leaving the pause in mid-air after using it there.</param>
/// <param name="Leap">This one and the others are for the tower, where the hero never puts it away.</param>
/// <param name="Fall">In the air, when the hero has just drawn it there.</param>
/// <param name="Height">The animator's value for how high the hero aims while he runs.</param>
public sealed record WeaponClips(
    string? RollOut = null, string? Leap = null, string? Somersault = null, string? Dash = null, string? Run = null, string? Fall = null,
    string? Height = null);
