/*
 * Holds one GuardKind row for each type of guard, and looks rows up in both directions. Variants
 * are copied from shared rows using "with", so a changed value in a shared row reaches them unless
 * they set it themselves. Of goes from type to row, and TypeOf searches the same rows by template.
 */
namespace Velbrand;

/// <summary>All kinds of guards, and the templates of the characters of the story.</summary>
internal static class GuardKinds
{
    /// <summary>
    /// Static fields are set from top to bottom, so this one and the shared rows must stay above
    /// the dictionary; below it, they would still be empty when it copies them.
    /// </summary>
    private static readonly (string, float) rifle = ("sfx_rifle_single", 0.15f);

    /// <summary>
    /// Four story characters copy this row and Of falls back on it, so a change here reaches far
    /// beyond kNormal1.
    /// </summary>
    private static readonly GuardKind usual = new("Enemy", Constants.NORMAL1) { SlidesWhenCut = true };

    private static readonly GuardKind gunner = new("OslanSkin1", Constants.OSLAN, GuardFigure.Gunner)
    {
        Sound = ("sfx_minigun", 0.1f), KickReach = 6, QuietReach = 8, MineDelay = 0.05f, TearsApart = true,
    };

    private static readonly GuardKind rocketeer = new("BazookaSkin1", Constants.GRENNICK, GuardFigure.Rocketeer)
    {
        Sound = ("sfx_bazooka", 0.1f), MineDelay = 0.2f, TearsApart = true,
    };

    /// <summary>
    /// Near sight is 32 here instead of the default 22, and the robot dog inherits that.
    /// </summary>
    private static readonly GuardKind dog = new("dogs", Constants.DOGS, GuardFigure.Dog) { Sight = (32, 32, 55), KickReach = 5 };

    /// <summary>
    /// Templates must differ from row to row, because TypeOf stops at the first match.
    /// </summary>
    private static readonly Dictionary<EnemyType, GuardKind> rows = new()
    {
        [EnemyType.kNormal1] = usual,
        [EnemyType.kNormal2] = new("SecondEnemy", Constants.NORMAL2) { SlidesWhenCut = true },
        [EnemyType.kNormal3] = new("NormalEnemy2", Constants.NORMAL3),
        [EnemyType.kNormal4] = new("NormalEnemy3", Constants.NORMAL4),
        [EnemyType.kSnowHenchMan] = new("SnowHenchMan", Constants.SNOWHENCHMAN) { Sound = rifle },
        [EnemyType.kHadrik] = new("HadrikEnemy", Constants.HADRIK, GuardFigure.Rifleman) { Sound = rifle },
        [EnemyType.kTamsk] = new("HadrikEnemy2", Constants.TAMSK, GuardFigure.Rifleman) { Sound = rifle },
        [EnemyType.kThessinYoung] = new("ThessinYoung", Constants.THESSINYOUNG, GuardFigure.Rifleman) { Sound = rifle },
        [EnemyType.kOslan] = gunner,
        [EnemyType.kOslan2] = gunner with { Template = "OslanSkin2" },
        [EnemyType.kGrennick1] = rocketeer,
        [EnemyType.kGrennick2] = rocketeer with { Template = "BazookaSkin2", TearsApart = false },
        [EnemyType.kThessin] = new("Thessin", Constants.THESSIN, GuardFigure.Brawler) { Sight = (22, 43, 70), TearsApart = true },
        [EnemyType.kDogs] = dog,
        [EnemyType.kRobotDogs] = dog with { Template = "RoboticDog", Code = Constants.ROBOTDOGS, IsMachine = true },
        [EnemyType.kMeetVantrel] = new("Vantrel", Constants.VANTREL, GuardFigure.Boss) { KickReach = 5 },
        [EnemyType.kLirra] = usual with { Template = "Lirra" },
        [EnemyType.kSceintist] = usual with { Template = "Scientist" },
        [EnemyType.kMordecast] = usual with { Template = "Mordecast" },
        [EnemyType.kFenwy] = usual with { Template = "Fenwy" },
    };

    /// <summary>
    /// A type without a row, such as kNone, gets the usual guard instead of an exception.
    /// </summary>
    public static GuardKind Of(EnemyType type) => rows.GetValueOrDefault(type, usual);

    /// <summary>Returns None for a template that is not a guard's.</summary>
    public static EnemyType TypeOf(string template) => rows.FirstOrDefault(row => row.Value.Template == template).Key;
}
