namespace Velbrand;

public static partial class GameConstants
{
    /// <summary>Base address of the back end, over HTTPS. Empty where the game is played without one.</summary>
    public static readonly string ORRINWELL_URL = Environment.GetEnvironmentVariable("VELBRAND_SERVER") ?? "";

    public const string OW_EXTENSION = "/api";
    public const string VERSION = "/v1";
    public const string GAME_CODE = "/velbrand-apr8";
    public const string AnalyticsUrl = "";

    private static string s_urlPrefix = "";

    /// <summary>What every request to the back end begins with.</summary>
    public static string URL_PREFIX
    {
        get
        {
            if (s_urlPrefix.Length == 0)
                s_urlPrefix = ORRINWELL_URL + OW_EXTENSION + VERSION + GAME_CODE;
            return s_urlPrefix;
        }
    }
}
