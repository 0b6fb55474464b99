using System.Security.Cryptography;
using System.Text;

namespace Velbrand;

// The master data: the stored copy if it is current, otherwise a new one from the server.
public sealed partial class OWApiHandler
{
    private const string SwitchedKey = "LanguageSwitched", VersionFile = "GameInfo/version.txt";
    private const int ShortestGameInfo = 6;

    private static OWDataHolder MasterData
    {
        set => GameManager.Instance.owDataHolder = value;
    }

    public void CheckAndDownloadGameInfo()
    {
        if (!IsStoredGameInfoCurrent())
        {
            DownloadGameInfo();
            return;
        }
        ReadGameInfo();
        CheckAndDownloadSession();
    }

    public void DownloadGameInfo()
    {
        if (InternetValidator.Instance.IsReachable)
            StartRoutine(DownloadingGameInfo());
        else
            ReportNoInternet(APIStatus.DOWNLOAD_GAMEINFO_FAILED);
    }

    public IEnumerator<Wait> DownloadingGameInfo()
    {
        WebRequest request = Get("/game-info/download.json", ("username", Username), ("language", LocalizationManager.Instance.GetCurrentLanguage()));
        yield return Wait.For(request);
        // An archive without announcements means that there are none any more.
        bool isThere = request.Error.Length == 0 && Unpack(request.Bytes, "Zip/gameInfo.zip", "GameInfo", "GameInfo.json", null,
            optional: [Path.GetFileName(OffersController.Document), Path.GetFileName(VersionFile)]);
        // Of several servers behind one address, another one may have answered, with older master data.
        if (isThere && GameFiles.Persistent.Exists(VersionFile))
            serverGameInfoVersion = GameFiles.Persistent.ReadText(VersionFile);
        OWStatusCallback(isThere ? APIStatus.DOWNLOAD_GAMEINFO_SUCCESS : APIStatus.DOWNLOAD_GAMEINFO_FAILED);
    }

    public void ReadGameInfo() => MasterData = OWDataHolder.LoadSavedData();

    /// <summary>Reads what an earlier launch of this version has stored, or what the game was delivered with.</summary>
    private void ReadStoredGameInfo()
    {
        if (Utility.CanPlayOffline() && User.gameVersion == GameManager.Instance.currentGameVersion)
        {
            ReadGameInfo();
            return;
        }
        // From the next launch on, what another version has stored would pass for this one's.
        GameFiles.Persistent.Delete(SavedFiles.Catalogue);
        // A find in a mission stores the delivered ones, which would pass for the server's.
        User.gameInfoVersion = "";
        ReadLocalGameInfo();
    }

    public void ReadLocalGameInfo() => MasterData = OWDataHolder.LoadDataFromResources() ?? new();

    /// <summary>Without a server the delivered master data takes the place of a download, once for each version of it.</summary>
    private void LaunchWithoutServer()
    {
        serverGameInfoVersion = VersionOf(World.Resources.Load<string>("DataFiles/RefinedGameInfo") ?? "");
        if (IsStoredGameInfoCurrent())
        {
            ReadGameInfo();
        }
        else
        {
            ReadLocalGameInfo();
            OWDataHolder.SaveToFile(GameManager.Instance.owDataHolder);
            NoteGameInfo();
        }
        OWStatusCallback(APIStatus.READYTO_LAUNCH_GAME);
    }

    private void RefineGameInfo()
    {
        // A document that cannot be used is not better the second time. Its version is not noted: the next launch looks again.
        if (GameManager.Instance.owDataRefiner.RefineGameInfo())
        {
            NoteGameInfo();
        }
        else
        {
            ReadStoredGameInfo();
            OWDataRefiner.ReadSupportedVersions(GameManager.Instance.owDataHolder);
        }
        CheckAndDownloadSession();
    }

    private bool IsStoredGameInfoCurrent() => GameFiles.Persistent.Length(SavedFiles.Catalogue) >= ShortestGameInfo
        && serverGameInfoVersion == User.gameInfoVersion
        && Preferences.Player.Int(SwitchedKey) != 1
        && User.currentLanguage == LocalizationManager.Instance.GetCurrentLanguage()
        && User.gameVersion == GameManager.Instance.currentGameVersion;

    /// <summary>An older copy takes the place of damaged master data, and nothing that of damaged news. Neither may pass for what the server has sent.</summary>
    private static void ForgetDamagedGameInfo()
    {
        if (!OWDataHolder.IsSavedDataWhole || !GameFiles.Persistent.IsWhole(OffersController.Document, JsonRecord.IsSound))
            User.gameInfoVersion = "";
    }

    private void NoteGameInfo()
    {
        User.gameInfoVersion = serverGameInfoVersion;
        User.currentLanguage = LocalizationManager.Instance.GetCurrentLanguage();
        Preferences.Player.Set(SwitchedKey, 0);
        // The launch of a retired version ends here. Taken back, the old master data would pass for those that are stored.
        UserInfo.SaveToFile(User);
    }

    /// <summary>Stores and unpacks a downloaded archive; false when it is invalid or lacks the expected file.</summary>
    internal static bool Unpack(byte[] archive, string path, string folder, string? needed, string[]? only, string[]? optional = null)
    {
        GameFiles.Persistent.WriteBytes(path, archive);
        return Archive.Unpack(GameFiles.Persistent, path, folder, needed, only, optional);
    }

    private static string VersionOf(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..16];
}
