namespace Velbrand.Desktop;

/// <summary>Starts the game, with or without a window, and reports what keeps it from starting.</summary>
internal static class Start
{
    public static int Run(string[] args)
    {
        if (args is ["--help" or "-h"])
        {
            Console.WriteLine(Options.Help);
            return 0;
        }
        Options options;
        try
        {
            options = Options.Read(args);
        }
        catch (FormatException fault)
        {
            Console.Error.WriteLine($"{fault.Message}\n\n{Options.Help}");
            return 2;
        }
        try
        {
            // Everything that saves reads this variable, so it is set first.
            if (options.Data is { } folder)
                Environment.SetEnvironmentVariable("VELBRAND_DATA", Path.GetFullPath(folder));
            using FolderClaim? claim = FolderClaim.Take(GameFiles.UserFolder);
            if (claim is null)
                return Refuse(ItRunsAlready(), options.IsRehearsal);
            using var signals = new EndSignals();
            if (options.IsRehearsal)
                Rehearsal.Run(options);
            else
                GameWindow.Run(options);
            return 0;
        }
        // A document of the content or a script that cannot be read is a fault of its format.
        catch (Exception fault) when (fault is FormatException or IOException or UnauthorizedAccessException or NoGraphicsException or NoDisplayException)
        {
            return Refuse(fault.Message, options.IsRehearsal);
        }
    }

    /// <summary>Says why the game cannot start, in a box too: a player who starts it from the desktop sees no terminal.</summary>
    private static int Refuse(string message, bool isRehearsal)
    {
        Log.Write(message);
        if (!isRehearsal)
            LastWord.Say(message);
        return 1;
    }

    private static string ItRunsAlready()
    {
        using var world = new World();
        GameContent.AddTo(world, ContentFolder.Find());
        LocalizationManager.Instance.LoadUsingSystemLanguage();
        return $"{LocalizationManager.Instance.GetText("runsAlready")}\n{GameFiles.UserFolder}";
    }

    /// <summary>
    /// Reads the content while the system opens the window, and builds the first scene once in a world that is thrown away: its code is
    /// compiled then. The scene stays hidden, so none of it runs.
    /// </summary>
    public static GameContent Read(Options options)
    {
        var content = new GameContent(ContentFolder.Find());
        using var trial = new World();
        content.AddTo(trial);
        trial.Scenes.Source(options.Scene)?.BuildAll(trial, new("hidden") { Active = false });
        return content;
    }

    /// <summary>A world with the game's content, in its first scene.</summary>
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
