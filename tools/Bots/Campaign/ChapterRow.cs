namespace Velbrand.Bots;

/// <summary>A row of the table: what a chapter cost and paid.</summary>
internal sealed class ChapterRow(int chapter, bool isHard, long had, string way)
{
    public const string Head = """
        | chapter | way | minutes | defeats | had | pay | awards | gifts | wheel | raids | badges | bought | left | wants | level | stars | won | points | hits |
        |---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|
        """;

    private string rest = "";

    public string Way => way;

    /// <summary>The player's intel before the chapter.</summary>
    public long Had => had;

    public string Grade { get; set; } = "";

    public double Minutes { get; set; }
    public int Defeats { get; set; }
    public int Restarts { get; set; }

    // Where intel came from
    public long Pay { get; set; }
    public long Awards { get; set; }
    public long Gifts { get; set; }
    public long Wheel { get; set; }
    public long Raids { get; set; }
    public long Badges { get; set; }

    public string Bought { get; set; } = "";

    /// <summary>For each weapon, the damage of its hits.</summary>
    public SortedDictionary<string, SortedSet<int>> Hits { get; } = [];

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    private static List<LevelModel> Levels => Player.gameSession!.episodeData[0].AllLevels;

    public static int Stars => Levels.Sum(static level => level.stars);

    /// <summary>Chapters won on normal and on hard.</summary>
    public static string Won => $"{Levels.Count(static level => level.levelRating.Length > 0)}+{Levels.Count(static level => level.hardLevelRating.Length > 0)}";

    public static string Weapons => string.Join(", ", Player.gameSession!.armoryData.allArmories.Select(static weapon => $"{NameOf(weapon.objectCode)} {weapon.objectLevel}").Order());

    public static LevelModel? Level(int chapter) => Levels.Find(level => level.objectCode == $"L{chapter}");

    public static string NameOf(string weapon) => GameManager.Instance.owDataHolder.GetArmory(weapon)?.objectName ?? weapon;

    /// <summary>Notes what is left after the evening, and what the player saves for.</summary>
    public void Fill() =>
        rest = $"{Player.intel} | {(Wish.Next is { } wish ? $"{NameOf(wish.Weapon)} {wish.Level} for {wish.Price}" : "")} | {Player.level} | {Stars} | {Won} | {Player.gameSession!.leaderBoardScore}";

    public override string ToString() => FormattableString.Invariant(
        $"| {chapter}{(isHard ? " hard" : "")} | {way} {Grade} | {Minutes:0.0} | {Defeats}{(Restarts > 0 ? $", {Restarts} times from the beginning" : "")} | {had} | {Pay} | {Awards} | {Gifts} | {Wheel} | {Raids} | {Badges} | {Bought} | {rest} | {string.Join("; ", Hits.Select(static weapon => $"{weapon.Key}: {string.Join(' ', weapon.Value)}"))} |");
}

/// <summary>The next level of a weapon, and its price.</summary>
internal sealed record Wish(string Weapon, int Level, int Price)
{
    /// <summary>Where two cost the same, the first in this list is bought.</summary>
    private static readonly string[] weapons =
    [
        Constants.GUN, Constants.KNIFE, Constants.SHOE_KNIFE, Constants.AUTOMATIC_RIFFLE, Constants.UMBRELLAGUN, Constants.GRENADE, Constants.CUFFLINK_MINE,
        Constants.POISON_DART,
    ];

    /// <summary>The cheapest one; null when everything has been bought.</summary>
    public static Wish? Next => weapons.Select(Of).OfType<Wish>().MinBy(static wish => wish.Price);

    private static Wish? Of(string weapon)
    {
        ArmoryData owned = GameManager.Instance.gameSessionHandler.gameSession!.armoryData;
        int level = owned.GetArmoryLevel(weapon);
        return !owned.IsArmoryLocked(weapon) && GameManager.Instance.owDataHolder.GetArmory(weapon) is { } known && level < known.armoryLevelData.Length
            ? new(weapon, level + 1, known.armoryLevelData[level - 1].upgradeCost) : null;
    }
}
