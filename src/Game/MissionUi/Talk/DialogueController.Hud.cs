namespace Velbrand;

// What a dialogue takes from the screen, and gives back.
public sealed partial class DialogueController
{
    private const float Darkness = 0.3f, FadeTime = 0.25f;

    public Image? darkScreen;
    public Node[] HUD = [];
    public bool isHUDActive = true;

    /// <summary>Nobody brings the controls back while the dialogue needs the screen.</summary>
    public bool hudDisabledByDialogueController;

    /// <summary>The last room of the fifth chapter hides everything but the stick.</summary>
    public bool DisableHudInL5;

    public bool IsHudDisabled() => DisableHudInL5;

    /// <summary>Shows or hides everything but the stick.</summary>
    public void EnableHudUI(bool status)
    {
        DisableHudInL5 = !status;
        foreach (Node part in HUD)
            if (part.Get<Joystick>() is null)
                part.Active = status;
    }

    public void DisableHUD()
    {
        if (!isHUDActive)
            return;
        Mission?.playerController?.SetVelocityZero();
        ShowHUD(false);
    }

    public void EnableHUD()
    {
        if (isHUDActive || hudDisabledByDialogueController)
            return;
        ShowHUD(true);
        if (darkScreen is { Node.Active: true } dark)
            dark.FadeTo(0, FadeTime).Then(() => dark.Node.Active = false);
    }

    public IEnumerator<Wait> EnableHUDWithDelay(float delay, Callback? onHUDEnabled)
    {
        yield return delay;
        EnableHUD();
        if (DisableHudInL5)
        {
            EnableHudUI(false);
            DisableHudInL5 = false;
        }
        onHUDEnabled?.Invoke();
    }

    private void TakeScreen(bool isDark)
    {
        if (isDark && darkScreen is { } dark)
        {
            dark.Node.Active = true;
            dark.Alpha = 0;
            dark.FadeTo(Darkness, FadeTime);
        }
        DisableHUD();
        hudDisabledByDialogueController = true;
    }

    private void ShowHUD(bool isShown)
    {
        isHUDActive = isShown;
        foreach (Node part in HUD)
            part.Active = isShown;
        if (Mission is not { inputController: var input })
            return;
        input.canEnableMobility = isShown;
        if (isShown)
            input.IsEnabled = true;
        else
            input.MobilityEnabled = false;
    }
}
