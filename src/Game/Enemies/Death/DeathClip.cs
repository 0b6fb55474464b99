namespace Velbrand;

/// <summary>How a guard dies. The clips carry the names, and the rules go by them: who can be thrown to a wall, what is left of him, what it earns.</summary>
internal static class DeathClip
{
    public const string Stab = "DeadByStab", Knife = "DeadByKnife", ShoeKnife = "DeadByShoeKnife", FromBehind = "DeadByBehindAttack";
    public const string Gun = "DeadByGun", Mine = "DeadByCufflinkMine", Explosion = "ExplosionDeath", Acid = "AcidDeath";

    /// <summary>By a machine's bullets, which throw him far.</summary>
    public const string BigGun = "BigGunDeath";

    /// <summary>Under something heavy: nothing of him is left standing.</summary>
    public const string Crushed = "Crushed";

    public const string HeadBlown = "HeadBlownDeath";
}
