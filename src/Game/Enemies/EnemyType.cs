namespace Velbrand;

/// <summary>The kinds of guards and story characters, as the levels number them.</summary>
public enum EnemyType
{
    kNone = 0,
    kNormal1 = 1,
    kNormal2 = 2,
    kNormal3 = 3,
    kNormal4 = 4,
    kHadrik = 5,
    kOslan = 6,
    kOslan2 = 7,
    kGrennick1 = 8,
    kGrennick2 = 9,
    kTamsk = 10,
    kMeetVantrel = 11,
    kThessin = 12,
    kRobotDogs = 13,
    kDogs = 14,
    kLirra = 15,
    kSceintist = 16,
    kMordecast = 17,
    kFenwy = 18,
    kThessinYoung = 19,
    kSnowHenchMan = 20,
}
