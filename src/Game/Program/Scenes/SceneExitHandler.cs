namespace Velbrand;

/// <summary>A button that leads back to where the game started.</summary>
public sealed class SceneExitHandler : Component
{
    public override void Created() => Node.Get<Button>()?.Clicked.Add(Exit);

    private static void Exit() => GameManager.Instance.LoadScene(SceneNames.Launch, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
}
