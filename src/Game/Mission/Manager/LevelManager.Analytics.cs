namespace Velbrand;

// What the mission reports.
public sealed partial class LevelManager
{
    /// <summary>Values of this mission; the table is never created in the campaign.</summary>
    public Dictionary<string, object?>? analyticsData;

    public Dictionary<string, object?>? GetAnalyticsData() => analyticsData;

    public void FireTutorialAnalytics(string eventName) => AnalyticsManager.FireAnalyticsEvent(eventName, null);

    public void SetAnalyticsData(string key, object value)
    {
        if (analyticsData?.ContainsKey(key) is true)
            analyticsData[key] = JsonTree.Text(value);
    }

    /// <summary>Adds to the number that is stored as text.</summary>
    public void UpdateAnalyticsData(string key, int value)
    {
        if (analyticsData?.TryGetValue(key, out object? known) is true)
            analyticsData[key] = Invariant.Text(Invariant.Int(known as string ?? "") + value);
    }

    public void FireAnalytics(string eventName, int starsCount)
    {
        if (analyticsData is null)
            return;
        analyticsData["battleDuration"] = Invariant.Text(Now - gamePlayTime);
        analyticsData["starsReceived"] = Invariant.Text(starsCount);
        AnalyticsManager.FireAnalyticsEvent(eventName, analyticsData);
    }

    public void FireAnalyticsForBattleQuit(string eventName)
    {
        if (analyticsData is null)
            return;
        analyticsData.Remove("starsReceived");
        analyticsData.Remove("xpReceived");
        AnalyticsManager.FireAnalyticsEvent(eventName, analyticsData);
    }

    /// <summary>Has no effect, like the two below: this build keeps no such scores.</summary>
    public void UpdateLeaderBoardScore()
    {
    }

    public void FireAnalyticsForBluePrints()
    {
    }

    public void CheckAndUpdateDeadEnemiesCount()
    {
    }
}
