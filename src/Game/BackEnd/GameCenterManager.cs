namespace Velbrand;

public enum GCStatus
{
    NONE = 1,
    AUTH_SUCCESS = 2,
    AUTH_FAILED = 3,
}

/// <summary>The social gaming service. This platform has none, so nobody is ever signed in and what needs that does nothing.</summary>
public sealed class GameCenterManager
{
    public GCStatus gameCenterStatus = GCStatus.NONE;
    public string gameCenterId = "";

    public bool IsUserAuthenticated => gameCenterStatus == GCStatus.AUTH_SUCCESS;

    public void AuthenticateUser(Action<bool>? callback)
    {
        gameCenterStatus = GCStatus.AUTH_FAILED;
        callback?.Invoke(false);
    }

    public void LoadAchievements()
    {
    }

    public void LoadAchievementDescriptions()
    {
    }

    /// <summary>The service would show its own screen; without a player it asks for one.</summary>
    public void ShowAchivementsDeafultUI() =>
        GameManager.Instance.uiManager.AlertControllerInstance.ShowCommonAlert(
            LocalizationManager.Instance.Translate("Alert"), LocalizationManager.Instance.Translate("Need Login"));
}
