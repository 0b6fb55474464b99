namespace Velbrand;

/// <summary>The button of the AR glasses, and how many devices can still be hacked through them.</summary>
public sealed class Glasses : HudPart
{
    private const float Dimmed = 0.3f;

    /// <summary>Charges of the mission, and those used.</summary>
    public int ArModeHackLimit = 2, ArModeHackCount;

    public Button arButton = null!;
    public Image arImage = null!, arIcon = null!;
    public Sprite? arOn, arOff, ringOn, ringOff;
    public Node arBack_image = null!;
    public Label ArHackCountText = null!;
    public Label? arUpgradeLevelText;

    /// <summary>From the tap until the view has changed.</summary>
    public bool inTransitionToArMode;

    /// <summary>The hero looks through the glasses: from the end of the way in to the beginning of the way out.</summary>
    private bool isInView;

    private CameraController? view;

    public int ChargesLeft => ArModeHackLimit - ArModeHackCount;

    /// <summary>A camera that is being hacked takes its charge only at the end.</summary>
    internal bool HasFreeCharge => ChargesLeft > (view?.Node.Get<HackController>() is { IsHacking: true } ? 1 : 0);

    /// <summary>The level is built.</summary>
    internal void Prepare(CameraController? camera)
    {
        view = camera;
        view?.OnEnterARMode += EnterARMode;
        view?.OnExitARMode += ExitARMode;
        ArHackCountText.Number = ChargesLeft;
        ShowLevel();
        if (Session.currentLevel != "L1")
            return;
        SetArButtonInteractable(false);
        arButton.Node.Active = false;
    }

    public override void Destroyed()
    {
        view?.OnEnterARMode -= EnterARMode;
        view?.OnExitARMode -= ExitARMode;
    }

    public override void EachFrame()
    {
        if (view is { currentCameraState: not CameraController.CameraState.ARMode } && Driver.player is { } hero && arButton.Node.IsShown && !inTransitionToArMode)
            SetArButtonInteractable(hero.CanPlayerEnterArMode());
    }

    /// <summary>The hero does not put them on while he stands ready to stab a guard, but he can always take them off.</summary>
    public void SetArButtonInteractable(bool status)
    {
        bool isUsable = status
            && (GlassesView.IsOn || Mission?.singleActionController?.CurrentClickableObject is not { clickType: ClickableType.kActionEnemyStab });
        arButton.Interactable = isUsable;
        arImage.Alpha = ArHackCountText.Alpha = isUsable ? 1 : Dimmed;
    }

    public void OnARClicked()
    {
        // Whatever the hero has begun since he put them on, he can take them off.
        if (Driver.player is not { } hero || !(GlassesView.IsOn || hero.CanPlayerEnterArMode()) || Mission is not { } mission)
            return;
        if (mission.arTutorialEnabled && !Driver.aRTutorial.GoOn())
            return;
        TapSound.Play("sfx_ar_glasses");
        AnalyticsManager.FireAnalyticsEvent("arGlass_usage", null);
        SetArButtonInteractable(false);
        if (!GlassesView.IsOn)
            EnableARMode();
        else if (isInView)
            DisableARMode();
    }

    public void EnableARMode()
    {
        inTransitionToArMode = true;
        Mission?.cameraController?.EnableARMode();
        Driver.exitButton.Interactable = false;
        Mission?.UpdateAnalyticsData("numberOfARViews", 1);
    }

    public void DisableARMode()
    {
        inTransitionToArMode = false;
        Mission?.cameraController?.DisableARMode();
        Driver.exitButton.Interactable = true;
        Mission?.DisableComputerHackEffect();
    }

    /// <summary>A device has been hacked: the hero takes the glasses off, unless he is still busy with another one.</summary>
    public void EnableArButtonAfterHack()
    {
        if (Mission is not { hackingObjects.Count: 0 })
            return;
        SetArButtonInteractable(true);
        Later(0.15f, DisableArOnDelay);
    }

    public void DisableArOnDelay()
    {
        if (GlassesView.IsOn)
            OnARClicked();
    }

    public void IncreaseArHackLimit() => SetLimit(ArModeHackLimit + 1);

    public void DecreaseArHackLimit() => SetLimit(ArModeHackLimit - 1);

    internal void UseCharges(int used)
    {
        ArModeHackCount = used;
        ArHackCountText.Number = ChargesLeft;
    }

    private void SetLimit(int limit)
    {
        ArModeHackLimit = limit;
        ArHackCountText.Number = ChargesLeft;
    }

    /// <summary>The camera shows what the glasses show.</summary>
    public void EnterARMode() => SwitchView(true);

    /// <summary>The camera is on its way back.</summary>
    public void ExitARMode() => SwitchView(false);

    private void SwitchView(bool isOn)
    {
        isInView = isOn;
        arBack_image.Active = isOn;
        (arIcon.Sprite, arImage.Sprite) = isOn ? (arOn, ringOn) : (arOff, ringOff);
        Mission?.JoyStickController?.Node.Active = !isOn;
    }

    /// <summary>The player's own glasses, or those of the catalogue.</summary>
    private void ShowLevel()
    {
        if (arUpgradeLevelText is not { } text
            || (Session.gameSession?.armoryData.GetArmory(Constants.AR_GLASSES) ?? Manager.owDataHolder.GetArmory(Constants.AR_GLASSES)) is not { } known)
            return;
        text.Number = known.objectLevel;
        // Glasses of the first level need no sign.
        text.Node.Parent?.Active = known.objectLevel > 1;
    }
}
