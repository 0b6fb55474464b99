/*
 * Compares two things that run over time, waiting routines and repeating moves, with hand-written
 * loops. Each contest sets up both sides beforehand; a frame then advances them by FrameTime, on
 * the engine's side through World.Frame. The checks compare the wakes with the number of frames
 * run, and the places with the line on which they must lie.
 */
namespace Velbrand.Benchmarks;

internal static class TimeWork
{
    private const float FrameTime = 1 / 60f, Pause = 0.1f;

    public static Contest Routines()
    {
        const int count = 2000;
        int floorWakes = 0, floorFrames = 0;
        IEnumerator<float> Plain()
        {
            for (; ; )
            {
                floorWakes++;
                yield return Pause;
            }
        }
        var plain = new (IEnumerator<float> Steps, float Left)[count];
        for (int i = 0; i < count; i++)
            plain[i].Steps = Plain();

        var world = new World();
        Sleeper[] sleepers = [.. Enumerable.Range(0, count).Select(static _ => new Node().Add<Sleeper>())];
        foreach (Sleeper sleeper in sleepers)
            sleeper.StartRoutine(sleeper.Doze());
        int frames = 0;

        return new("2,000 waiting routines", () =>
        {
            world.Frame(FrameTime);
            frames++;
        }, () =>
        {
            for (int i = 0; i < plain.Length; i++)
            {
                // By reference, since the time left has to be written back into the array.
                ref (IEnumerator<float> Steps, float Left) routine = ref plain[i];
                if ((routine.Left -= FrameTime) <= 0 && routine.Steps.MoveNext())
                    routine.Left = routine.Steps.Current;
            }
            floorFrames++;
        }, 2.5, () =>
        {
            // Rounding leaves a tiny rest of the 0.1 after six frames of 1/60, so a plain routine
            // wakes in every seventh. The tolerance of 0.17 also admits one in six, which is 7/6 =
            // 1.167 times as many.
            Contest.Expect("wakes of the plain ones", floorWakes, (double)count * floorFrames / 7, 0.17);
            Contest.Expect("wakes", sleepers.Sum(static s => (double)s.Wakes), (double)count * frames / 7, 0.17);
        });
    }

    private sealed class Sleeper : Component
    {
        public int Wakes { get; private set; }

        public IEnumerator<Wait> Doze()
        {
            for (; ; )
            {
                Wakes++;
                yield return Pause;
            }
        }
    }

    public static Contest Tweens()
    {
        const int count = 1000;
        Thing[] things = [.. Enumerable.Range(0, count).Select(static _ => new Thing())];
        (Thing Thing, Vector2 From, Vector2 To, float Time)[] plain =
            [.. things.Select(static thing => (thing, Vector2.Zero, new Vector2(100, 50), 0f))];

        var world = new World();
        Node[] nodes = [.. Enumerable.Range(0, count).Select(static _ => new Node())];
        foreach (Node node in nodes)
            node.MoveTo(new Vector2(100, 50), 1).Repeat();

        return new("1,000 running tweens", () => world.Frame(FrameTime), () =>
        {
            for (int i = 0; i < plain.Length; i++)
            {
                ref (Thing Thing, Vector2 From, Vector2 To, float Time) tween = ref plain[i];
                tween.Time = (tween.Time + FrameTime) % 2;
                float t = 1 - MathF.Abs(1 - tween.Time); // there and back again
                // Eases in and out: a time of 1.75 gives t = 0.25 and then 2 x 0.0625 = 0.125,
                // which is the place (12.5, 6.25).
                t = t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
                tween.Thing.Position = tween.From + (tween.To - tween.From) * t;
            }
        }, 2.5, () =>
        {
            // The way leads from zero to (100, 50), so Y is half of X at any moment and the check
            // needs no clock.
            Contest.Expect("place of the plain ones", things[0].Position.Y, things[0].Position.X / 2);
            Contest.Expect("place", nodes[^1].Place.Y, nodes[^1].Place.X / 2);
        });
    }
}
