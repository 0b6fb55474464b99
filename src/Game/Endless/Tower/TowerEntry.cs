namespace Velbrand;

/// <summary>The door of the hideout that leads into the tower.</summary>
public sealed class TowerEntry : Component
{
    public override void Created() => Node.Get<Button>()?.Clicked.Add(Enter);

    private void Enter() => Start(LoadTime.Usual);

    /// <summary>A run from the first floor.</summary>
    public static void Start(float loadTime)
    {
        GameManager game = GameManager.Instance;
        (game.hardLevelSelected, game.ReloadGameplayFromSavePoint, game.restoreFromCheckpoint) = (false, false, false);
        game.gamePlayType = GamePlayType.Campaign;
        game.LoadScene(SceneNames.Mission, Tower.Name, LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, loadTime);
    }
}
