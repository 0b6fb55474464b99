namespace Velbrand;

// What a dialogue hides on the screen, and how it comes back.
public sealed partial class DialogueController
{
    private const float Darkness = 0.3f, FadeTime = 0.25f;

    public Image? darkScreen;
    public Node[] HUD = [];
    public bool isHUDActive = true;

    /// <summary>Nothing brings the controls back while the dialogue needs the screen.</summary>
    public bool hudDisabledByDialogueController;

    /// <summary>Everything but the stick was hidden, and stays so when the controls come back the next time.</summary>
    private bool DisableHudInL5;
    private Tween? darkScreenAnim;

    public void DisableHUD()
    {
        if (!isHUDActive)
            return;
        if (Mission?.playerController is { } hero && (hero.IsGrounded || hero.IsInLadder || hero.playerMovingInLadder))
            hero.SetVelocityZero();
        // The button of the glasses disappears too, and the player could not take them off.
        if (GlassesView.IsOn && Mission is { arTutorialEnabled: false, mainDriver: { } driver })
            driver.DisableARMode();
        ShowHUD(false);
        Controls.TakeMoves(this);
    }

    public void EnableHUD()
    {
        if (isHUDActive || hudDisabledByDialogueController || Mission is { cameraController.IsShowingPlace: true })
            return;
        ShowHUD(true);
        if (Mission is not { } mission)
            return;
        if (mission is { playerController.IsPlayerInCombatMode: true, mainDriver.weaponSelectionScript: { } bar } && Manager.currentChapterIndex == 2)
        {
            bar.DisableWeaponSlide();
            bar.OpenSlideForCombat(true);
        }
        Controls.LetGo(this);
        Darken(0);
        if (Lessons.IsFirstShot && mission.playerController is { } shooter)
        {
            shooter.enableCombatTimer = true;
            shooter.FightLesson.SetCombatJumpTutorialParameters();
        }
    }

    public IEnumerator<Wait> EnableHUDWithDelay(float delay, Callback? onHUDEnabled)
    {
        if (delay > 0)
            yield return delay;
        EnableHUD();
        if (DisableHudInL5)
        {
            EnableHudUI(false);
            DisableHudInL5 = false;
        }
        onHUDEnabled?.Invoke();
    }

    /// <summary>Shows or hides everything but the stick.</summary>
    public void EnableHudUI(bool status)
    {
        foreach (Node part in HUD)
            if (part.GetBelow<Joystick>(hidden: true) is null)
                part.Active = status;
        DisableHudInL5 = !status;
    }

    public bool IsHudDisabled() => DisableHudInL5;

    /// <summary>Makes the controls visible without giving them back.</summary>
    public void EnableOnlyHudPanel() => ShowHUD(true);

    /// <summary>A speaker must not hide the clock when a turn begins.</summary>
    public void MakeRoomForClock() => currentDialogueBox?.GoBelowClock();

    private void TakeScreen(bool isDark)
    {
        // The stick disappears, and with it the hand that shows how to hold it.
        if (showingControls && JumpControl is not { Active: true })
            DismissControlScreen();
        if (isDark)
            Darken(Darkness);
        DisableHUD();
        hudDisabledByDialogueController = true;
    }

    private void ShowHUD(bool isShown)
    {
        isHUDActive = isShown;
        foreach (Node part in HUD)
            part.Active = isShown;
        // A dialogue may have begun while the controls were hidden. From now on taps beside its box are for them.
        if (isShown)
            dismissButton?.Node.Active = false;
    }

    private void Darken(float alpha)
    {
        if (darkScreen is not { } dark || alpha == 0 && !dark.Node.Active)
            return;
        darkScreenAnim?.Destroy();
        dark.Node.Active = true;
        darkScreenAnim = dark.FadeTo(alpha, FadeTime).Then(() => dark.Node.Active = alpha > 0);
    }
}
