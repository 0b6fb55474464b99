using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>All values on their way, in the order in which their tweens were made.</summary>
public sealed class Tweens
{
    private readonly World world;
    private readonly List<Tween> running = [];
    private int at;
    private bool anyDone;

    internal Tweens(World world) => this.world = world;

    internal void Add(Tween tween) => running.Add(tween);

    internal void Run()
    {
        if (world.Time.Delta == 0)
            return;
        int count = running.Count; // those made by a callback join in the next frame
        anyDone = false;
        for (at = 0; at < count; at++)
        {
            try
            {
                RunUpTo(count, world.Time.Now);
            }
            catch (Exception fault) when (World.IsReportable(fault))
            {
                world.Report(running[at], fault);
            }
        }
        if (anyDone)
            running.RemoveAll(static tween => tween.IsDone);
    }

    private void RunUpTo(int count, double now)
    {
        // The list may grow meanwhile; the span keeps those that were there.
        Span<Tween> tweens = CollectionsMarshal.AsSpan(running)[..count];
        for (int i = at; i < tweens.Length; i++)
        {
            at = i;
            Tween tween = tweens[i];
            if (tween.IsDone)
                anyDone = true;
            else
                tween.Run(now);
        }
    }
}
