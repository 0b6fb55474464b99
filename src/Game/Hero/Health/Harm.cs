namespace Velbrand;

/// <summary>What hits the hero: a shot, a trap, a fall. Everything that hurts him is described by one of these.</summary>
public readonly record struct Harm(int Damage)
{
    /// <summary>The attacker.</summary>
    public Node? From { get; init; }

    /// <summary>The effect shown on the hero.</summary>
    public EffectType Effect { get; init; } = EffectType.kHitBlood;

    /// <summary>The clip in which the hero dies of it, or is thrown back.</summary>
    public string? Clip { get; init; }

    /// <summary>Selects one of several deaths of that name.</summary>
    public float Pose { get; init; }

    /// <summary>True of falls, fire and gas.</summary>
    public bool IgnoresArmour { get; init; }

    /// <summary>Shots and blasts make the hero stagger.</summary>
    public bool Staggers { get; init; }

    /// <summary>The hit throws the hero back.</summary>
    public bool ThrowsBack { get; init; }

    /// <summary>The next hits follow too soon for the hero to stagger.</summary>
    public bool IsVolley { get; init; }

    /// <summary>With a gun in his hand the hero staggers at every hit, otherwise only at shots and blasts.</summary>
    internal bool MayStagger(bool hasGun) => (hasGun || Staggers) && !IsVolley && !ThrowsBack && Effect != EffectType.kBurn;
}
