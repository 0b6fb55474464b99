namespace Velbrand;

/// <summary>What a gunman of the endless mode is, and his numbers from the catalogue.</summary>
public sealed class QVEnemyProperties : Component
{
    private const string Guards = "oc9";

    public QVEnemyType currentEnemyType;
    public string? objectCode;
    public int lives, playerDamage, kickDamage;

    public override void Created()
    {
        objectCode = currentEnemyType switch
        {
            QVEnemyType.kNormal1 => "o17",
            QVEnemyType.kNormal2 => "o116",
            QVEnemyType.kNormal3 => "o117",
            QVEnemyType.kNormal4 => "o118",
            QVEnemyType.kHadrik => "o99",
            QVEnemyType.kTamsk => "o102",
            QVEnemyType.kOslan or QVEnemyType.kOslan2 => "o101",
            QVEnemyType.kGrennick1 or QVEnemyType.kGrennick2 => "o100",
            _ => objectCode,
        };
    }

    public void GetEnemyInfo()
    {
        const int firstLevel = 1;
        if (GameManager.Instance.owDataHolder.GetUpgradeInfoForEntity(Guards, objectCode ?? "", firstLevel) is { } row)
            (lives, playerDamage) = (row.health, row.damage);
    }
}
