namespace Velbrand.Tests;

/// <summary>A game that does nothing but save, in a process of its own, until somebody ends it.</summary>
internal static class SavingProgram
{
    private const int Levels = 40;

    /// <summary>Goes on from the saved intel and writes each amount when its save is over.</summary>
    public static void Main(string[] arguments)
    {
        using var stage = new PlayerStage(arguments[0]);
        stage.Player.ResumeUserSession();
        List<LevelModel> levels = stage.Player.gameSession!.episodeData[0].AllLevels;
        while (levels.Count < Levels)
            levels.Add(new LevelModel { objectCode = $"L{levels.Count + 1}", levelRating = "A" });
        while (true)
        {
            stage.Player.UpdateScore(0, 1, 0, 0, forceAdd: true);
            stage.Player.SaveAndUploadSession(false, false);
            Console.WriteLine(stage.Player.intel);
        }
    }
}
