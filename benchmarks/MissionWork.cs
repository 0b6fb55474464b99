namespace Velbrand.Benchmarks;

internal static class MissionWork
{
    /// <summary>All that the game does in a frame of the first level while the hero stands there: everything but drawing.</summary>
    public static Contest Frame()
    {
        World world = Open("Level1");
        for (int i = 0; i < 1000 && LevelManager.Instance is not { playerController.Node.IsShown: true }; i++)
            world.Frame(1 / 60f);
        return new("a frame of the first level, not drawn", () => world.Frame(1 / 60f), null, AtMost: 1,
            () => Contest.Expect("the hero", LevelManager.Instance?.playerController?.Node.IsShown is true ? 1 : 0, 1));
    }

    /// <summary>The largest level, from its tables to objects.</summary>
    public static Contest Assembly()
    {
        var content = new GameContent(ContentFolder.Find());
        int built = 0;
        return new("the largest level, from its tables to objects", () =>
        {
            using var world = new World();
            content.AddTo(world);
            built = world.Resources.Load<Blueprint>("Prefabs/Lvl_Prefabs/New_Levels/Level8")!.Build().GetAllBelow<BoxCollider>(hidden: true).Count;
        }, null, AtMost: 100, () => Contest.Expect("a level full of things", built > 150 ? 1 : 0, 1));
    }

    private static World Open(string level)
    {
        string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
        GameFiles.Persistent = new GameFiles(folder);
        Preferences.Player = new Preferences(new GameFiles(folder));
        var world = new World();
        GameContent.AddTo(world, ContentFolder.Find());
        world.Scenes.LoadsAtOnce = true;
        GameManager.Instance.PlayDirectly(world.Resources.Load<LevelTable>(level)!);
        return world;
    }
}
