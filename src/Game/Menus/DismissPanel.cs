namespace Velbrand;

/// <summary>The close button of a screen: one step back.</summary>
public sealed class DismissPanel : Component
{
    /// <summary>The button closes the settings, which may be open in the middle of an announcement.</summary>
    public bool settinsgPanel;

    public override void FirstFrame() => Node.Get<Button>()?.Clicked.Add(OnDismissClick);

    public void OnDismissClick()
    {
        if (settinsgPanel && (Node.GetAbove<MainMenu>() ?? World.FindFirst<MainMenu>()) is { ShowingHMUnlockPopup: true } menu)
            menu.AnimateHardModePopUp();
        GameManager.Instance.uiManager.StepBack();
    }
}
