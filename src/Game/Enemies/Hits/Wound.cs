namespace Velbrand;

/// <summary>
/// What hits a guard. Whoever hurts him says so once, where it happens. How he falls or dies, what shows, who hears it and what the kill counts
/// for follow from this, and not from what the hero does or holds meanwhile.
/// </summary>
public readonly record struct Wound(int Damage)
{
    internal HitBy By { get; init; }

    /// <summary>The hero's weapon; null when it was not the hero, or not a weapon.</summary>
    public Weapon? Weapon { get; init; }

    /// <summary>The hit throws the guard to the left.</summary>
    public bool FromRight { get; init; }

    /// <summary>The clip in which the guard dies of it; null: the one that fits the weapon.</summary>
    public string? Clip { get; init; }

    /// <summary>The hero has taken the guard from behind, unseen.</summary>
    public bool IsQuiet { get; init; }

    internal bool IsByBurst => Weapon is { FiresBursts: true };

    internal bool IsByShoeKnife => Weapon is { Type: WeaponType.ShoeKnife };

    /// <summary>Not much does.</summary>
    internal bool HurtsBoss => By == HitBy.Barrel || Clip is DeathClip.Acid or DeathClip.BigGun || IsByBurst;

    /// <summary>Whoever dies of it is not thrown aside.</summary>
    internal bool KillsOnTheSpot => By == HitBy.Fire || Clip is DeathClip.Mine or DeathClip.Acid or DeathClip.Crushed or DeathClip.HeadBlown;
}
