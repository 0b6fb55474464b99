namespace Velbrand;

// Replace by the real ones.
public sealed partial class EnemyProperties : Component
{
    public bool hasKeyCard, hasFlashDrive, hasRetinaKey;
    public int enemyLevel;

    public void GetEnemyInfo() => Open.Seam();
}
