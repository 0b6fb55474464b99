namespace Velbrand;

// Saves changes one frame later, all together, so that no end of the program loses them.
public sealed partial class GameSessionHandler
{
    private bool isChanged;

    /// <summary>Does nothing during a mission, which saves at its checkpoints and at its end.</summary>
    public void SaveSoon() => isChanged |= LevelManager.Instance is null or { missionCompleted: true };

    /// <summary>Also during a mission.</summary>
    internal void SaveInAnyCase() => isChanged = true;

    public override void EachFrame()
    {
        if (isChanged)
            SaveAndUploadSession(updateToServer: false);
    }

    /// <summary>Saves only the settings, also during a mission.</summary>
    public void SaveSettings()
    {
        if (userInfo is not null)
            UserInfo.SaveToFile(userInfo);
    }
}
