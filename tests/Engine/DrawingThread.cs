using System.Collections.Concurrent;

namespace Velbrand.Engine.Tests;

/// <summary>The thread that owns the process's one graphics device: all drawing tests hand their work to it.</summary>
internal static class DrawingThread
{
    private static readonly BlockingCollection<Action<OffScreen>> work = [];
    private static readonly TaskCompletionSource<string?> lack = new();

    static DrawingThread() => new Thread(Work) { IsBackground = true, Name = "drawing" }.Start();

    /// <summary>Why nothing can be drawn here; null = it can.</summary>
    public static string? Lack => lack.Task.Result;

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

    private static void Work()
    {
        if (OperatingSystem.IsMacOS())
        {
            lack.SetResult("macOS lets only a program's first thread draw.");
            return;
        }
        OffScreen screen;
        try
        {
            screen = new();
            lack.SetResult(null);
        }
        catch (NoGraphicsException fault)
        {
            lack.SetResult(fault.Message);
            return;
        }
        foreach (Action<OffScreen> action in work.GetConsumingEnumerable())
            action(screen);
    }
}

/// <summary>A test that draws. It needs no screen, but OpenGL; where that is missing it is skipped and says so.</summary>
internal sealed class DrawingFactAttribute : FactAttribute
{
    public DrawingFactAttribute() => Skip = DrawingThread.Lack;
}

internal sealed class DrawingTheoryAttribute : TheoryAttribute
{
    public DrawingTheoryAttribute() => Skip = DrawingThread.Lack;
}
