namespace Velbrand;

// What the player does between missions is on the disk a frame later, however the program ends.
public sealed partial class GameSessionHandler
{
    private bool isChanged;

    /// <summary>In a mission nothing happens: its checkpoints and its end save.</summary>
    public void SaveSoon() => isChanged = LevelManager.Instance is null or { missionCompleted: true };

    public override void EachFrame()
    {
        if (!isChanged)
            return;
        isChanged = false;
        SaveAndUploadSession(updateToServer: false);
    }

    /// <summary>The settings alone, at any time.</summary>
    public void SaveSettings()
    {
        if (userInfo is not null)
            UserInfo.SaveToFile(userInfo);
    }
}
