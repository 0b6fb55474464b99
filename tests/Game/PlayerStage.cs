using System.Globalization;
using System.Runtime.CompilerServices;

namespace Velbrand.Tests;

/// <summary>A world with a new player whose files are gone after the test.</summary>
internal sealed class PlayerStage : IDisposable
{
    private static readonly BuiltInDocuments documents = new(new ContentFolder(ContentSource.Root));

    public PlayerStage(string? folder = null)
    {
        Folder = folder ?? Directory.CreateTempSubdirectory("velbrand").FullName;
        Launch();
    }

    public string Folder { get; }

    public World World { get; private set; } = null!;

    public GameManager Manager => GameManager.Instance;

    public GameSessionHandler Player => Manager.gameSessionHandler;

    /// <summary>Ends the game and starts it again with the same files.</summary>
    public void Launch(bool offline = false)
    {
        World?.Dispose();
        GameFiles.Persistent = new GameFiles(Path.Combine(Folder, "VelbrandDoc"));
        Preferences.Player = new Preferences(new GameFiles(Folder));
        World = new World();
        World.Faulted += static fault =>
        {
            if (fault is WrongReturnException)
                throw new FaultOfTest(fault.Message);
        };
        documents.AddTo(World.Resources);
        Manager.isOfflineMode = offline;
        Manager.gameSessionHandler = Manager.AddComponent<GameSessionHandler>();
    }

    public void Dispose()
    {
        World.Dispose();
        for (int patience = 100; Directory.Exists(Folder); patience--)
        {
            try
            {
                Directory.Delete(Folder, recursive: true);
            }
            catch (IOException) when (patience > 0)
            {
                Thread.Sleep(10); // Windows deletes no sound while it is being read
            }
        }
    }

    /// <summary>Keeps tests away from the developer's own saves, device identifier, server and language.</summary>
    [ModuleInitializer]
    internal static void KeepAway()
    {
        string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
        // Tests run on the pool's threads and fill it; what the game reads beside its frames must not queue behind them.
        ThreadPool.SetMinThreads(64, 64);
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = new("en-US");
        foreach (string setting in new[] { "SERVER", "WORD_FILTER", "SUPPORT", "SAVE_KEY" })
            Environment.SetEnvironmentVariable("VELBRAND_" + setting, null);
        Environment.SetEnvironmentVariable("VELBRAND_DATA", folder);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }
}
