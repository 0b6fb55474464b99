namespace Velbrand;

// Replace by the real ones.
public sealed partial class EnemyPatrol
{
    public bool skipRevive;
    public EnemyProperties? propertiesComponent;

    public void CreateEnemyAfterCheckPoint() => Open.Seam();
}
