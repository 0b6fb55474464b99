namespace Velbrand;

// Replace by the real ones.
public sealed partial class SecurityRoom
{
    public bool isLevelFinishedTrigger, levelDestructTrigger;
    public bool isComputer = true;
    public bool isHacked, keyRecieved;
    /// <summary>Shown while the hero stands at a locked computer.</summary>
    public Node? lightningBorder;

    /// <summary>It was hacked, and unlocks what waits for it; told with its own object.</summary>
    public event Action<Node>? OnTriggerPublished;

    public bool PlayerInEventSource
    {
        set => Open.Seam();
    }

    public bool isSideComputer;
    public EventSource? eventSource;
    public int hackSourceIndex;
    public HealthBar? healthBar;
    public Node? MainSystemAnimation;
    public Node[] effectedObjects = [];
    /// <summary>Doors that it unlocks.</summary>
    public List<Node> unlockedObjects = [];

    public void HackComputerForRelaunch() => Open.Seam();

    public void DisableLock()
    {
        Open.Seam();
        OnTriggerPublished?.Invoke(Node);
    }

    public void ResetComputer() => Open.Seam();

    public void InterruptHack() => Open.Seam();

    public void EnableFlashKeyLock(ECEnemyWithFlashDriveModal itemLock) => Open.Seam();
}
