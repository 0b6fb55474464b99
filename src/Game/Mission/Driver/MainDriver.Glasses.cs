namespace Velbrand;

// The button of the glasses, and how many devices can still be hacked through them.
public sealed partial class MainDriver
{
    private const float Dimmed = 0.3f;

    private static readonly Vector2 usualCount = new(0, -32), countInView = new(22, -32);

    /// <summary>Charges of the mission, and those used.</summary>
    public int ArModeHackLimit = 2, ArModeHackCount;

    public Button arButton = null!;
    public Image arImage = null!, arIcon = null!;
    public Sprite? arOn, arOff;
    public Node arBack_image = null!;
    public Label ArHackCountText = null!;
    public Label? arUpgradeLevelText;

    /// <summary>From the tap until the view has changed.</summary>
    public bool inTransitionToArMode;

    /// <summary>The hero looks through the glasses: from the end of the way in to the beginning of the way out.</summary>
    private bool isInArMode;

    private int ChargesLeft => ArModeHackLimit - ArModeHackCount;

    public bool CanHackInArMode() => ArModeHackCount < ArModeHackLimit;

    public int GetARAmmoCount() => ChargesLeft;

    /// <summary>A device has been hacked.</summary>
    public void UpdateArModeHackCount() => UseCharges(ArModeHackCount + 1);

    /// <summary>Gives charges back.</summary>
    public void ReduceArHackCount(int count) => UseCharges(Math.Max(0, ArModeHackCount - count));

    /// <param name="count">Charges left.</param>
    public void SetARAmmoCount(int count) => UseCharges(ArModeHackLimit - count);

    public void IncreaseArHackLimit() => SetLimit(ArModeHackLimit + 1);

    public void DecreaseArHackLimit() => SetLimit(ArModeHackLimit - 1);

    /// <summary>Shows a number other than the charges.</summary>
    public void UpdateArHackCount(int count) => ArHackCountText.Number = Math.Max(0, count);

    /// <summary>Never while the hero stands ready to stab a guard.</summary>
    public void SetArButtonInteractable(bool status)
    {
        bool isUsable = status && Mission?.singleActionController?.CurrentClickableObject is not { clickType: ClickableType.kActionEnemyStab };
        arButton.Interactable = isUsable;
        arImage.Alpha = ArHackCountText.Alpha = isUsable ? 1 : Dimmed;
    }

    public void EnterCombatMode()
    {
        SetArButtonInteractable(false);
        Dialogues?.EndStealthLesson();
    }

    public void ExitCombatMode()
    {
        SetArButtonInteractable(true);
        PlaceSearchTime(isBesideClock: false);
    }

    public void OnARClicked()
    {
        if (player is not { } hero || !hero.CanPlayerEnterArMode() || Mission is not { } mission)
            return;
        if (mission.arTutorialEnabled && !GoOnWithLesson())
            return;
        TapSound.Play("sfx_ar_glasses");
        AnalyticsManager.FireAnalyticsEvent("arGlass_usage", null);
        SetArButtonInteractable(false);
        if (!GlassesView.IsOn)
            EnableARMode();
        else if (isInArMode)
            DisableARMode();
    }

    public void EnableARMode()
    {
        inTransitionToArMode = true;
        Mission?.cameraController?.EnableARMode();
        exitButton.Interactable = false;
        Mission?.UpdateAnalyticsData("numberOfARViews", 1);
    }

    public void DisableARMode()
    {
        inTransitionToArMode = false;
        Mission?.cameraController?.DisableARMode();
        exitButton.Interactable = true;
        Mission?.DisableComputerHackEffect();
    }

    /// <summary>The camera shows what the glasses show.</summary>
    public void EnterARMode() => ShowGlassesView(true);

    /// <summary>The camera is on its way back.</summary>
    public void ExitARMode() => ShowGlassesView(false);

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

    private void UpdateGlassesButton(LevelManager mission, PlayerControl hero)
    {
        if (mission.cameraController is { currentCameraState: not CameraController.CameraState.ARMode } && arButton.Node.IsShown && !inTransitionToArMode)
            SetArButtonInteractable(hero.CanPlayerEnterArMode());
    }

    private void ShowGlassesView(bool isOn)
    {
        isInArMode = isOn;
        arBack_image.Active = isOn;
        arIcon.Sprite = isOn ? arOn : arOff;
        ArHackCountText.Area.AnchoredPosition = isOn ? countInView : usualCount;
        Mission?.JoyStickController?.Node.Active = !isOn;
    }

    /// <summary>The player's own glasses, or those of the catalogue.</summary>
    private void ShowLevelOfGlasses()
    {
        if (arUpgradeLevelText is not { } text
            || (Session.gameSession?.armoryData.GetArmory(Constants.AR_GLASSES) ?? Manager.owDataHolder.GetArmory(Constants.AR_GLASSES)) is not { } known)
            return;
        text.Number = known.objectLevel;
        // Glasses of the first level need no sign.
        text.Node.Parent?.Active = known.objectLevel > 1;
    }

    private void UseCharges(int used)
    {
        ArModeHackCount = used;
        ArHackCountText.Number = ChargesLeft;
    }

    private void SetLimit(int limit)
    {
        ArModeHackLimit = limit;
        ArHackCountText.Number = ChargesLeft;
    }
}
