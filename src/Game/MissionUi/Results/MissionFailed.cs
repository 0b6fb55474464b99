namespace Velbrand;

/// <summary>A panel that ends a lost mission: back to the main menu, or restart.</summary>
public sealed class MissionFailed : Component
{
    /// <summary>Leads to the main menu.</summary>
    public Button? button;

    private static GameManager Manager => GameManager.Instance;

    public override void FirstFrame() => button?.Clicked.Add(Leave);

    public void OnClickedRestartButton() => Manager.RestartMission();

    private static void Leave() => Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
}
