namespace Velbrand;

/// <summary>
/// The characters document of a level: who stands where. Guards are numbered 1, 2, 3 … in its order and saved missions name
/// them by these numbers, so a delivered document is never reordered.
/// </summary>
public sealed class GameCharacterModal
{
    public GameCharacter[] characters = [];
    public string selectedLevelName = "";

    /// <summary>The document of a layout; none when the level has no such one.</summary>
    public static GameCharacterModal? Load(string levelName) =>
        World.Current.Resources.Load<string>($"DataFiles/LevelCharacters/{levelName}_Characters") is { } text
            ? JsonFields.Read<GameCharacterModal>(text)
            : null;

    /// <summary>The layout whose characters a mission has: some chapters share one document between their layouts.</summary>
    public static string DocumentOf(string baseName, int chapter) => chapter switch
    {
        6 or 8 or 9 or 10 => $"Level{chapter}",
        _ => baseName == "Level7_2_1" ? "Level7_2" : baseName,
    };

    public static string GetPathForCharacterType(CharacterType character, EnemyType enemy) => character switch
    {
        CharacterType.kHero => "Prefabs/Lvl_Prefabs/Hero",
        CharacterType.kEnemy => GetEnemyPathForEnemyType(enemy),
        _ => "",
    };

    public static string GetEnemyPathForEnemyType(EnemyType enemy) => "Prefabs/Lvl_Prefabs/Enemies/" + enemy switch
    {
        EnemyType.kNormal2 => "SecondEnemy",
        EnemyType.kNormal3 => "NormalEnemy2",
        EnemyType.kNormal4 => "NormalEnemy3",
        EnemyType.kHadrik => "HadrikEnemy",
        EnemyType.kOslan => "OslanSkin1",
        EnemyType.kOslan2 => "OslanSkin2",
        EnemyType.kGrennick1 => "BazookaSkin1",
        EnemyType.kGrennick2 => "BazookaSkin2",
        EnemyType.kTamsk => "HadrikEnemy2",
        EnemyType.kMeetVantrel => "Vantrel",
        EnemyType.kThessin => "Thessin",
        EnemyType.kRobotDogs => "RoboticDog",
        EnemyType.kDogs => "dogs",
        EnemyType.kLirra => "Lirra",
        EnemyType.kSceintist => "Scientist",
        EnemyType.kMordecast => "Mordecast",
        EnemyType.kFenwy => "Fenwy",
        EnemyType.kThessinYoung => "ThessinYoung",
        EnemyType.kSnowHenchMan => "SnowHenchMan",
        _ => "Enemy",
    };
}
