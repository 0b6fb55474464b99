namespace Velbrand;

/// <summary>A button that opens a screen of the same canvas. It is off when there is no screen of that name.</summary>
public sealed class HideoutDoor : Component
{
    public string screen = "";

    public override void Created() => Node.Get<Button>()?.Clicked.Add(Open);

    public override void Enabled() => Node.Get<Button>()?.Interactable = MainCanvas.MainCanvasInstance?.Node.Find(screen) is not null;

    private void Open() => GameManager.Instance.uiManager.CreateScreen(screen);
}
