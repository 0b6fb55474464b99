namespace Velbrand;

// Replace by the real ones.
public sealed partial class SecurityRoom
{
    public bool isLevelFinishedTrigger, levelDestructTrigger;
    public bool isComputer = true;
    public int hackSourceIndex;
    public HealthBar? healthBar;
    public Node? MainSystemAnimation;
    public Node[] effectedObjects = [];
    /// <summary>Doors that it unlocks.</summary>
    public List<Node> unlockedObjects = [];

    public void HackComputerForRelaunch() => Open.Seam();

    public void ResetComputer() => Open.Seam();

    public void EnableFlashKeyLock(ECEnemyWithFlashDriveModal itemLock) => Open.Seam();
}
