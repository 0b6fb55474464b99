namespace Velbrand;

/// <summary>
/// Runs a mission on its interface: its start, cut-scenes, countdowns, banners and counters. All other code in the mission reaches it through the
/// level manager. The loader calls <see cref="InitMainDriver"/> when the level is built, the loading overlay then <see cref="LevelStart"/>.
/// </summary>
public sealed partial class MainDriver : Component
{
    public Canvas canvas = null!;
    public Camera? mainCamera, arCamera;

    /// <summary>The hero, from the moment the level is built.</summary>
    public PlayerControl? player;

    /// <summary>Points at something in the level that a lesson is about.</summary>
    public Node? worldArrow;

    /// <summary>An alarm has brought guards in this mission.</summary>
    public bool alarmsTriggered;

    /// <summary>Time left until a hacked computer ends the mission.</summary>
    public Label? levelCountdown;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Session => Manager.gameSessionHandler;

    private static LevelManager? Mission => LevelManager.Instance;

    private static DialogueController? Dialogues => DialogueController.instance;

    public override void FirstFrame()
    {
        Manager.timeManager.Pace = 1;
        player = null;
        alarmsTriggered = false;
        (collectedIntel, collectedXp, collectedBadges) = (0, 0, 0);
        ResetCameraProgress();
        // The controls come at the end of the first dialogue.
        Dialogues?.DisableHUD();
        if (Manager.sceneLoadingPanel is { } overlay)
            overlay.LevelLoadCompleted += LevelStart;
    }

    public void InitMainDriver()
    {
        if (Manager.isInfiniteLevel)
        {
            InitMainDriverForEndLessArcade();
            return;
        }
        player = Mission?.playerController;
        if (player is { } hero)
        {
            hero.OnEnterCombatMode += EnterCombatMode;
            hero.OnExitCombatMode += ExitCombatMode;
        }
        detection.CameraDetectionProgressbar.Active = false;
        exitButton.Node.Active = true;
        glasses.Prepare(Mission?.cameraController);
        refreshLockables(false);
    }

    public override void EachFrame()
    {
        // The player may have switched to another window while the mission was loading.
        if (Manager.IsAway && CanPause)
            OpenPauseMenu();
        // Nothing can be lost once the mission is over.
        if (Mission is not { playerController: not null, missionCompleted: false, timeManager.IsPaused: false } || player is not { } hero)
            return;
        countdown.Run();
        detection.Run(hero);
    }

    public override void Destroyed()
    {
        if (Manager?.sceneLoadingPanel is { } overlay)
            overlay.LevelLoadCompleted -= LevelStart;
        // The mission may close while the player is in another window.
        Manager?.timeManager.LetTimersGo(this);
        if (player is { } hero)
        {
            hero.OnEnterCombatMode -= EnterCombatMode;
            hero.OnExitCombatMode -= ExitCombatMode;
        }
    }
}
