namespace Velbrand;

// How an endless run begins and ends.
public sealed partial class LevelManager
{
    private const string TowerReport = "Prefabs/Screens/TowerReport";
    private const float FallTime = 1.4f;

    /// <summary>The first floor is built before the hero is activated.</summary>
    public IEnumerator<Wait> LoadSubLevelsPrefab()
    {
        missionBaseLoader ??= World.FindFirst<MissionBaseLoader>();
        missionBaseLoader?.CreateNextFloor();
        Tower.Instance?.Open();
        yield return Wait.Frame;
    }

    private void EndRun()
    {
        timeManager.Resume();
        SoundManager.Instance.Stop(AudioSources.Instance.music);
        Later(FallTime, ShowTowerReport);
        // The run may have brought steps towards awards, and neither the next run nor the hideout saves them.
        Player.SaveSoon();
    }

    private void ShowTowerReport()
    {
        SoundManager.Instance.StopAllSound();
        SoundManager.Instance.PlayUISound("music_lose", uiSourceIndex: 2);
        if (mainDriver is { } driver && World.Resources.Load<Template>(TowerReport)?.Build(parent: driver.Node) is { } report)
            GameManager.Instance.uiManager.OpenPanel(report);
    }
}
