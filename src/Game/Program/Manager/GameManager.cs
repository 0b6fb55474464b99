namespace Velbrand;

/// <summary>
/// Lives as long as the program and survives every change of scene. It knows what is being played and holds the services
/// that all parts of the game share.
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

    /// <summary>The manager has gone: what ends after it must do without.</summary>
    public static bool applicationIsQuitting => m_Instance is { Gone: true } manager && ReferenceEquals(manager.World, World.Current);

    /// <summary>The master data in use.</summary>
    public OWDataHolder owDataHolder = new();
    public TimeManager timeManager = null!;

    internal Dictionary<string, Weapon> weapons => field ??= Weapons.Read(World.Resources);

    public override void Created()
    {
        if (!ReferenceEquals(Instance, this))
        {
            // Back in the first scene: the manager that lives already launches again.
            Node.Destroy();
            // One that began elsewhere has never launched.
            Instance.isFirstScene = isFirstScene;
            Instance.ReinitialiseTheGame();
            return;
        }
        Node.Persist();
        timeManager = AddComponent<TimeManager>();
        AddComponent<Keyboard>();
        World.Interface.ButtonClicked += TapSound.Play;
        // One that was made on demand has no launch before it, so nothing would end the loading.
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
