namespace Velbrand;

// Replace by the real ones.
public sealed partial class EnemyPatrol
{
    public bool skipRevive, patrolDisable, updateDisabled, triggersInProximity, ping, disableHUD, darkenScreen;
    public int id, dialogueIndex = -1;
    public float delayTime, hudAppearDelay;
    public EnemyProperties? propertiesComponent;

    public void CreateEnemyAfterCheckPoint() => Open.Seam();
}
