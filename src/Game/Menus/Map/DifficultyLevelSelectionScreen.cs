namespace Velbrand;

/// <summary>The choice between normal and hard, beside a level of the map or on a card of the main menu.</summary>
public sealed class DifficultyLevelSelectionScreen : Component, IDragged
{
    public Image lockImage = null!;
    public Button HardLevelButton = null!, EasyLevelButton = null!;
    public Image AlertBg = null!;
    public Label Heading = null!;

    /// <summary>The level that was tapped on the map.</summary>
    public Level? currentLevelRef;

    /// <summary>The player's record of the level.</summary>
    public LevelModel? levelModel;

    /// <summary>The choice that is open on the map; null when there is none.</summary>
    internal static DifficultyLevelSelectionScreen? OnMap =>
        Manager.uiManager.panelSwitcher.CurrentScreenObject?.GetBelow<DifficultyLevelSelectionScreen>();

    private static GameManager Manager => GameManager.Instance;

    public override void FirstFrame()
    {
        bool isOpen = IsHardOpen(levelModel);
        lockImage.Node.Active = !isOpen;
        HardLevelButton.Interactable = isOpen;
    }

    /// <summary>A level can be played hard once it was won.</summary>
    internal static bool IsHardOpen(LevelModel? level) => level is { completedLevelType: not DifficultyType.None }
        or { levelRating.Length: > 0 } or { hardLevelRating.Length: > 0 };

    public void FlipViewToDisplayOnLeftSide()
    {
        foreach (Component part in new Component[] { HardLevelButton, EasyLevelButton, Heading, AlertBg })
            part.Node.Area!.AnchoredPosition *= new Vector2(-1, 1);
        AlertBg.Node.LocalRotation = Vector3.Zero;
    }

    public void OnClickedEasyLevel() => Choose(isHard: false);

    public void OnClickedHardLevel() => Choose(isHard: true);

    /// <summary>Shows the whole map again, whatever the player has chosen.</summary>
    public override void Disabled() => currentLevelRef?.ZoomOutAnimation();

    public void OnClickedDismissButton() => Manager.uiManager.BackClick();

    public void CreateLevelSelectionScreen()
    {
        Manager.uiManager.BackClick();
        CampaignLevels.OpenBrief(Manager.owDataHolder.GetLevel(Manager.currentLevelCode));
        WaitingMission.Offer();
    }

    public void OnBeginDrag() => OnClickedDismissButton();

    public void DragBegan(in Press press) => OnBeginDrag();

    public void Dragged(in Press press)
    {
    }

    public void DragEnded(in Press press)
    {
    }

    private void Choose(bool isHard)
    {
        Manager.hardLevelSelected = isHard;
        CreateLevelSelectionScreen();
        Node.Parent?.Destroy();
    }
}
