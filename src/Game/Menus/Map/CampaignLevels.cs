using System.Globalization;

namespace Velbrand;

/// <summary>The levels of the campaign as the player's session knows them.</summary>
internal static class CampaignLevels
{
    public const int StarsOfLevel = 3;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public static EpisodeModel? Episode => Player?.gameSession?.episodeData
        .Find(static episode => episode.objectCode == Player.currentEpisode);

    /// <summary>How many levels the campaign has. The server's catalogue may list those of a later version, too.</summary>
    public static int Count => Math.Min(GameConstants.LAST_CHAPTER, GameManager.Instance.owDataHolder.episodes.FirstOrDefault()?.AllLevels.Count ?? 0);

    /// <summary>How many of them the player has left behind. A save of a later version may have more than there are here.</summary>
    public static int Passed => Math.Clamp(Player.CurrentCampaignLevel - 1, 0, Count);

    public static LevelModel? Level(string code) => Episode?.AllLevels.Find(level => level.objectCode == code);

    /// <summary>The record of the current or last level.</summary>
    public static LevelModel? Current => Level(Player.currentLevel);

    /// <summary>The last chapter is won in either mode. This opens the hard mode, which stays open when a new version adds a chapter.</summary>
    public static bool IsCampaignWon => Player?.gameSession is { displayedHMPopUp: true }
        || Level($"L{GameConstants.LAST_CHAPTER}") is { levelRating.Length: > 0 } or { hardLevelRating.Length: > 0 };

    /// <summary>All chapters are won in the hard mode.</summary>
    public static bool IsWonOnHard =>
        Episode?.AllLevels.Count(static level => level.hardLevelRating.Length > 0) >= GameConstants.LAST_CHAPTER;

    /// <summary>The chapter that a player has reached, as its card names it.</summary>
    /// <param name="won">
    /// The highest one that he has won. The count goes on with those won on hard, which may be chapter 1 as soon as he has won that.
    /// </param>
    public static string NameOfNext(int won)
    {
        const int all = GameConstants.LAST_CHAPTER;
        LocalizationManager texts = LocalizationManager.Instance;
        (int last, string mode) = won > all ? (won - all, $" · {texts.GetText("uiHard")}") : (won, "");
        return $"{texts.GetText("TL02")} {Invariant.Text(Math.Min(last + 1, all))}{mode}";
    }

    public static int Stars => StarsIn(Episode?.AllLevels ?? []);

    /// <summary>An edited save may have more than there are.</summary>
    public static int StarsIn(IEnumerable<LevelModel> levels) => levels.Sum(static level => Math.Clamp(level.stars, 0, StarsOfLevel));

    /// <summary>How many missions were won, in either mode.</summary>
    public static int Won => Episode?.AllLevels.Count(static level => level.levelRating.Length > 0 || level.hardLevelRating.Length > 0) ?? 0;

    /// <summary>"L7" is 7; other codes have no number.</summary>
    public static int? NumberOf(string code) =>
        int.TryParse(code.TrimStart('L'), NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : null;

    /// <summary>Opens the brief of a level, just below the resource bar.</summary>
    public static void OpenBrief(LevelModel? level)
    {
        GameManager manager = GameManager.Instance;
        if (level is null)
        {
            Log.Write($"there is no level {manager.currentLevelCode}");
            return;
        }
        Player.FillDefaultSelectedWeaponList();
        manager.gamePlayType = GamePlayType.Campaign;
        if (manager.uiManager.CreateScreen("LevelSelectionScreenV2") is not { } brief)
            return;
        if (MainCanvas.MainCanvasInstance?.hudView is { Gone: false } bar && bar.Parent == brief.Parent)
            brief.SiblingIndex = bar.SiblingIndex - (brief.SiblingIndex < bar.SiblingIndex ? 1 : 0);
        brief.Get<LevelScreen>()?.Init(level);
    }
}
