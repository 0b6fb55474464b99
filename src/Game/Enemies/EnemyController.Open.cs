namespace Velbrand;

// Replace by the real ones.
public sealed partial class EnemyController
{
    public List<EnemyPatrol> enemiesList = [];
    public List<int> deadEnemyIndicesForResume = [];

    public IEnumerator<Wait> LoadEnemies()
    {
        Open.Seam();
        yield break;
    }

    public bool CheckForcedShootEnemyAlive() => Open.Seam(false);

    public void DeleteEnemies() => Open.Seam();

    public void CreateBoundsForEnemies() => Open.Seam();

    public void EnableLevelFinishTrigger() => Open.Seam();

    public void CheckForWoodenBoxBoundariesAfterReload() => Open.Seam();

    public void RestoreAliveEnemiesHealth() => Open.Seam();

    public void DestroySpawnEnemiesAfterCheckPointReload() => Open.Seam();

    public void CheckAndDestroyVantrel() => Open.Seam();
}
