namespace Velbrand;

/// <summary>What hits the hero: a shot, a trap, a fall. Everything that hurts him says so in this form.</summary>
public readonly record struct Harm(int Damage)
{
    /// <summary>Who did it.</summary>
    public Node? From { get; init; }

    /// <summary>What is seen on him.</summary>
    public EffectType Effect { get; init; } = EffectType.kHitBlood;

    /// <summary>The clip in which he dies of it, or is thrown back.</summary>
    public string? Clip { get; init; }

    /// <summary>Which of several deaths of that name.</summary>
    public float Pose { get; init; }

    /// <summary>Falls, fire and gas.</summary>
    public bool IgnoresArmour { get; init; }

    /// <summary>Shots and blasts make him stagger.</summary>
    public bool Staggers { get; init; }

    /// <summary>It throws him back.</summary>
    public bool ThrowsBack { get; init; }

    /// <summary>The next hits come too soon for him to stagger.</summary>
    public bool IsVolley { get; init; }

    /// <summary>With a gun in his hand he staggers at every hit, else only at shots and blasts.</summary>
    internal bool MayStagger(bool hasGun) => (hasGun || Staggers) && !IsVolley && !ThrowsBack && Effect != EffectType.kBurn;
}
