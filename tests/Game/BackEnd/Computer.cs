using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Velbrand.Tests;

/// <summary>A computer with the game on it. The game belongs to its thread, so several computers can stand open at once.</summary>
internal sealed class Computer : IDisposable
{
    private readonly BlockingCollection<Action> work = [];
    private readonly Thread thread;
    private LaunchStage stage = null!;

    public Computer()
    {
        thread = new(() =>
        {
            foreach (Action next in work.GetConsumingEnumerable())
                next();
        });
        thread.Start();
        Do(_ => stage = new() { HasMenu = true });
    }

    public long Intel => Ask(static game => game.Player.intel);

    public int Level => Ask(static game => game.Player.level);

    public void Do(Action<LaunchStage> what) => Ask(game =>
    {
        what(game);
        return true;
    });

    public T Ask<T>(Func<LaunchStage, T> what)
    {
        using var isDone = new ManualResetEventSlim();
        T answer = default!;
        ExceptionDispatchInfo? fault = null;
        work.Add(() =>
        {
            try
            {
                answer = what(stage);
            }
            catch (Exception thrown)
            {
                fault = ExceptionDispatchInfo.Capture(thrown);
            }
            isDone.Set();
        });
        isDone.Wait();
        fault?.Throw();
        return answer;
    }

    /// <summary>Starts the game for a player who has been in the menu before.</summary>
    public void Begin() => Do(static game =>
    {
        game.Launch();
        game.Until(() => game.Manager.gameLaunched);
        game.Player.userInfo!.firstLaunch = false;
        game.Launch();
        game.Until(() => game.Manager.IsIdleInMenu);
    });

    public void Open() => Do(static game =>
    {
        game.Launch();
        game.Until(() => game.Manager.IsIdleInMenu || game.Hand.Offers("right/button"));
    });

    public void Close() => Do(static game => game.Quit());

    /// <summary>As a mission does at its end.</summary>
    public void Win(long intel, int levels = 0) => Do(game =>
    {
        game.Player.UpdateScore(0, intel, 0, levels, true);
        game.Player.SaveAndUploadSession(updateToServer: true);
        TestServer.Await();
        game.Pass(0.1f);
    });

    /// <summary>Presses a button as soon as it can be pressed.</summary>
    public void Press(string button) => Do(game =>
    {
        game.Until(() => game.Hand.Offers(button));
        game.Hand.Press(button);
    });

    /// <summary>The player comes back to the window, which has stood open.</summary>
    public void ComeBack() => Do(static game => game.World.Tell(Notice.GotFocus));

    /// <summary>Until he has that much, which takes a minute at most.</summary>
    public void Await(long intel) => Do(game =>
    {
        double start = game.World.Time.RealNow;
        game.Until(() => game.Manager.IsIdleInMenu && game.Player.intel == intel);
        Assert.InRange(game.World.Time.RealNow - start, 0, 60);
    });

    public void Link(string name, string code)
    {
        Press("settings");
        Press("link");
        Do(game =>
        {
            game.Until(() => game.Hand.Offers("connect"));
            LinkPanel panel = game.World.FindFirst<LinkPanel>()!;
            (panel.owner.Text, panel.code.Text) = (name, code);
        });
        Press("connect");
        Do(game => game.Until(() => game.Hand.Offers("right/button")));
    }

    public void Dispose()
    {
        Do(static game => game.Dispose());
        work.CompleteAdding();
        thread.Join();
        work.Dispose();
    }
}
