namespace Velbrand;

public sealed partial class OWDataRefiner
{
    /// <summary>The guard of the catalogue that gives an enemy his values. Story characters count as ordinary guards.</summary>
    public static string getEnemyCode(EnemyType enemyType) => GuardKinds.Of(enemyType).Code;

    public static string GetWeaponNameforStr(string abbreviation) => BluePrint(abbreviation).WeaponName;

    public static BluePrintModel.BluePrintType GetBluePrintModalForStr(string abbreviation) => BluePrint(abbreviation).Type;

    private static (string WeaponName, BluePrintModel.BluePrintType Type) BluePrint(string abbreviation) => abbreviation switch
    {
        "AR" => ("AUTOMATIC RIFLE", BluePrintModel.BluePrintType.AR),
        "K" => ("KNIFE", BluePrintModel.BluePrintType.knife),
        "P" => ("PISTOL", BluePrintModel.BluePrintType.pistol),
        "SK" => ("SHOE KNIFE", BluePrintModel.BluePrintType.shoeKnife),
        "UG" => ("UMBRELLA GUN", BluePrintModel.BluePrintType.umbrellaGun),
        "AG" => ("AUTOMATIC GUN", BluePrintModel.BluePrintType.automaticGun),
        "SD" => ("SLEEPING DART", BluePrintModel.BluePrintType.sleepDart),
        "CM" => ("CUFFLINK MINE", BluePrintModel.BluePrintType.cufflinkMine),
        "G" => ("GRENADE", BluePrintModel.BluePrintType.grenade),
        _ => ("", BluePrintModel.BluePrintType.None),
    };
}
