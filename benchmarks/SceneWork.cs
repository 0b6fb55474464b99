/*
 * Measures a full frame with drawing, in a room put together from the first level's scenery and
 * the objects in Room.json. The content must be added to the world before Load can find the
 * level's tables in it.
 */
using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Benchmarks;

internal static class SceneWork
{
    /// <summary>A whole frame of a room in which every part of the engine is at work: figures, bodies, interface, text, drawing.</summary>
    public static Contest Room()
    {
        OffScreen screen = DrawingWork.Screen;
        var world = new World();
        GameContent.AddTo(world, ContentFolder.Find());
        world.Screen.Size = new(1280, 720);
        LevelScenery.Build(world, Load<LevelTable>(world), Load<LevelLook>(world));
        Template.Parse("Room.json", File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Room.json"))).BuildAll(world);
        var target = new RenderTarget2D(screen.Device, 1280, 720);
        // Made once and kept: a capturing lambda written inside the frame would allocate a
        // delegate each time and add to the bytes that Race reports.
        Action draw = () => screen.Painter.Paint(world, target);
        return new("a frame of a busy room, drawn", () => world.Frame(1 / 60f, draw), null, AtMost: 2,
            () => Contest.Expect("figures in view", world.FindAll<FigureRenderer>().Count(static f => f.IsInView) > 0 ? 1 : 0, 1));
    }

    private static T Load<T>(World world) where T : class =>
        world.Resources.Load<T>("Level1") ?? throw new InvalidOperationException("The first level is missing.");
}
