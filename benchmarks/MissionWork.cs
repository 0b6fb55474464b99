using Microsoft.Xna.Framework.Graphics;
using Velbrand.Bots;

namespace Velbrand.Benchmarks;

internal static class MissionWork
{
    private static readonly Lazy<World> firstLevel = new(RunInTheCell);

    /// <summary>All that the game does in a frame of the first level while the hero runs in his cell: everything but drawing.</summary>
    public static Contest Frame()
    {
        World world = firstLevel.Value;
        return new("a frame of the first level, not drawn", () => world.Frame(1 / 60f), null, AtMost: 1, ExpectHero);
    }

    /// <summary>The same level as it is put on the screen, up to the graphics card.</summary>
    public static Contest Picture()
    {
        World world = firstLevel.Value;
        OffScreen screen = DrawingWork.Screen;
        var target = new RenderTarget2D(screen.Device, (int)world.Screen.Size.X, (int)world.Screen.Size.Y);
        return new("drawing the first level", () =>
        {
            screen.Painter.Paint(world, target);
            screen.Device.SetRenderTarget(null);
            screen.Device.Present();
        }, null, AtMost: 1, ExpectHero);
    }

    private static void ExpectHero() => Contest.Expect("a hero who can run", LevelManager.Instance!.inputController.MovementEnabled ? 1 : 0, 1, 0);

    /// <summary>The largest level, from its tables to objects.</summary>
    public static Contest Assembly()
    {
        var content = new GameContent(ContentFolder.Find());
        int built = 0;
        return new("the largest level, from its tables to objects", () =>
        {
            using var world = new World();
            content.AddTo(world);
            built = world.Resources.Load<Template>("Prefabs/Lvl_Prefabs/New_Levels/Level8")!.Build().GetAllBelow<BoxCollider>(hidden: true).Count;
        }, null, AtMost: 100, () => Contest.Expect("a level full of things", built > 150 ? 1 : 0, 1));
    }

    /// <summary>
    /// The hero runs against the wall for ever: if he stood still, the game would show how to play. The guards of the corridor would find him.
    /// </summary>
    private static World RunInTheCell()
    {
        string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
        var game = new PlayedGame(new GameContent(ContentFolder.Find()), folder, seed: 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level1")!);
        new SkilledPlayer(game).Listen();
        foreach (EnemyPatrol guard in game.Mission.enemyController.enemiesList)
            if (guard.Node.Place.Y - game.Hero.Node.Place.Y < 10)
                guard.Node.Active = false;
        Vector2 stick = game.Mission.JoyStickController!.Node.Parent!.Get<Area>()!.ScreenMiddle;
        var thumb = new Hand(game, 1);
        thumb.Down(stick);
        game.Wait(0.3f);
        thumb.Move(stick - new Vector2(40, 0));
        return game.World;
    }
}
