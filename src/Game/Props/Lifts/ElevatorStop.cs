namespace Velbrand;

/// <summary>Where a lift or stairway can be entered and left.</summary>
public sealed partial class ElevatorStop : Component
{
    public Clickable? upIcon, downIcon, openIcon;
    public Node? doorLockText, doorLockImage, doorUnlockImage;
    public TwoPanelDoor? door;
    /// <summary>Points that have to be used before it opens.</summary>
    public List<string> triggersList = [];
    public bool canOpenDoor = true;
    public bool isStaircase, isDarkEffect;
    public Elevator? elevator;
    /// <summary>Seconds of the step in or out.</summary>
    public float duration = 0.25f;
    public PlayerControl? player;
    public Vector3 playerStartPos;
    public CameraController? cameraController;
    public bool playerInside, stateChanging, playerOnCol;
    /// <summary>The level is entered here.</summary>
    public bool LevelEntryStop;
    /// <summary>Leads to the second part of the level.</summary>
    public bool truckPortal;
    /// <summary>Set going when the hero reaches the truck.</summary>
    public List<Node> EffectedObjects = [];

    /// <param name="action">"open", "up" or "down".</param>
    public void HandleInteraction(string action) => Open.Seam();

    public void OpenIconAnimCompleted() => Open.Seam();

    public void SetIconPositions() => Open.Seam();

    public void assignElevatorIcons() => Open.Seam();
}
