/*
 * Shows one chosen weapon and remembers the list cell it came from. Init fills the slot and resets
 * the list cell that held it before. OnArmoryClick empties it through resetSelection, which also
 * tells levelScreen. ShowFilled shows either the frame or the empty marker, while setLockIcon
 * hides both.
 */
namespace Velbrand;

/// <summary>One of the four slots. Its number is its place among its siblings.</summary>
public sealed class SelectedArmoryCell : Component
{
    /// <summary>The weapon's picture. Its parent is shown while the slot is filled.</summary>
    public Image icon = null!;
    public Label? energyText;

    /// <summary>Shown while the slot is empty.</summary>
    public Node? cellAnimator;
    public Node? lockPanel;
    public ArmoryModel? armoryData;
    public ArmoryCellV2? currentArmoryCell, previousArmoryCell;
    public LevelScreen? levelScreen;
    public int secRoomLevelNo, slotNo;

    private Node Frame => icon.Node.Parent!;

    public override void Enabled()
    {
        lockPanel?.Active = false;
        // The pattern matches a null cell as well as one that is gone; a slot with a live cell
        // keeps its picture.
        if (currentArmoryCell is not { Gone: false })
            ShowFilled(false);
    }

    public void Init(ArmoryModel data, ArmoryCellV2 newCell)
    {
        armoryData = data;
        ShowFilled(true);
        icon.Sprite = WeaponPicture.Of(data.objectCode);
        // Levels count from 1 and the list from 0, so level 3 reads entry 2. A level without an
        // entry shows 0.
        energyText?.Number = data.armoryLevelData.ElementAtOrDefault(data.objectLevel - 1)?.energy ?? 0;
        previousArmoryCell = currentArmoryCell;
        currentArmoryCell = newCell;
        // Choosing the same cell again must not reset it, as it is still the selected one.
        if (previousArmoryCell != newCell)
            previousArmoryCell?.resetUIOnOtherArmorySelection();
    }

    public void resetSelection()
    {
        // Read first, because the link to the cell is cleared below and the report needs the name.
        string? name = currentArmoryCell?.GetWeaponName();
        if (currentArmoryCell is { armorySessionData: { } weapon } cell)
        {
            levelScreen?.OnObjectUnDetected(weapon);
            cell.resetUIOnOtherArmorySelection();
        }
        levelScreen?.UpdateAnalytics("remove", name);
        currentArmoryCell = previousArmoryCell = null;
        ShowFilled(false);
    }

    public void OnArmoryClick()
    {
        if (currentArmoryCell is { Gone: false })
            resetSelection();
    }

    public bool isSlotLock() => false;

    public void setLockIcon()
    {
        Frame.Active = false;
        cellAnimator?.Active = false;
    }

    private void ShowFilled(bool isFilled)
    {
        Frame.Active = isFilled;
        cellAnimator?.Active = !isFilled;
    }
}
