namespace Velbrand;

/// <summary>
/// How a guard dies. The names are those of the clips, and the rules depend on them: whether a guard can be thrown against a wall, what is left
/// of him, what the kill earns.
/// </summary>
internal static class DeathClip
{
    public const string Stab = "DeadByStab", Knife = "DeadByKnife", ShoeKnife = "DeadByShoeKnife", FromBehind = "DeadByBehindAttack";
    public const string Gun = "DeadByGun", Mine = "DeadByCufflinkMine", Explosion = "ExplosionDeath", Acid = "AcidDeath";

    public const string Plain = "Die";

    /// <summary>Killed by a machine's bullets, which throw the guard far.</summary>
    public const string BigGun = "BigGunDeath";

    /// <summary>Killed under something heavy: nothing of the guard is left standing.</summary>
    public const string Crushed = "Crushed";

    public const string HeadBlown = "HeadBlownDeath";
}
