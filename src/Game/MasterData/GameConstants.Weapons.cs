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
}
