namespace Velbrand;

/// <summary>Two doors: to the campaign and to the hideout.</summary>
public sealed class MainScene : Component
{
    /// <summary>Hidden as soon as the player has taken one of the doors.</summary>
    public Node panel = null!;
    public Button? control1Button;

    public void OnLevel1() => GoTo(SceneNames.MainMenu, LOADED_LEVEL_TYPE.NONE);

    public void OnBaseBuilderClick() => GoTo(SceneNames.BaseBuilder, LOADED_LEVEL_TYPE.BASEB_UILDER_EDITOR);

    private void GoTo(string scene, LOADED_LEVEL_TYPE type)
    {
        panel.Active = false;
        GameManager.Instance.LoadScene(scene, "", type, LoadTime.Usual);
    }
}
