namespace Velbrand.Bots;

/// <summary>Saved files of players at different points of the campaign; each is made once and copied for every run.</summary>
internal sealed class MenuSaves(GameContent content, string folder) : IDisposable
{
    /// <summary>Shortly before the next level. Nobody loses any.</summary>
    public const int Experience = 95;

    private readonly Dictionary<int, string> made = [];

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    /// <returns>A folder for this seed only.</returns>
    public string Copy(int won, int seed)
    {
        string source, copy = Path.Combine(folder, $"seed{seed}");
        lock (made)
            if (!made.TryGetValue(won, out source!))
                made[won] = source = Make(won);
        foreach (string file in Directory.GetFiles(source, "*", SearchOption.AllDirectories))
        {
            string target = Path.Combine(copy, Path.GetRelativePath(source, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
        return copy;
    }

    public void Dispose()
    {
        foreach (string save in made.Values)
            Directory.Delete(save, recursive: true);
    }

    private string Make(int won)
    {
        string save = Path.Combine(folder, $"won{won}");
        using var game = new PlayedGame(content, save, seed: 1);
        game.Launch();
        game.Until(static () => GameManager.Instance?.gameSessionHandler?.gameSession is not null, 20, "waits for his files");
        GameSession session = Player.gameSession!;
        PlayedGame.MarkReached(Math.Min(won + 1, GameConstants.LAST_CHAPTER));
        // The last mission opens a chapter that does not exist.
        if (won == GameConstants.LAST_CHAPTER)
            session.episodeData[0].AllLevels.Add(new() { objectCode = $"L{won + 1}", levelUnlocked = true });
        for (int chapter = 1; chapter <= won; chapter++)
        {
            LevelModel level = ChapterRow.Level(chapter)!;
            (level.levelRating, level.stars, level.isRecentlyunlocked) = ("B", 1, true);
        }
        (session.displayedHMPopUp, session.showHardModePopUp) = (won == GameConstants.LAST_CHAPTER, false);
        GiveMeans(session);
        Player.SaveAndUploadSession(updateToServer: false, useCoroutine: false);
        game.Wait(0.2f);
        return save;
    }

    /// <summary>Gives the player intel, awards to collect, and a level-up soon.</summary>
    private static void GiveMeans(GameSession session)
    {
        // Enough for an improvement, and room for everything that he can win.
        Player.UpdateScore(0, 400 - Player.intel, 5, 0, true);
        Player.xp = Experience;
        foreach (QuestModal quest in session.questsList.Take(3))
            (quest.currentCount, quest.isCompleted) = (quest.totalCount, true);
        for (int part = 1; part <= 4; part++)
            session.allCollections.Add(new() { collectibleCode = $"C{part}", collectCount = 1 });
    }
}
