namespace Velbrand.Tests;

/// <summary>The game in its main menu, or another scene of menus, as a new player finds it.</summary>
internal sealed class MainMenuStage : IDisposable
{
    private readonly PlayerStage stage = new();

    /// <param name="scene">Its name.</param>
    /// <param name="prepare">What the player has done before.</param>
    public MainMenuStage(string scene = SceneNames.MainMenu, Action<GameSession>? prepare = null)
    {
        MenuStage.AddContent(stage.World, []);
        // Animated figures stand still here.
        stage.World.Resources.Read(static path => path is "animation/hero" or "animation/hideout" ? null : MenuStage.ReadController(path));
        stage.World.Resources.Read<Figure>(static _ => null);
        stage.Manager.owDataHolder = OWDataHolder.LoadDataFromResources()!;
        stage.Player.ResumeUserSession();
        stage.World.Scenes.Source = static name => Template.Parse(name, ContentSource.Read($"scenes/{name}.json"));
        prepare?.Invoke(stage.Player.gameSession!);
        stage.World.Scenes.Load(scene);
        Pass(0.1f);
    }

    public World World => stage.World;

    public GameSessionHandler Player => stage.Player;

    public MainMenu Menu => field ??= World.FindFirst<MainMenu>()!;

    public UIManager Screens => GameManager.Instance.uiManager;

    public void Dispose() => stage.Dispose();

    public void Back()
    {
        LetHimRead();
        World.Touches.PressBack();
        Pass(0.04f);
    }

    public void PressEnter()
    {
        World.Keys.Press(Key.Enter);
        Pass(0.04f);
        World.Keys.Release(Key.Enter);
        Pass(0.06f);
    }

    /// <summary>A finger on the middle of something, wherever that is.</summary>
    public void Tap(Node? node)
    {
        Assert.True(node is { IsShown: true });
        LetHimRead();
        Vector2 point = node!.Area!.ScreenMiddle;
        World.Touches.Down(1, point);
        World.Touches.Up(1, point);
        Pass(0.06f);
    }

    /// <summary>The second click of a slow hand meets whatever the first one has brought there.</summary>
    public void DoubleClick(Node? node)
    {
        Vector2 place = node!.Area!.ScreenMiddle;
        Tap(node);
        Pass(0.3f);
        World.Touches.Down(1, place);
        Pass(0.06f);
        World.Touches.Up(1, place);
        Pass(0.4f);
    }

    /// <summary>Whoever answers an alert has read it.</summary>
    private void LetHimRead()
    {
        if (Screens.alertController.CurrentAlert?.Get<AlertView>() is { } alert)
            Pass(alert.readingTime);
    }

    public void Drag(Node from, Node to)
    {
        Vector2 start = from.Area!.ScreenMiddle, way = to.Area!.ScreenMiddle - start;
        World.Touches.Down(1, start);
        for (int i = 1; i <= 5; i++)
        {
            Pass(0.02f);
            World.Touches.Move(1, start + way * i / 5);
        }
        Pass(0.02f);
        World.Touches.Up(1, start + way);
        Pass(0.06f);
    }

    public void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.02f)
            World.Frame(0.02f);
    }
}
