namespace Velbrand;

public static partial class GameConstants
{
    // What the hero carries in each chapter; he starts the first one unarmed.
    public const string L2Armory = "o59,o88,o61";
    public const string L2AArmory = "o59,o88";
    public const string L3Armory = "o59,o88,o61";
    public const string L4Armory = "o59,o88,o61,o89";
    public const string L5Armory = "o59,o88,o89,o198,o61";
    public const string L6Armory = "o59,o88,o61,o90";
    public const string L7Armory = "o59,o89,o90,o92,o61";
    public const string L8Armory = "o59,o90,o93,o198,o61";
    public const string L9Armory = "o59,o88,o89,o92,o61";
    public const string L10Armory = "o59,o61,o90,o89";

    /// <summary>Codes separated by commas; null for a level that brings no weapons of its own.</summary>
    public static string? ArmoryOf(string? level) => level switch
    {
        "L2" => L2Armory,
        "L2A" => L2AArmory,
        "L3" => L3Armory,
        "L4" => L4Armory,
        "L5" => L5Armory,
        "L6" => L6Armory,
        "L7" => L7Armory,
        "L8" => L8Armory,
        "L9" => L9Armory,
        "L10" => L10Armory,
        _ => null,
    };

    /// <summary>The localised description of a weapon; a space for anything else.</summary>
    public static string GetWeaponInfoForCode(string? objectCode) =>
        Weapons.Of(objectCode)?.Info is { } key ? LocalizationManager.Instance.GetText(key) : " ";

    /// <summary>The localised name of a weapon; empty for anything else, gear too.</summary>
    public static string GetWeaponNameForObjectCode(string? objectCode) =>
        Weapons.Of(objectCode) is { Type: not WeaponType.None, Name: { } key } ? LocalizationManager.Instance.GetText(key) : "";
}
