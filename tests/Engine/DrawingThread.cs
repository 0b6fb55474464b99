using System.Collections.Concurrent;

namespace Velbrand.Engine.Tests;

/// <summary>The thread that owns the process's one graphics device: all drawing tests hand their work to it.</summary>
internal static class DrawingThread
{
    private static readonly BlockingCollection<Action<OffScreen>> work = [];

    static DrawingThread() => new Thread(() =>
    {
        var screen = new OffScreen();
        foreach (Action<OffScreen> action in work.GetConsumingEnumerable())
            action(screen);
    }) { IsBackground = true, Name = "drawing" }.Start();

    public static Task<T> Run<T>(Func<OffScreen, T> draw)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        work.Add(screen =>
        {
            try
            {
                done.SetResult(draw(screen));
            }
            catch (Exception fault)
            {
                done.SetException(fault);
            }
        });
        return done.Task;
    }
}
