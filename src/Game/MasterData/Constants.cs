/*
 * Gives fixed names to object and category codes, and to a few distances and durations. Other code
 * passes these names on, as Sneaking does when it asks with KNIFE whether a hand action can be
 * shown. The armory lists in GameConstants spell the same weapon codes out as text, so a code
 * changed here has to be changed there too. Some codes have two names, and the numbers follow no
 * grouping, so a kind of thing can't be told from a range of numbers.
 */
namespace Velbrand;

/// <summary>
/// The codes by which the catalogue, the saves and the server name things: "oc" and a number for a category, "o" and a
/// number for the thing itself.
/// </summary>
public static class Constants
{
    // Distances
    public const float PRIMARY_SCOPE_RANGE = 15f;
    /// <summary>An enemy can only aim at a hero who is nearer than this.</summary>
    public const float SECONDARY_SCOPE_RANGE = 22f;
    /// <summary>
    /// Equal to SECONDARY_SCOPE_RANGE in value only: nothing links the two, so changing one leaves
    /// the other at 22.
    /// </summary>
    public const float PLAYER_SHOOT_RANGE = 22f;

    // Seconds
    public const float HACK_PROGRESS_DURATION = 2f;
    public const float CAMERA_MOVE_DURATION = 1f;

    // Categories
    public const string SECURITY_ROOM_CATEGORY = "oc3";
    public const string ROOMS = "oc4";
    public const string DEFENCE_CATEGORY = "oc5";
    public const string RESOURCE_CATEGORY = "oc6";
    public const string DECORS = "oc7";
    public const string PORTALS_CATEGORY = "oc8";
    public const string GUARDS_CATEGORY = "oc9";
    public const string WEAPONS_CATEGORY = "oc10";
    public const string PVP_CATEGORY = "oc11";
    public const string BRIEFCASE_CATEGORY = "oc12";
    internal const string StoreCategory = "oc13";
    public const string QUESTS_CATEGORY = "oc14";
    public const string LEAGUES_CATEGORY = "oc15";
    public const string SPECIAL_PACKS_CATEGORY = "oc16";
    /// <summary>
    /// The numbers jump from oc16 to oc20 here, and again further down, so counting up does not
    /// list the categories.
    /// </summary>
    internal const string ColorCostsCategory = "oc20";
    internal const string CampaignLevelsCategory = "oc21";
    internal const string IntelPricesCategory = "oc22";
    public const string SPECIAL_ROOMS_CATEGORY = "oc23";
    public const string TIMELY_REWARDS_CATEGORY = "oc27";
    public const string SPINWHEEL_REWARDS_CATEGORY = "oc28";
    public const string GENERIC_QUESTS_CATEGORY = "oc30";
    public const string INGAME_QUESTS_CATEGORY = "oc31";
    public const string COLLECTIBLES_CATEGORY = "oc32";

    // Rooms and ways between them
    public const string SECURITY_ROOM = "o1";
    public const string ROOM_1x3 = "o4";
    public const string ROOM_2x2 = "o5";
    public const string LIFT = "o15";
    public const string STAIRCASE = "o16";
    public const string BALCONY = "o24";
    public const string BALCONYWL = "o25";
    public const string BALCONYBIG = "o26";
    public const string ROOM_GAS_CHAMBER_OBJ = "o243";
    public const string ROOM_ACID_CHAMBER_OBJ = "o244";

    // Devices
    public const string CAMERA = "o9";
    /// <summary>
    /// The same code as CAMERA, so a switch that has both names as cases does not compile.
    /// </summary>
    public const string CAMERA_CODE = "o9";
    /// <summary>
    /// Compare whole codes: "o10" begins with SECURITY_ROOM's "o1", and GRENNICK's "o100" begins
    /// with "o10", so a prefix test would mix them up.
    /// </summary>
    public const string SENTRY_GUN = "o10";
    public const string SENTRYGUN_CODE = "o10";
    public const string LASER_TRAP = "o11";
    public const string COMPUTER = "o13";
    public const string SERVER = "o14";
    public const string PREMIUM_COMPUTER = "o143";
    public const string PREMIUM_SERVER = "o144";
    public const string LASER_GROUND = "o195";
    public const string LASER_CROSS = "o196";
    public const string LASER_MOVING = "o197";
    public const string WALLTURRET_CODE = "o199";

    // Weapons and gear
    public const string KNIFE = "o59";
    public const string HAND_ACTIONS = "o60";
    public const string SHOE_KNIFE = "o61";
    /// <summary>The pistol.</summary>
    public const string GUN = "o88";
    /// <summary>
    /// With these names L7Armory, "o59,o89,o90,o92,o61", reads as KNIFE, UMBRELLAGUN,
    /// AUTOMATIC_RIFFLE, CUFFLINK_MINE and SHOE_KNIFE.
    /// </summary>
    public const string UMBRELLAGUN = "o89";
    public const string AUTOMATIC_RIFFLE = "o90";
    public const string ELECTRIC_LASSO = "o91";
    public const string CUFFLINK_MINE = "o92";
    public const string POISON_DART = "o93";
    public const string AR_GLASSES = "o94";
    public const string GRENADE = "o198";
    public const string ARMOR = "o242";

    // Guards
    public const string ENEMY = "o17";
    /// <summary>
    /// Shares its code with ENEMY, so a comparison with ENEMY matches this guard but not NORMAL2,
    /// which is "o116".
    /// </summary>
    public const string NORMAL1 = "o17";
    public const string NORMAL2 = "o116";
    public const string NORMAL3 = "o117";
    public const string NORMAL4 = "o118";
    public const string HADRIK = "o99";
    public const string GRENNICK = "o100";
    public const string OSLAN = "o101";
    public const string TAMSK = "o102";
    public const string VANTREL = "o103";
    public const string THESSIN = "o104";
    public const string ROBOTDOGS = "o105";
    /// <summary>
    /// Comes right after NORMAL4's "o118" without being one of the NORMAL codes.
    /// </summary>
    public const string WENDO = "o119";
    public const string DOGS = "o205";
    public const string IVREL = "o245";
    public const string THESSINYOUNG = "o247";
    public const string SNOWHENCHMAN = "o249";

    // Raids
    public const string PVP_COMPUTERS = "o63";
    public const string PVP_SERVERS = "o64";
    public const string PVP_PENALTY_SECURITYROOM = "o65";
    public const string SEARCH_COST_CODE = "o66";
    public const string DEATH_BONUS_CODE = "o67";
    /// <summary>
    /// Lies between GOLD_BRIEFCASE, "o71", and EPIC_BRIEFCASE, "o73", so a test from "o68" to "o73"
    /// would take it for a briefcase.
    /// </summary>
    public const string PVP_SECURITYROOM = "o72";

    // Rewards
    public const string WOODEN_BRIEFCASE = "o68";
    public const string LEATHER_BRIEFCASE = "o69";
    public const string SILVER_BRIEFCASE = "o70";
    public const string GOLD_BRIEFCASE = "o71";
    public const string EPIC_BRIEFCASE = "o73";
    public const string DAILYREWARDS_7 = "o148";
    public const string DAILYREWARDS_30 = "o176";
}
