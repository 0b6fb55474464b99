namespace Velbrand.Desktop;

/// <summary>Begins the game, in a window or without one, and says clearly what keeps it from beginning.</summary>
internal static class Start
{
    public static int Run(string[] args)
    {
        if (args is ["--help" or "-h"])
        {
            Console.WriteLine(Options.Help);
            return 0;
        }
        try
        {
            var options = Options.Read(args);
            // Read by whatever saves; so it must be set before anything else begins.
            if (options.Data is { } folder)
                Environment.SetEnvironmentVariable("VELBRAND_DATA", Path.GetFullPath(folder));
            using FolderClaim? claim = FolderClaim.Take(GameFiles.UserFolder);
            if (claim is null)
                return SayItRunsAlready(options);
            using var signals = new EndSignals();
            if (options.IsRehearsal)
                Rehearsal.Run(options);
            else
                GameWindow.Run(options);
            return 0;
        }
        catch (FormatException fault)
        {
            Console.Error.WriteLine($"{fault.Message}\n\n{Options.Help}");
            return 2;
        }
        catch (IOException fault)
        {
            Console.Error.WriteLine(fault.Message);
            return 1;
        }
        catch (Exception fault) when (fault is NoGraphicsException or NoDisplayException)
        {
            Console.Error.WriteLine(fault.Message);
            return 1;
        }
    }

    private static int SayItRunsAlready(Options options)
    {
        using var world = new World();
        GameContent.AddTo(world, ContentFolder.Find());
        LocalizationManager.Instance.LoadUsingSystemLanguage();
        string message = $"{LocalizationManager.Instance.GetText("runsAlready")}\n{GameFiles.UserFolder}";
        Console.Error.WriteLine(message);
        if (!options.IsRehearsal)
            Display.Tell("Velbrand", message);
        return 1;
    }

    /// <summary>A world with the game's content that stands in its first scene.</summary>
    public static World Open(Options options, GameContent content, Vector2 size)
    {
        var world = new World();
        if (!options.IsRehearsal)
            world.Random = new();
        content.AddTo(world);
        world.Screen.Size = size;
        if (options.Level is { } name)
        {
            GameManager.Instance.PlayDirectly(world.Resources.Load<LevelTable>(name)
                ?? throw new FormatException($"--level {name}: the content has no such level"));
            return world;
        }
        if (world.Scenes.Source(options.Scene) is null)
            throw new FormatException($"--scene {options.Scene}: the content has no such scene");
        if (options.Scene is SceneNames.Mission or SceneNames.SceneSwitcher)
            throw new FormatException($"--scene {options.Scene}: this scene is empty by itself; --level opens a mission");
        if (options.Scene == SceneNames.Launch)
            world.Scenes.Load(options.Scene);
        else
            GameManager.Instance.OpenDirectly(options.Scene);
        return world;
    }
}
