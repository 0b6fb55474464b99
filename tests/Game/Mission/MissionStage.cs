namespace Velbrand.Tests;

/// <summary>A mission as the player gets it, except for the hero: he stays where a test puts him, in mid-air too.</summary>
internal sealed class MissionStage : IDisposable
{
    private readonly PlayerStage player = new();

    public MissionStage() => Start();

    public World World => player.World;

    public GameManager Manager => player.Manager;

    public GameSessionHandler Player => player.Player;

    public LevelManager Mission => LevelManager.Instance!;

    public Node Hero => Mission.playerController!.Node;

    /// <summary>Ends the program, and starts it again with the same files.</summary>
    public void Restart()
    {
        player.Launch();
        Start();
        Player.gameSession = GameSession.LoadFromFile();
    }

    /// <summary>Opens a level and waits until it can be played.</summary>
    public void Play(string layout, int chapter, bool isResumed = false)
    {
        Manager.currentLevelCode = Player.currentLevel = $"L{chapter}";
        Manager.currentChapterIndex = chapter;
        Manager.CurrentBaseName = layout;
        Manager.ReloadGameplayFromSavePoint = isResumed;
        Assert.True(World.Scenes.Load(SceneNames.Mission));
        for (int i = 0; i < 200 && Mission.playerController is not { Node.IsShown: true }; i++)
            World.Frame(0.02f);
        Assert.True(Hero.IsShown);
        Hero.Get<Body>()!.Frozen = Axes.All;
        // As after the first dialogue: the hero has long been active.
        World.Frame(0.02f);
        Mission.mainDriver!.OnEngageButtonClicked();
        DialogueController.instance!.EnableHUD();
        // The hero detects his room.
        World.Frame(0.02f);
        World.Frame(0.02f);
        Mission.cameraController!.Snap();
    }

    /// <summary>Nobody disturbs the hero. The guards are created one by one, in the first moments.</summary>
    public void SendGuardsAway()
    {
        Wait(0.5f);
        Mission.enemyController.DeleteEnemies();
        Mission.enemyController.CanEnemiesTargetPlayer();
    }

    /// <summary>Lets the hero stand, walk and fall normally.</summary>
    public void ReleaseHero() => Hero.Get<Body>()!.Frozen = Axes.Rotation;

    public Node Find(string path) => Mission.missionBaseLoader!.levelObject!.Find($"LevelAssets/{path}")!;

    /// <summary>Puts the hero somewhere and gives the world time to notice.</summary>
    public void Walk(Vector2 place)
    {
        Hero.Place = place;
        Wait(0.1f);
    }

    public void Wait(float seconds)
    {
        for (float passed = 0f; passed < seconds; passed += 0.02f)
            World.Frame(0.02f);
    }

    public void Tap(Area area) => Tap(area.ScreenMiddle);

    /// <param name="seconds">How long the finger rests there.</param>
    public void Tap(Vector2 point, float seconds = 0.04f)
    {
        World.Touches.Down(1, point);
        Wait(seconds);
        World.Touches.Up(1, point);
        Wait(0.04f);
    }

    /// <summary>A thumb on the stick, for some time.</summary>
    public void PushStick(JoyStickDirection direction, float seconds)
    {
        var thumb = new Vector2(400, 400);
        Vector2 way = 90 * direction switch
        {
            JoyStickDirection.Left => -Vector2.UnitX,
            JoyStickDirection.Right => Vector2.UnitX,
            JoyStickDirection.Up => Vector2.UnitY,
            _ => -Vector2.UnitY,
        };
        World.Touches.Down(1, thumb);
        Wait(0.04f);
        World.Touches.Move(1, thumb + way);
        Wait(0.04f);
        World.Touches.Move(1, thumb + 1.05f * way);
        Wait(seconds);
        World.Touches.Up(1, thumb + 1.05f * way);
        Wait(0.04f);
    }

    public void Dispose() => player.Dispose();

    private void Start()
    {
        BuiltContent.AddTo(World);
        World.Scenes.LoadsAtOnce = true;
        Manager.owDataHolder = OWDataHolder.LoadDataFromResources()!;
        Player.gameSession = new GameSession();
        Player.currentEpisode = "E1";
    }
}
