using System.Security.Cryptography;
using System.Text;

namespace Velbrand;

/// <summary>
/// The device's record of its player: his ids on the server, his settings, and the marks of a first launch. It has its own file,
/// so it survives when the session is replaced.
/// </summary>
public sealed class UserInfo
{
    private const int ShortestText = 6;

    private static readonly SavedForm<UserInfo> Form = new SavedForm<UserInfo>()
        .Text("thirdPartyUDId", u => ref u.thirdPartyUDId)
        .Text("owUDID", u => ref u.owUDID)
        .Text("owUDIDBackUP", u => ref u.owUDIDBackUP)
        .Text("idfa", u => ref u.idfa!)
        .Text("profileName", u => ref u.profileName)
        .Text("gameVersion", u => ref u.gameVersion)
        .Text("gameInfoVersion", u => ref u.gameInfoVersion)
        .Text("gameLaunchTimeStamp", u => ref u.gameLaunchTimeStamp)
        .Int("sessionNumber", u => ref u.sessionNumber)
        .Int("sessionSaveNumber", u => ref u.sessionSaveNumber)
        .Int("userGameLevel", u => ref u.userGameLevel)
        .Int("pvpBotBattleCount", u => ref u.pvpBotBattleCount)
        .Flag("musicOn", u => ref u.musicOn)
        .Flag("soundOn", u => ref u.soundOn)
        .Flag("vibrationOn", u => ref u.vibrationOn)
        .Flag("freeIntelCollected", u => ref u.freeIntelCollected)
        .Int("currentLevel", u => ref u.currentLevel)
        .Flag("trajectroyReversed", u => ref u.trajectroyReversed)
        .Flag("isOfflineModeInPreviousLaunch", u => ref u.isOfflineModeInPreviousLaunch)
        .Text("currentLanguage", u => ref u.currentLanguage)
        .Long("videoWatchedtime", u => ref u.videoWatchedtime)
        .Int("videoWatchedCount", u => ref u.videoWatchedCount)
        .Flag("storyboardAnimShown", u => ref u.storyboardAnimShown)
        .Flag("firstLaunch", u => ref u.firstLaunch)
        .Flag("firstLevelTutorialFinished", u => ref u.firstLevelTutorialFinished)
        .Flag("secondLevelTutorialFinished", u => ref u.secondLevelTutorialFinished)
        .Flag("cheatStatus", u => ref u.cheatStatus)
        .Flag("isChanging", u => ref u.isChanging);

    /// <summary>The user id that the server gave, and those of <see cref="EarlierPlayers"/>.</summary>
    public string owUDID = "";
    public string owUDIDBackUP = "";
    /// <summary>Advertising id; this game has none.</summary>
    public string? idfa;
    /// <summary>The player's id at the social service. When it is set, the server uses it as his id.</summary>
    public string thirdPartyUDId = "";
    public string profileName = "";
    public string gameVersion = "";
    /// <summary>Version of the stored master data.</summary>
    public string gameInfoVersion = "";
    public string gameLaunchTimeStamp = "";
    public string currentLanguage = GameConstants.ENGLISH;
    /// <summary>Launches, and saves since the last one.</summary>
    public int sessionNumber;
    public int sessionSaveNumber;
    public int userGameLevel = 1;
    /// <summary>This device; never saved.</summary>
    public string udid = Device.Identifier;
    public int pvpBotBattleCount;
    public bool musicOn = true;
    public bool soundOn = true;
    public bool vibrationOn = true;
    public bool trajectroyReversed = true;
    public bool isOfflineModeInPreviousLaunch;
    public bool freeIntelCollected;
    public bool storyboardAnimShown;
    /// <summary>The chapter that the main menu shows first, from 0.</summary>
    public int currentLevel;
    public long videoWatchedtime;
    public int videoWatchedCount;
    /// <summary>While set, a launch goes straight into the first mission.</summary>
    public bool firstLaunch = true;
    public bool firstLevelTutorialFinished;
    public bool secondLevelTutorialFinished;
    /// <summary>Developer setting: no damage taken, no ammunition used.</summary>
    public bool cheatStatus;

    /// <summary>
    /// Another player's session is taking the place of the one here. If the power fails meanwhile, it may be that of either: the next launch
    /// takes the one that the server has.
    /// </summary>
    internal bool isChanging;

    /// <summary>The player's id on the server; empty before the first login.</summary>
    internal string ServerName => thirdPartyUDId.Length > 0 ? thirdPartyUDId : owUDID;

    /// <summary>
    /// Ids of players who had no social id when another one came, the last one first. There are two after a visitor has deleted his account
    /// elsewhere: his progress stayed here without a name, and may be what somebody plays on with.
    /// </summary>
    internal string[] EarlierPlayers
    {
        get => owUDIDBackUP.Split(',', StringSplitOptions.RemoveEmptyEntries);
        set => owUDIDBackUP = string.Join(',', value);
    }

    /// <summary>A name that gives no access to the account; empty before the first login. The server can match it.</summary>
    internal string PublicId => owUDID.Length > 0 ? Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(owUDID)))[..16] : "";

    private static string FilePath => Utility.DataPathWithDirectory("LocalDB") + "/UserInfo.json";

    public static implicit operator JsonRecord(UserInfo user) => Form.Write(user);

    public static explicit operator UserInfo(JsonRecord json) => Form.Read(json, new UserInfo());

    /// <summary>The record of this device; a new one when it is missing or unreadable.</summary>
    public static UserInfo LoadFromFile() =>
        SavedText.Read(FilePath, "owUDID") is { Length: >= ShortestText } text ? (UserInfo)JsonRecord.Parse(text) : new UserInfo();

    /// <summary>Always plain text.</summary>
    public static void SaveToFile(UserInfo user) => GameFiles.Persistent.WriteText(FilePath, ((JsonRecord)user).ToString());

    public void SetDeafults() => idfa = "";

    /// <summary>The switches belong to the computer, whoever plays there.</summary>
    internal void TakeSettings(UserInfo other) => (musicOn, soundOn, vibrationOn, trajectroyReversed)
        = (other.musicOn, other.soundOn, other.vibrationOn, other.trajectroyReversed);
}
