namespace Velbrand;

/// <summary>The gunmen of the endless mode.</summary>
public enum QVEnemyType
{
    kNone = 0,
    kNormal1 = 1,
    kNormal2 = 2,
    kNormal3 = 3,
    kNormal4 = 4,
    kHadrik = 5,
    kTamsk = 6,
    kOslan = 7,
    kOslan2 = 8,
    kGrennick1 = 9,
    kGrennick2 = 10,
}
