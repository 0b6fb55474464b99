namespace Velbrand;

// The buttons of the bar.
public sealed partial class HudView
{
    private const int EnergyHidden = 0, EnergyShown = -50, IntelHidden = -35, IntelShown = -95;

    /// <summary>Opens or closes the panel with the energy and the time until there is more.</summary>
    public void DropdownAction()
    {
        if (Slide(energyDropDown, EnergyHidden, EnergyShown) is { } isShown)
            questButton?.Active = !isShown;
    }

    public void IntelDropdownAction()
    {
        ShowMaxIntel();
        Slide(intelDropDown, IntelHidden, IntelShown);
    }

    /// <summary>Shows for a moment how much intel the full storage holds.</summary>
    public void AnimateIntelDropDown()
    {
        IntelDropdownAction();
        if (maxIntelText is { } text)
            AnimateText(text.Node);
    }

    public void AnimateText(Node target)
    {
        if (intelAnim?.Get<Animator>() is { } animator)
        {
            animator.On = true;
            animator.Play("Resource_Vibration");
        }
        target.ScaleTo(Vector3.One, 0.4f).After(0.3f)
            .Then(() => target.ScaleTo(Vector3.One, 0.4f).Then(() => Later(0.5f, EndIntelDropDown)));
    }

    private void EndIntelDropDown()
    {
        IntelDropdownAction();
        PlaceOf(StoreModel.StoreType.Intel).Shine(false);
    }

    public void OnClickedPlusButtonAction(int index) => PlusButtonsAction(index, "Hud");

    /// <summary>Opens the store at the resource whose plus was tapped. An open brief, or the choice on the map, closes first.</summary>
    /// <param name="index">1 intel, 2 badges, 3 shield, 4 energy.</param>
    /// <param name="drivenType">What led to the store.</param>
    public void PlusButtonsAction(int index, string drivenType)
    {
        GameManager manager = GameManager.Instance;
        if (manager.sceneSwitcher.CurrentLoadedLevel == SceneNames.LevelMap
            || (MainCanvas.MainCanvasInstance is not null && manager.levelStates.LevelType == LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL))
            return;
        if (isWeaponSelectionActive || DifficultyLevelSelectionScreen.OnMap is not null)
            manager.uiManager.BackClick();
        CurrencyStoreScreen.Open(index);
    }

    public void BackButtonClick() => GameManager.Instance.uiManager.BackClick();

    public void updateQuetBadgeViewWithCount(int count)
    {
        if (questBadge is not { } badge)
            return;
        questBadgeText?.Text = count == 0 ? "" : Invariant.Text(count);
        badge.Active = count != 0;
    }

    // Controls that lead nowhere in this game.

    public void HomeButtonClick()
    {
    }

    public void SetHomeScreenHudButtons(bool status)
    {
    }

    public void OnBedgesClick()
    {
    }

    public void OnIntelClick()
    {
    }

    public void ShowProfileScreen()
    {
    }

    public void ShowLeaderBoard()
    {
    }

    public void ShowTimeRewardsBoard()
    {
    }

    public void setContent()
    {
    }

    public void updateBattleLogBadgeWithCount(int count)
    {
    }

    public void startShieldTimer()
    {
    }

    /// <summary>Moves a panel to the other of its two places. False: it is hidden now; null: it was in neither place.</summary>
    private static bool? Slide(Node? dropDown, int hidden, int shown)
    {
        if (dropDown?.Area is not { } area)
            return null;
        int at = (int)dropDown.LocalPosition.Y;
        if (at != hidden && at != shown)
            return null;
        bool isShown = at == hidden;
        dropDown.LocalPosition = dropDown.LocalPosition with { Y = isShown ? shown : hidden };
        dropDown.Active = isShown;
        return isShown;
    }
}
