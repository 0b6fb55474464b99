namespace Velbrand.Tests;

/// <summary>The game in its main menu, as a new player finds it.</summary>
internal sealed class MainMenuStage : IDisposable
{
    private readonly PlayerStage stage = new();

    public MainMenuStage()
    {
        MenuStage.AddContent(stage.World, []);
        stage.World.Resources.Read<AnimationController>(static _ => null);
        stage.World.Resources.Read<Figure>(static _ => null);
        stage.Manager.owDataHolder = OWDataHolder.LoadDataFromResources()!;
        stage.Player.ResumeUserSession();
        stage.World.Scenes.Source = static name => Blueprint.Parse(name, ContentSource.Read($"scenes/{name}.json"));
        stage.World.Scenes.Load(SceneNames.MainMenu);
        Pass(0.1f);
        Menu = World.FindFirst<MainMenu>()!;
    }

    public World World => stage.World;

    public GameSessionHandler Player => stage.Player;

    public MainMenu Menu { get; }

    public UIManager Screens => GameManager.Instance.uiManager;

    public void Dispose() => stage.Dispose();

    public void Back()
    {
        World.Touches.PressBack();
        Pass(0.04f);
    }

    public void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.02f)
            World.Frame(0.02f);
    }
}
