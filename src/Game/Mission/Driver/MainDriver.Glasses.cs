namespace Velbrand;

// The button of the glasses, and how many devices can still be hacked through them.
public sealed partial class MainDriver
{
    /// <summary>Charges of the mission, and those used.</summary>
    public int ArModeHackLimit = 2, ArModeHackCount;

    public Button arButton = null!;
    public Image arImage = null!, arIcon = null!;
    public Sprite? arOn, arOff;
    public Node arBack_image = null!;
    public Label ArHackCountText = null!;
    public Label? arUpgradeLevelText;

    /// <summary>He looks through them: from the end of the way in to the beginning of the way out.</summary>
    public bool isInArMode;

    /// <summary>From the tap until the view has changed.</summary>
    public bool inTransitionToArMode;

    /// <summary>The lesson lets him take them off.</summary>
    public bool arInteractable;
    public Node? arTutorialArrow, worldArrow;
    public ARTutorial? aRTutorial;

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

    /// <summary>Shows another number than there are charges.</summary>
    public void UpdateArHackCount(int count) => ArHackCountText.Number = Math.Max(0, count);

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
