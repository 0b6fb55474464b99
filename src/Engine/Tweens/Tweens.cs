namespace Velbrand.Engine;

/// <summary>All values on their way, in the order in which their tweens were made.</summary>
public sealed class Tweens
{
    private readonly World world;
    private readonly List<Tween> running = [];

    internal Tweens(World world) => this.world = world;

    internal void Add(Tween tween) => running.Add(tween);

    internal void Run()
    {
        if (world.Time.Delta == 0)
            return;
        double now = world.Time.Now;
        int count = running.Count; // those made by a callback join in the next frame
        bool anyDone = false;
        for (int i = 0; i < count; i++)
        {
            try
            {
                for (; i < count; i++)
                {
                    Tween tween = running[i];
                    if (!tween.IsDone)
                        tween.Run(now);
                    anyDone |= tween.IsDone;
                }
            }
            catch (Exception fault) when (World.IsReportable(fault))
            {
                world.Report(running[i], fault);
            }
        }
        if (anyDone)
            running.RemoveAll(static tween => tween.IsDone);
    }
}
