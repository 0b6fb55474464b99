namespace Velbrand;

public static partial class GameConstants
{
    private static readonly Setting<string> server = new(AddressIn("VELBRAND_SERVER") ?? "");
    private static readonly Setting<string> wordFilter = new(AddressIn("VELBRAND_WORD_FILTER") ?? server.Value);
    private static readonly Setting<string> support = new(AddressIn("VELBRAND_SUPPORT") ?? "");

    /// <summary>Base address of the back end, over HTTPS. Empty where the game is played without one.</summary>
    public static string ORRINWELL_URL
    {
        get => server.Value;
        internal set => server.Value = value;
    }

    /// <summary>Address of the service that finds offensive words in names, by default the back end. Empty: there is none.</summary>
    public static string WORD_FILTER_URL
    {
        get => wordFilter.Value;
        internal set => wordFilter.Value = value;
    }

    /// <summary>Support address for players, if there is no server that takes their messages.</summary>
    public static string SUPPORT_MAIL
    {
        get => support.Value;
        internal set => support.Value = value;
    }

    public const string OW_EXTENSION = "/api";
    public const string VERSION = "/v1";
    public const string GAME_CODE = "/velbrand-apr8";
    public const string AnalyticsUrl = "";

    /// <summary>What every request to the back end begins with.</summary>
    public static string URL_PREFIX => ORRINWELL_URL + OW_EXTENSION + VERSION + GAME_CODE;

    /// <summary>In the Windows prompt, quotes and the blank in "set VELBRAND_SERVER=… &amp;&amp; Velbrand" become part of the address.</summary>
    internal static string? AddressIn(string variable) => Environment.GetEnvironmentVariable(variable)?.Trim(' ', '"').TrimEnd('/');
}
