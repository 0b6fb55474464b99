namespace Velbrand;

/// <summary>
/// The registry and referee of one mission: all of its objects reach each other through it, and it decides how the mission ends.
/// </summary>
public sealed partial class LevelManager : Component
{
    private const string ObjectName = "LevelManager";

    [ThreadStatic] private static LevelManager? instance;

    // The people of the mission
    /// <summary>The hero; the mission loader sets him.</summary>
    public PlayerControl? playerController;
    /// <summary>The hero of the endless mode.</summary>
    public QVPlayerControl? qvPlayerController;
    public CameraController? cameraController;
    public MainDriver? mainDriver;
    public Joystick? JoyStickController;
    public SingleActionController? singleActionController;
    public MissionBaseLoader? missionBaseLoader;
    public TimeManager timeManager = null!;
    public InputController inputController = null!;
    public EnemyController enemyController = null!;
    public TriggersController unlockTriggersController = null!;
    public NarrativeController narrativeController = null!;
    /// <summary>The wiring lists; those of the layout once it is built.</summary>
    public ComponentsLoader componentLoader = null!;
    public ObjectiveController objectiveController = null!;
    /// <summary>The scenery that the logic pause holds.</summary>
    public EnvironmentalObjectsHandler environmentalObjectsHandler = new();
    public CustomGravityHandler customGravityHandler = null!;
    public LayerOrderSwitcher LayerOrderSwitcher = null!;

    /// <summary>The raid on another player's house; null in the campaign.</summary>
    internal RaidMission? raid;
    public SentryGunObjectsController? sentryGunObjectsController;
    public CameraObjectsController? cameraObjectsController;

    // The contents of the level
    /// <summary>The security computers.</summary>
    public SecurityRoom[] rooms = [];
    public CollectibleSafe[] safes = [];
    public CCCameraController[] cameras = [];
    public SentryGun[] sentryGuns = [];
    /// <summary>Objects that are being hacked.</summary>
    public List<Node> hackingObjects = [];
    /// <summary>Floors of the endless tower.</summary>
    public List<Node> floors = [];
    public int numberOfFloors;

    // What has happened so far
    public int enemiesKilled;
    public int stealthKills;
    public int computersHacked;
    public int playerDeathCount;
    public int numOfCCTVDetects;

    /// <summary>The mission is over, won or lost.</summary>
    public bool missionCompleted;
    /// <summary>The lesson about the glasses is running.</summary>
    public bool arTutorialEnabled;
    /// <summary>The layout is being edited: it has no characters.</summary>
    public bool EditorEnabled;

    // Places in the order of pictures, without and with the AR view
    public int normalLayerOrder;
    public int arLayerOrder = 38;

    public long leaderBoardScore;

    /// <summary>The manager of the open scene; null outside missions.</summary>
    public static LevelManager? Instance
    {
        get
        {
            if (instance is null || instance.Gone || !ReferenceEquals(instance.World, World.Current))
                instance = World.Current.Find(ObjectName)?.Get<LevelManager>();
            return instance;
        }
        set => instance = value;
    }

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public override void Created()
    {
        objectiveController = new ObjectiveController(() => mainDriver?.UpdateHintText());
        customGravityHandler = new CustomGravityHandler();
        LayerOrderSwitcher = new LayerOrderSwitcher(normalLayerOrder, arLayerOrder);

        timeManager = GameManager.Instance.timeManager;
        inputController = Node.GetOrAdd<InputController>();
        enemyController = Node.GetOrAdd<EnemyController>();
        unlockTriggersController = Node.GetOrAdd<TriggersController>();
        componentLoader = Node.GetOrAdd<ComponentsLoader>();
        narrativeController = Node.GetOrAdd<NarrativeController>();

        if (GameManager.Instance.levelStates.LevelType == LOADED_LEVEL_TYPE.PVP)
            RaidMission.TakeOver(this);
        Begin();
    }

    public override void Enabled()
    {
        environmentalObjectsHandler.OnEnable();
        if (cameraController is not { } camera)
            return;
        camera.OnEnterARMode += LayerOrderSwitcher.OnEnterAR;
        camera.OnExitARMode += LayerOrderSwitcher.OnExitAR;
    }

    public override void Disabled()
    {
        environmentalObjectsHandler.OnDisable();
        if (cameraController is not { } camera)
            return;
        camera.OnEnterARMode -= LayerOrderSwitcher.OnEnterAR;
        camera.OnExitARMode -= LayerOrderSwitcher.OnExitAR;
    }

    public override void FirstFrame()
    {
        Later(0.5f, CheckSecurityRooms);
        enemiesKilled = stealthKills = playerDeathCount = computersHacked = 0;
        carriedAtCheckPoint = default;
        levelObjectsFromCheckPoint = [];
        levelArmoriesAtCheckPoint = [];
        missionBaseLoader = World.FindFirst<MissionBaseLoader>();
        timeManager.Resume();
        AddLevelArmory();
        hackingObjects = [];
        GameManager manager = GameManager.Instance;
        // A run in the tower leaves the player's last chapter as it was.
        AnalyticsManager.FireAnalyticsEvent((manager.isInfiniteLevel ? Tower.Name : manager.currentLevelCode) + "_start", null);
    }

    public override void PhysicsStep()
    {
        customGravityHandler.UpdateGravity();
        CatchWhoFallsOut();
    }

    public override void Destroyed()
    {
        // The clock belongs to the whole game: its countdown would end the next mission.
        StopCountdown();
        playerController?.Node.Destroy();
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    /// <summary>Finds the devices of the level: computers, safes, cameras and guns.</summary>
    public void CheckSecurityRooms()
    {
        rooms = [.. World.FindAll<SecurityRoom>()];
        safes = [.. World.FindAll<CollectibleSafe>()];
        cameras = [.. World.FindAll<CCCameraController>()];
        sentryGuns = [.. World.FindAll<SentryGun>()];
    }

    public void ReturnToMainMenu() => GameManager.Instance.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);

    /// <summary>The lesson between the second and the third chapter, when it was requested.</summary>
    public void LoadLevel2A()
    {
        GameManager manager = GameManager.Instance;
        if (!manager.isLevel2ATutorial)
            return;
        manager.LoadScene(SceneNames.Mission, "Level2A", LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, LoadTime.Mission);
        manager.currentLevelCode = Player.currentLevel = "L2A";
    }
}
