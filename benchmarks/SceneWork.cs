using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Benchmarks;

internal static class SceneWork
{
    /// <summary>A whole frame of the scene that shows every part of the engine at work: figures, bodies, interface, text, drawing.</summary>
    public static Contest Proof()
    {
        OffScreen screen = DrawingWork.Screen;
        var world = new World();
        GameContent.AddTo(world, ContentFolder.Find());
        world.Screen.Size = new(1280, 720);
        if (!world.Scenes.Load("Proof"))
            throw new InvalidOperationException("The proof scene is missing.");
        var target = new RenderTarget2D(screen.Device, 1280, 720);
        Action draw = () => screen.Painter.Paint(world, target);
        return new("a frame of the proof scene, drawn", () => world.Frame(1 / 60f, draw), null, AtMost: 2,
            () => Contest.Expect("figures in view", world.FindAll<FigureRenderer>().Count(static f => f.IsInView) > 0 ? 1 : 0, 1));
    }
}
