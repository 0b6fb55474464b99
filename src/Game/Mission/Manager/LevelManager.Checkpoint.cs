namespace Velbrand;

// What the last checkpoint holds, and the way back to it.
public sealed partial class LevelManager
{
    /// <summary>A checkpoint was reached, in this run or before the mission was resumed.</summary>
    public bool HasActiveCheckPoint;
    public MissionCheckPoint? currentCheckPoint;
    /// <summary>Changed since the last checkpoint; a revive resets exactly these.</summary>
    public List<Node> levelObjectsFromCheckPoint = [];
    public List<ArmoryModel> levelArmoriesAtCheckPoint = [];
    public int currentLevelKeys;
    public int currentLevelUsb;
    public int currentLevelRetina;
    public int currentLevelDocs;
    public int playerArmorAtLevel;
    public int checkpointObjectiveIndex;

    /// <summary>Whoever changes its state tells it here, so that a revive can take it back.</summary>
    public void AddCheckPointData(Node levelObject)
    {
        if (!levelObjectsFromCheckPoint.Contains(levelObject))
            levelObjectsFromCheckPoint.Add(levelObject);
    }

    /// <summary>The hero lives again at the last checkpoint, and what changed since then is as it was.</summary>
    public void CreateNewPlayerFromCheckPoint() => Open.Seam();

    public void RestorePlayerPositionToCheckpoint() => Open.Seam();
}
