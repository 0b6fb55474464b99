namespace Velbrand;

/// <summary>The characters of a level: who is where.</summary>
public sealed partial class GameCharacterModal
{
    public GameCharacter[] characters = [];
    public string selectedLevelName = "";

    private const string EnemyTemplates = "Prefabs/Lvl_Prefabs/Enemies/";

    /// <summary>The characters of a layout; null when there is no such level. The brief of level 7 shows its first part.</summary>
    public static GameCharacterModal? Load(string levelName) =>
        World.Current.Resources.Load<LevelTable>(levelName == "Level7" ? "Level7_1" : levelName) is { } level ? LevelCast.Of(level) : null;

    /// <summary>The layout whose characters a mission has: some chapters share one document between their layouts.</summary>
    /// <param name="chapter">The chapter chosen last, also in the tower.</param>
    public static string DocumentOf(string baseName, int chapter) => chapter switch
    {
        _ when RaidHouse.IsOne(baseName) || baseName == Tower.Name => baseName,
        6 or 8 or 9 or 10 => $"Level{chapter}",
        _ => baseName == "Level7_2_1" ? "Level7_2" : baseName,
    };

    public static string GetPathForCharacterType(CharacterType character, EnemyType enemy) => character switch
    {
        CharacterType.kHero => "Prefabs/Lvl_Prefabs/Hero",
        CharacterType.kEnemy => GetEnemyPathForEnemyType(enemy),
        _ => "",
    };

    public static string GetEnemyPathForEnemyType(EnemyType enemy) => EnemyTemplates + GuardKinds.Of(enemy).Template;

    /// <summary>The kind of guard for a template such as "HadrikEnemy".</summary>
    internal static EnemyType GetEnemyTypeForTemplate(string template) => GuardKinds.TypeOf(template);
}
