namespace Velbrand;

/// <summary>What shows on a character who is hit, shoots or dies; also the kind of harm that a hit does to the hero.</summary>
public enum EffectType
{
    kTwoSplit = 0,
    kExplosionDeath = 1,
    kBloodSpill = 2,
    kDash = 3,
    kTurretDeath = 4,
    kGun = 5,
    kGunAnim = 6,
    kRifle = 7,
    kUmbrellaGun = 8,
    kHealth = 9,
    kShoeKnifeSlash = 10,
    kHitBlood = 11,
    kStab = 12,
    kSlash = 13,
    kStealthStab = 14,
    KStabOnGround = 15,
    kBHead = 16,
    kBloodPool = 17,
    kBloodStream = 18,
    kSpikeGround = 19,
    kSpikeWall = 20,
    kSpikeCeiling = 21,
    kSawBlade = 22,
    kBurn = 23,
    kAcidDrown = 24,
    kCrushed = 25,
}
