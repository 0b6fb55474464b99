/*
 * Turns the gunman's kind into a catalogue code when created; GetEnemyInfo then uses that code to
 * fetch his lives and shot damage at level 1. The kind must be set before Created runs, and
 * Created must run before GetEnemyInfo.
 */
namespace Velbrand;

/// <summary>The kind of a gunman in the endless tower, and his numbers from the catalogue.</summary>
public sealed class QVEnemyProperties : Component
{
    public QVEnemyType currentEnemyType;
    public string? objectCode;
    public int lives, playerDamage, kickDamage;

    public override void Created()
    {
        objectCode = currentEnemyType switch
        {
            QVEnemyType.kNormal1 => Constants.NORMAL1,
            QVEnemyType.kNormal2 => Constants.NORMAL2,
            QVEnemyType.kNormal3 => Constants.NORMAL3,
            QVEnemyType.kNormal4 => Constants.NORMAL4,
            QVEnemyType.kHadrik => Constants.HADRIK,
            QVEnemyType.kTamsk => Constants.TAMSK,
            QVEnemyType.kOslan or QVEnemyType.kOslan2 => Constants.OSLAN,
            QVEnemyType.kGrennick1 or QVEnemyType.kGrennick2 => Constants.GRENNICK,
            _ => objectCode,
        };
    }

    /// <summary>
    /// Without a row the numbers stay as they were. kickDamage is not taken from the row.
    /// </summary>
    public void GetEnemyInfo()
    {
        const int firstLevel = 1;
        if (GameManager.Instance.owDataHolder.GetUpgradeInfoForEntity(Constants.GUARDS_CATEGORY, objectCode ?? "", firstLevel) is { } row)
            (lives, playerDamage) = (row.health, row.damage);
    }
}
