namespace Velbrand;

/// <summary>
/// Exists as long as the program, through every change of scene. It knows the level being played, and holds the services that all
/// parts of the game share.
/// </summary>
public sealed partial class GameManager : Component
{
    internal const string ObjectName = "GameManager";

    [ThreadStatic] private static GameManager? m_Instance;

    /// <summary>The manager of the running world, made on demand. Null once the program quits.</summary>
    public static GameManager Instance
    {
        get
        {
            if (!ReferenceEquals(m_Instance?.World, World.Current))
                m_Instance = World.Current.Find(ObjectName)?.Get<GameManager>() ?? Make();
            return applicationIsQuitting ? null! : m_Instance!;
        }
    }

    /// <summary>The manager was destroyed. Components that are destroyed after it cannot use it.</summary>
    public static bool applicationIsQuitting => m_Instance is { Gone: true } manager && ReferenceEquals(manager.World, World.Current);

    /// <summary>The master data in use.</summary>
    public OWDataHolder owDataHolder = new();
    public TimeManager timeManager = null!;

    internal Dictionary<string, Weapon> weapons => field ??= Weapons.Read(World.Resources);

    public override void Created()
    {
        if (!ReferenceEquals(Instance, this))
        {
            // The first scene was opened again: the existing manager repeats the launch.
            Node.Destroy();
            // A manager that was created in another scene has not launched yet.
            Instance.isFirstScene = isFirstScene;
            Instance.ReinitialiseTheGame();
            return;
        }
        Node.Persist();
        timeManager = AddComponent<TimeManager>();
        AddComponent<Keyboard>();
        World.Interface.ButtonClicked += TapSound.Play;
        // Without a launch nothing would end the loading.
        IsLoading = isFirstScene;
        sceneSwitcher.OnLevelLoaded += GameSceneLoaded;
        sceneSwitcher.OnLevelLoaded += OnBaseLoaded;
        sceneSwitcher.OnLevelLoaded += KeepModeOfMission;
    }

    public override void FirstFrame()
    {
        if (isFirstScene)
            StartRoutine(Init());
    }

    public override void EachFrame()
    {
        CountActiveTime();
        TellOfFiles();
    }

    /// <summary>The component of that type on the manager's object, added when it is missing.</summary>
    public T AddComponent<T>() where T : Component, new() => Node.GetOrAdd<T>();

    private static GameManager Make() => new Node(ObjectName).Add<GameManager>();
}
