namespace Velbrand;

/// <summary>The paths of the files in the player's folder.</summary>
internal static class SavedFiles
{
    /// <summary>A player's session and his two bases, here and in the archives of the server.</summary>
    public const string Session = "GameSession.json", Base = "BaseSession1.json", OtherBase = "InactiveBase1.json";

    public static readonly string[] WholeSession = [Session, Base, OtherBase];

    /// <summary>Folders by owner: the player, the player offline, and the opponent of a raid.</summary>
    public const string Own = "ServerDB", Offline = "Offline", Visited = "LocalDB/PvpUsers";

    public const string OwnSession = Own + "/" + Session, OwnBase = Own + "/" + Base, OwnOtherBase = Own + "/" + OtherBase;

    /// <summary>The catalogue as the server sent it last. It is there once the game has been launched.</summary>
    public const string Catalogue = "LocalDB/RefinedGameInfo.json";

    /// <summary>The player of this device, and the mission to resume.</summary>
    public const string User = "LocalDB/UserInfo.json", Mission = "LocalDB/ReloadLevel.json";

    /// <summary>The mission of somebody who has played on this device before.</summary>
    /// <param name="player">His public id.</param>
    public static string MissionOf(string player) => $"LocalDB/ReloadLevel-{player}.json";

    /// <summary>Results of raids that the server has not taken yet.</summary>
    public const string UnheardRaids = "LocalDB/UnheardRaids.json";

    public const string Lessons = "Tutorial/Steps.json", BaseLessons = "Tutorial/BaseBuilderStepsv1.json";

    public const string ReplayFolder = "Replay", Replay = ReplayFolder + "/ReplayFile.json";

    public const string AnalyticsLog = "AnalyticsData/LogFile.json";

    /// <summary>Archives on their way to the server or from it.</summary>
    public const string Archives = "Zip", SessionArchive = Archives + "/Session.zip";
}
