using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>The program from its start to its end, as often as a test likes, with the files of one player who only touches the screen.</summary>
public abstract class PlayedProgram : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    private protected PlayedGame game = null!;
    private protected MenuPlayer menu = null!;

    private protected static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public virtual void Dispose()
    {
        EndProgram();
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <param name="machine">Another player's, with files of his own.</param>
    private protected void StartProgram(string machine = "")
    {
        EndProgram();
        if (machine.Length > 0)
            Device.Identifier = folder + machine;
        game = new PlayedGame(BuiltContent.All, Path.Combine(folder, machine), seed: 1);
        menu = new(game);
        game.Launch();
    }

    private protected void WaitForMission() =>
        game.Until(static () => LevelManager.Instance?.playerController is { Node.IsShown: true }, 40, "waits for the mission");

    private protected void WaitForMenu() => game.Until(() => menu.Offers("settings"), 40, "waits for the menu");

    /// <summary>While the intro plays: a player with means, who has seen the first mission.</summary>
    private protected void LetHimHaveComeFar()
    {
        game.Until(static () => Player?.gameSession is not null, 10, "waits for his session");
        Player.userInfo!.firstLaunch = false;
        Player.UpdateScore(0, 5000 - Player.intel, 0, 0, true);
    }

    /// <summary>On a keyboard, into the field that is open.</summary>
    private protected void Write(string text)
    {
        foreach (char letter in text)
            game.World.Interface.Type(letter);
    }

    private void EndProgram()
    {
        if (game is null)
            return;
        game.Dispose();
        Assert.Empty(game.Faults);
    }
}
