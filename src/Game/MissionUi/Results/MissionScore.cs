namespace Velbrand;

/// <summary>How well a mission was played, in percent.</summary>
public readonly record struct MissionScore(int Kills, int Hacks, int Survival, int Overall)
{
    private const int MostDeaths = 4;

    private static readonly string[] grades = ["D", "C", "B", "A", "A+"];

    /// <param name="hasComputers">The first level has nothing to hack.</param>
    public static MissionScore Of(int killed, int enemies, int hacked, int computers, int deaths, bool hasComputers = true)
    {
        int kills = Share(killed, enemies), hacks = hasComputers ? Share(hacked, computers) : 0, survival = 100 - 10 * Math.Min(deaths, MostDeaths);
        int sum = Math.Min(kills, 100) + Math.Min(hacks, 100) + survival;
        return new(kills, hacks, survival, sum / (hasComputers ? 3 : 2));
    }

    public static string Grade(int score) => score switch
    {
        >= 100 => "A+",
        >= 90 => "A",
        >= 65 => "B",
        >= 40 => "C",
        _ => "D",
    };

    /// <summary>A mission that was never won has no grade, which is worse than any.</summary>
    public static bool IsBetter(string grade, string than) => Array.IndexOf(grades, grade) > Array.IndexOf(grades, than);

    private static int Share(int done, int all) => all > 0 ? Math.Max(done, 0) * 100 / all : done > 0 ? 100 : 0;
}
