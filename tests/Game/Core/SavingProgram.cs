namespace Velbrand.Tests;

/// <summary>A separate process with games that only save, each in its folder, until it is killed.</summary>
internal static class SavingProgram
{
    private const int Levels = 40;

    public static void Main(string[] folders)
    {
        for (int i = 0; i < folders.Length; i++)
        {
            int game = i;
            new Thread(() => Save(game, folders[game])).Start();
        }
        // The test holds the other end: if that is broken off, nobody will kill this program.
        Console.Read();
        Environment.Exit(0);
    }

    /// <summary>Goes on from the saved intel and writes each amount when its save is over.</summary>
    private static void Save(int game, string folder)
    {
        using var stage = new PlayerStage(folder);
        stage.Player.ResumeUserSession();
        List<LevelModel> levels = stage.Player.gameSession!.episodeData[0].AllLevels;
        while (levels.Count < Levels)
            levels.Add(new LevelModel { objectCode = $"L{levels.Count + 1}", levelRating = "A" });
        while (true)
        {
            stage.Player.UpdateScore(0, 1, 0, 0, forceAdd: true);
            stage.Player.SaveAndUploadSession(false, false);
            Console.WriteLine($"{game} {stage.Player.intel}");
        }
    }
}
