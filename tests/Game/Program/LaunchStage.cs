using System.Diagnostics;
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>The whole game from its first scene on, with files of its own and no window. Menus and missions are empty scenes.</summary>
internal sealed class LaunchStage : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
    private readonly string machine = Guid.NewGuid().ToString("N");
    private PlayedGame? game;

    public World World => game!.World;

    /// <summary>Taps what can be seen.</summary>
    public MenuPlayer Hand { get; private set; } = null!;

    public GameManager Manager => GameManager.Instance;

    public GameSessionHandler Player => Manager.gameSessionHandler;

    /// <summary>Every change of scene: the scene asked for, then the one that came.</summary>
    public List<string> Scenes { get; } = [];

    public bool MissionsAreReady { get; set; } = true;

    /// <summary>The real main menu in place of an empty scene.</summary>
    public bool HasMenu { get; set; }

    public void Quit()
    {
        game?.Dispose();
        game = null;
    }

    public void Launch(string scene = SceneNames.Launch)
    {
        Quit();
        Device.Identifier = machine;
        game = new(BuiltContent.All, folder, seed: 1);
        Hand = new(game);
        // The intro would take longer than all the rest.
        World.Resources.Read<Story>(_ => null);
        Func<string, Template?> delivered = World.Scenes.Source;
        World.Scenes.Source = name =>
            (name == SceneNames.Mission || (name == SceneNames.MainMenu && !HasMenu) ? null : delivered(name)) ?? Template.Parse(name, "[]");
        if (scene == SceneNames.Launch)
            World.Scenes.Load(scene);
        else
            Manager.OpenDirectly(scene);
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

    /// <summary>Frames until something is true.</summary>
    public void Until(Func<bool> isTrue)
    {
        var watch = Stopwatch.StartNew();
        while (!isTrue())
        {
            Assert.True(watch.Elapsed < Patience, "waited in vain");
            World.Frame(0.05f);
            TestServer.Await();
            Thread.Yield();
        }
    }

    /// <summary>From now on a scene is there only after some seconds of the game's time.</summary>
    public void Delay(string scene, float seconds)
    {
        Func<string, Template?> delivered = World.Scenes.Source;
        double ready = World.Time.RealNow + seconds;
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
        for (float time = 0f; time < seconds; time += 0.05f)
            World.Frame(0.05f);
    }

    public void Dispose()
    {
        Quit();
        Directory.Delete(folder, recursive: true);
    }
}
