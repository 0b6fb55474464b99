/*
 * Holds the switches, limits, durations and names that other code reads; it takes no step of the
 * game itself. The switches are static readonly fields, read at run time, except REMOVE_DASH,
 * which is a const like the numbers. The compiler copies a const into the code that uses it, so a
 * changed one reaches another assembly only when that is rebuilt. REQUEST_TIMEOUT can change while
 * the game runs. LocalizationManager chooses among the language codes and joins one to a path to
 * find its pack.
 */
namespace Velbrand;

/// <summary>The switches of this build and the numbers that are fixed in code.</summary>
public static partial class GameConstants
{
    /// <summary>
    /// Backs REQUEST_TIMEOUT, which starts at 20 seconds and can be set only from within this
    /// assembly.
    /// </summary>
    private static readonly Setting<float> patience = new(20f);

    // The mission and the menus
    public static readonly bool UNLOCK_WEAPONS_SEQUENTIALLY = true;
    public static readonly bool SKIP_TUTORIAL = true;
    public static readonly bool SKIP_NARRATIVE = true;
    public static readonly bool SKIP_INTRO = false;
    public static readonly bool ENABLE_MAP_LEVEL_LOCK_SYSTEM = false;
    public static readonly bool UNLOCK_ALL_WEPAONS = false;
    public static readonly bool DOUBLE_TAP = false;
    /// <summary>
    /// Being a const, it is settled at compile time: code that runs only when it is true counts as
    /// unreachable.
    /// </summary>
    public const bool REMOVE_DASH = false;

    // The base builder and its store
    public static readonly bool SAVE_BASE_WITHOUT_PLAYING = false;
    public static readonly bool PURCHASE_ALL_ITEMS_IN_BASE_BUILDER = false;

    // Data, saves and the server
    public static readonly bool ALLOW_OFFLINE_LAUNCH = true;
    public static readonly bool ALLOW_LOCAL_GAMEINFO = false;
    public static readonly bool FILE_ENCRYPTION_ENABLED = false;
    /// <summary>
    /// While this is false, LoadUsingSystemLanguage goes by the device's locale; true makes it take
    /// currentLanguage from the loaded UserInfo.
    /// </summary>
    public static readonly bool LANGUAGE_SWITCH = false;
    public static readonly bool ANALYTICS_LOG = false;
    public static readonly bool PUSH_DR_CHEAT = true;

    // Development
    public static readonly bool DEVELOPEMENT = false;
    public static readonly bool LEVEL_EDITOR = false;
    public static readonly bool VIDEO_RECORD = false;
    public static readonly bool CHEAT_BUILD = false;
    public static readonly bool RESET_BUILD = false;

    // Seconds
    public static float REQUEST_TIMEOUT
    {
        get => patience.Value;
        internal set => patience.Value = value;
    }

    public const float PVP_REQUEST_TIMEOUT = 60f;
    /// <summary>
    /// 24 × 60 × 60 seconds, one full day.
    /// </summary>
    public const int AMMO_BUY_TIMEOUT = 86400;
    public const int DAILY_REWARDS_TIME = 86400;
    public const float TAP_TIME = 0.3f;
    public const float BURN_DURATION = 2f;
    public const float DPS_INTERVAL = 1f;
    public const float CHAIN_EXPLOSION_DELAY = 0.15f;

    // Seconds between two shots of a burst
    public const float MINIGIN_ROF = 0.1f;
    /// <summary>
    /// An interval, not a rate, so a smaller number fires faster: 0.15 gives about 6.7 shots a
    /// second, 0.12 about 8.3.
    /// </summary>
    public const float ZUVEK_RIFLE_ROF = 0.15f;
    public const float SENTRY_ROF = 0.15f;
    public const float TURRET_ROF = 0.12f;

    // Health bars: red below this share, drawn in pieces of this size
    public const float LOW_HEALTH_FILL_THRESHOLD = 0.3f;
    public const float HEALTH_SPLIT_THRESHOLD = 150f;

    // Score of a mission
    public const int TIMEBONUS = 1000;
    public const int DEATHMULTIPLIER = 10;
    public const int CCTVMULTIPLIER = 10;
    public const int HEALTHBONUS = 50;

    // The store
    /// <summary>How much dearer each refill of a weapon makes the next.</summary>
    public const float AMMO_MULTIPLAYER = 1.5f;
    public const int ONE_ONE_ROOMS_COUNT = 2;
    public const int ONE_TWO_ROOMS_COUNT = 2;
    public const int ONE_THREE_ROOMS_COUNT = 0;
    public const int TWO_TWO_ROOMS_COUNT = 1;
    public const int TWO_THREE_ROOMS_COUNT = 0;
    public const int THREE_THREE_ROOMS_COUNT = 0;
    public const int LEVELS_UPGRADE_LIMIT = 5;
    public const int SECURITY_ROOM_UPGRADE_LIMIT = 5;

    public const int LAST_CHAPTER = 10;
    public const int INFINITE_LIFES = 3;
    public const int JOYSTICK_INVISIBLE_LEVEL = 4;

    // Languages: their files in content/texts
    public const string ENGLISH = "en";
    public const string SPANISH = "es";
    public const string CHINESE = "zh";
    public const string FRENCH = "fr";
    public const string GERMAN = "de";
    /// <summary>
    /// PackFor has no case for this code, so a locale such as "it_it" gets English.
    /// </summary>
    public const string ITALIAN = "it";
    public const string RUSSIAN = "ru";
    public const string PORTUGUES = "pt";
    public const string KOREAN = "ko";
    public const string JAPANESE = "ja";
    public const string TURKISH = "tr";
    public const string LOCALIZATION_CSV_FILE_PATH = "DataFiles/Localisation/All";
    /// <summary>
    /// LoadLanguage adds a slash and the code: "DataFiles/Localisation/fr" is then read by
    /// BuiltInDocuments from "texts/fr.json".
    /// </summary>
    public const string LOCALIZATION_REFINED_FILES_PATH = "DataFiles/Localisation";

    public const string FILE_FORMAT = "json";
}
