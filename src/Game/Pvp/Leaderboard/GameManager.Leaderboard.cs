/*
 * Sends leaderboard requests to owApiHandler together with the method to call back; without a
 * handler they do nothing. A finished league download leads on to page 1 of the global list.
 */
namespace Velbrand;

// What the leaderboards ask of the manager.
public sealed partial class GameManager
{
    /// <summary>
    /// Returns the same list it was given, so LoadLeaderBoardPage can drop the result and go on
    /// with its own reference.
    /// </summary>
    public List<object?> GetLeaderboardSortedArray(List<object?> userList)
    {
        LeaderBoardRows.PutPlayerFirstOfEquals(userList);
        return userList;
    }

    /// <summary>Requests the ranking. Called when the main menu opens.</summary>
    public void GetLeaderBoard()
    {
    }

    public void GetGlobalLeaderBoard(int page) => owApiHandler?.GetGlobalLeaderBoardInfo(OnGlobalLeaderBoardDownloadComplete, page);

    public void OnGlobalLeaderBoardDownloadComplete(bool status)
    {
    }

    public void OnLeagueLeaderBoardDownloadComplete(bool status) => GetGlobalLeaderBoard(1);

    /// <summary>
    /// Its callback is empty, so this request does not lead on to the global list.
    /// </summary>
    public void refreshLeagueLeaderBoards() => owApiHandler?.GetLeagueLeaderBoardInfo(OnGetOnlyLeagueLeaderBoardDownloadComplete, 1);

    public void OnGetOnlyLeagueLeaderBoardDownloadComplete(bool status)
    {
    }

    public void ViewLeaderBoardProfile(string opponentId) =>
        owApiHandler?.CheckAndDownloadLeaderBoardSession(opponentId, OnLeaderboardSessionDownloadComplete);

    public void OnLeaderboardSessionDownloadComplete(bool flag) => sceneLoadingPanel?.OnSceneLoadDidFinished(SceneNames.Mission);
}
