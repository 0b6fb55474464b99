using System.Diagnostics;

namespace Velbrand.Tests;

/// <summary>The whole game from its first scene on, with files of its own and no window. Menus and missions are empty scenes.</summary>
internal sealed class LaunchStage : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private static readonly ContentFolder Content = ContentFolder.Find();

    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
    private World? world;

    public World World => world!;

    public GameManager Manager => GameManager.Instance;

    public GameSessionHandler Player => Manager.gameSessionHandler;

    /// <summary>Every change of scene: the scene asked for, then the one that came.</summary>
    public List<string> Scenes { get; } = [];

    public bool MissionsAreReady { get; set; } = true;

    public void Quit()
    {
        world?.Dispose();
        world = null;
    }

    public void Launch()
    {
        Quit();
        GameFiles.Persistent = new GameFiles(Path.Combine(folder, "VelbrandDoc"));
        Preferences.Player = new Preferences(new GameFiles(folder));
        world = new World();
        GameContent.AddTo(World, Content);
        // The intro would take longer than all the rest.
        World.Resources.Read<Story>(_ => null);
        var delivered = World.Scenes.Source;
        World.Scenes.Source = name =>
            (name is SceneNames.Mission or SceneNames.MainMenu ? null : delivered(name)) ?? Blueprint.Parse(name, "[]");
        World.Scenes.LoadsAtOnce = true;
        World.Scenes.Load(SceneNames.Launch);
        Scenes.Clear();
        Manager.sceneSwitcher.OnLoadStarted += (_, next) => Scenes.Add($"to {next}");
        Manager.sceneSwitcher.OnLevelLoaded += name =>
        {
            Scenes.Add(name);
            // The level of a mission would be built now.
            if (MissionsAreReady)
                Manager.sceneLoadingPanel?.OnSceneLoadDidFinishedMission(name);
        };
    }

    /// <summary>Frames until something is true. Requests and loads take real time.</summary>
    public void Until(Func<bool> isTrue)
    {
        var watch = Stopwatch.StartNew();
        while (!isTrue())
        {
            Assert.True(watch.Elapsed < Patience, "waited in vain");
            World.Frame(0.05f);
            Thread.Yield();
        }
    }

    /// <summary>From now on a scene is there only after some seconds of the game's time.</summary>
    public void Delay(string scene, float seconds)
    {
        var delivered = World.Scenes.Source;
        var ready = World.Time.RealNow + seconds;
        World.Scenes.LoadsAtOnce = seconds == 0;
        World.Scenes.Source = name =>
        {
            while (name == scene && World.Time.RealNow < ready)
                Thread.Yield();
            return delivered(name);
        };
    }

    public void Pass(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.05f)
            World.Frame(0.05f);
    }

    public void Dispose()
    {
        Quit();
        Directory.Delete(folder, recursive: true);
    }
}
