namespace Velbrand;

/// <summary>The registry and referee of one mission: all of its objects reach each other through it.</summary>
public sealed partial class LevelManager : Component
{
    private const string ObjectName = "LevelManager";

    [ThreadStatic] private static LevelManager? instance;

    /// <summary>The hero, and his view.</summary>
    public PlayerControl? playerController;
    public CameraController? cameraController;
    /// <summary>The hero of the endless mode.</summary>
    public QVPlayerControl? qvPlayerController;

    /// <summary>The scenery that the logic pause holds.</summary>
    public EnvironmentalObjectsHandler environmentalObjectsHandler = new();

    /// <summary>The mission is over, won or lost.</summary>
    public bool missionCompleted;

    /// <summary>The one of the open scene; null outside of missions.</summary>
    public static LevelManager? Instance
    {
        get
        {
            if (instance == null || !ReferenceEquals(instance.World, World.Current))
                instance = World.Current.Find(ObjectName)?.Get<LevelManager>();
            return instance;
        }
        set => instance = value;
    }

    public override void Enabled() => environmentalObjectsHandler.OnEnable();

    public override void Disabled() => environmentalObjectsHandler.OnDisable();
}
