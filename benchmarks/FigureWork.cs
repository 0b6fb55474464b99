/*
 * Measures the posing of animated figures without a whole world frame. Posing sets up thirty
 * nodes, each with an Animator and a FigureRenderer from one library; its timed action then
 * advances the clock, moves the nodes, fires a few orders and runs the animators. The action and
 * the check share the nodes, so the check looks at the poses of the last frame.
 */
namespace Velbrand.Benchmarks;

internal static class FigureWork
{
    private const float FrameTime = 1 / 60f, Speed = 9;

    /// <summary>Thirty figures that walk, run and stand; every second one gets new orders.</summary>
    public static Contest Posing()
    {
        const int count = 30, framesToOrders = 60;
        (string Figure, string Controller, string Order)[] cast =
        [
            ("Zuvek", "hero", "JumpEnd"), ("Enemy", "guard", "Walk"), ("SecondEnemy", "guard", "IdleWithGun"),
            ("HadrikEnemy", "heavy", "Walk"), ("dogs", "dog", "Run"), ("Vantrel", "vantrel", "Run"),
        ];
        ContentFolder content = ContentFolder.Find();
        var library = new AnimationLibrary(content, new(content));
        var world = new World();
        var nodes = new Node[count];
        for (int i = 0; i < count; i++)
        {
            (string figure, string controller, _) = cast[i % cast.Length];
            nodes[i] = new(figure) { Position = new(i * 4, 0, 0) };
            nodes[i].Add(new Animator { Controller = library.Controller("animation/" + controller) });
            nodes[i].Add(new FigureRenderer { Figure = library.Figure(figure) });
        }
        Animator[] animators = [.. nodes.Select(static n => n.Get<Animator>()!)];
        int frames = 0;

        return new("30 figures, animators and poses", () =>
        {
            world.Time.Advance(FrameTime);
            for (int i = 0; i < count; i++)
            {
                nodes[i].Place += new Vector2(Speed * FrameTime, 0);
                // Spreads the orders: an even i gets one every 60 frames, each at a different
                // frame. Number 4 is a dog and is told to run at frames 56, 116 and so on.
                if ((frames + i) % framesToOrders == 0 && i % 2 == 0)
                    animators[i].Fire(cast[i % cast.Length].Order);
            }
            world.Animators.Run();
            frames++;
        }, null, 0.05, () =>
        {
            foreach (Node node in nodes)
            {
                // Y grows downwards here: a head at -50 is 50 high and passes, one at -30 throws.
                float head = node.Get<FigureRenderer>()!.Stance!.Joints[Bone.Head].Y;
                if (head > -40)
                    throw new InvalidOperationException($"{node.Name} does not stand: the neck is {-head} high");
            }
        });
    }
}
