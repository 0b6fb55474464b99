using System.Diagnostics;

namespace Velbrand.Bots;

/// <summary>
/// Draws each frame in a tiny size: what counts is not the drawing, but which pictures come into view, when they
/// are loaded, and what that costs.
/// </summary>
internal sealed class PicturePace : IDisposable
{
    /// <summary>The same limit as in the game's window.</summary>
    private const float Patience = 5;

    private static readonly TimeSpan frame = TimeSpan.FromSeconds(1.0 / 60);

    private readonly PlayedGame game;
    private readonly OffScreen screen = new();
    private int frames, late, inARow, longestRun, loadedBefore;
    private long lastFrame;
    private long bytes, most;

    public PicturePace(PlayedGame game)
    {
        this.game = game;
        screen.Painter.Size = new(64, 36);
        screen.Painter.Patience = TimeSpan.FromMilliseconds(Patience);
        game.Draw = Draw;
        // As in the game's window, no frame waits for the disk.
        GameFiles.WriteBeside();
    }

    public void Tell(TextWriter text) => text.WriteLine(FormattableString.Invariant(
        $"pictures, since the doors opened: {screen.Painter.Pages.Count - loadedBefore} pages loaded after {loadedBefore}, {late} frames without a new picture, {longestRun} of them in a row, textures {bytes / Math.Max(1, frames) >> 20} MB, at most {most >> 20}"));

    private void Draw()
    {
        // The other threads have no more time for pictures than a player gives them.
        if (screen.Painter.IsLoading && Stopwatch.GetElapsedTime(lastFrame) is var passed && passed < frame)
            Thread.Sleep(frame - passed);
        lastFrame = Stopwatch.GetTimestamp();
        bool isLate = !screen.Painter.Paint(game.World);
        (int pages, long taken) = screen.Painter.Pages;
        if (!game.IsOpen)
        {
            if (frames == 0)
                loadedBefore = pages;
            return;
        }
        frames++;
        late += isLate ? 1 : 0;
        inARow = isLate ? inARow + 1 : 0;
        longestRun = Math.Max(longestRun, inARow);
        (bytes, most) = (bytes + taken, Math.Max(most, taken));
    }

    public void Dispose()
    {
        GameFiles.Finish();
        screen.Dispose();
    }
}
