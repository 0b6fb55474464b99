using Velbrand.Engine.Tests;

namespace Velbrand.Tests;

/// <summary>A world with a main canvas, the game's own templates, and pictures that are only names.</summary>
internal sealed class MenuStage : IDisposable
{
    private static readonly ContentFolder content = new(ContentSource.Root);

    private readonly FoundFaults faults = new();

    public MenuStage()
    {
        AddContent(World, Added);
        World.Resources.Read(ReadController);
        OpenScene();
    }

    /// <summary>Lets a world find templates, and pictures that are only names.</summary>
    public static void AddContent(World world, Dictionary<string, string> added)
    {
        world.Resources.Read(path => new Sprite { Name = path, Size = new(100, 100) });
        world.Resources.Read(path => added.TryGetValue(path, out string? own) ? Template.Parse(path, own)
            : content.Has($"templates/{path}.json") ? Template.Parse(path, content.ReadText($"templates/{path}.json")) : null);
    }

    /// <summary>What moves objects; figures need more than this.</summary>
    public static AnimationController? ReadController(string path) =>
        new ControllerReader(path, new PoseLibrary()).Read(path, content.ReadText($"{path}.controller.json"));

    public World World { get; } = new();

    /// <summary>Templates of the test, by their path in lower case.</summary>
    public Dictionary<string, string> Added { get; } = [];

    public Node Canvas { get; private set; } = null!;

    public UIManager Screens => GameManager.Instance.uiManager;

    /// <summary>Another scene with a main canvas of its own.</summary>
    public void OpenScene()
    {
        Canvas?.Destroy();
        World.Frame(0.02f);
        Canvas = new Node("Canvas");
        Canvas.Add<MainCanvas>();
        World.Frame(0.02f);
    }

    public Node AddChild(string name)
    {
        var child = new Node(name, Canvas);
        child.Add<Area>();
        return child;
    }

    /// <summary>Ends the test; documents with faults fail it.</summary>
    public void Dispose()
    {
        faults.Dispose();
        World.Dispose();
        Assert.Empty(faults.All);
    }
}
