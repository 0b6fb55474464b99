namespace Velbrand;

public partial class BluePrintModel
{
    public enum BluePrintType
    {
        None = 0,
        Orange = 1,
        Blue = 2,
        Red = 3,
        Yellow = 4,
        knife = 5,
        pistol = 6,
        AR = 7,
        shoeKnife = 8,
        umbrellaGun = 9,
        automaticGun = 10,
        cufflinkMine = 11,
        sleepDart = 12,
        grenade = 13,
        armor = 14,
    }

    /// <summary>The type with exactly this name. Plans for armour cannot be found this way.</summary>
    public static BluePrintType TypeNamed(string? type) =>
        Enum.TryParse(type, out BluePrintType known) && known.ToString() == type && known != BluePrintType.armor ? known : BluePrintType.None;
}
