/*
 * Shows one weapon of the armoury and moves it in and out of the mission's slots. Init looks up
 * the player's copy and locks the cell if there is none. A drop or a tap passes the weapon to
 * objectDetectionCallback; the cell then remembers its slot in LieIn and turns grey. A tap on a
 * cell that lies in a slot takes the weapon out again.
 */
namespace Velbrand;

/// <summary>A weapon that is dragged into a slot, or tapped into the first free one. It is grey when it is in a slot or not owned.</summary>
public sealed class ArmoryCell : Component
{
    private static readonly Colour dull = new(0.4f, 0.4f, 0.4f), bright = new(0, 1, 0.42f);

    public Image icon = null!;
    public Image? lockIcon, tickIcon, bgIcon, lvlBedgeIcon, iIcon, iBgIcon;
    public Label? levelNoText, lvlText;
    public ArmoryModel? armoryOWData, armorySessionData;
    public SelectedArmoryCell? selectedArmoryCell;
    public Dragable? draggController;
    public LevelScreen.OnArmorySelected? objectDetectionCallback;

    public override void Created() => draggController?.OnobjectDetected += OnobjectDetected;

    public override void Destroyed() => draggController?.OnobjectDetected -= OnobjectDetected;

    public void Init(ArmoryModel data, LevelScreen.OnArmorySelected back)
    {
        (armoryOWData, objectDetectionCallback) = (data, back);
        armorySessionData = GameManager.Instance.gameSessionHandler.gameSession?.armoryData.GetArmory(data.objectCode);
        icon.Sprite = World.Resources.Load<Sprite>($"Sprites/icons/{data.objectCode}");
        // A weapon that the player does not own is shown at level 1.
        levelNoText?.Number = armorySessionData?.objectLevel ?? 1;
        lockIcon?.Node.Active = armorySessionData is null;
        if (armorySessionData is null)
            SetFree(false);
    }

    /// <summary>Called when the picture was dropped on a slot.</summary>
    public void OnobjectDetected(Node? detectedObject)
    {
        if (detectedObject is null || armorySessionData is not { } weapon || objectDetectionCallback is null)
            return;
        // The slot's number is its place among its siblings, so the order of the slot nodes must
        // match the order that the callback expects.
        objectDetectionCallback(weapon, detectedObject.SiblingIndex);
        LieIn(detectedObject.Get<SelectedArmoryCell>());
    }

    public void armoryCellClick()
    {
        // The drag switch doubles as the mark of a free cell: SetFree turns it off for a weapon
        // that is locked or in a slot. Without a draggController a tap cannot equip.
        if (draggController is { On: true } && armorySessionData is { } weapon)
        {
            // -1 asks for the first empty slot. When null comes back, the cell stays free.
            if (objectDetectionCallback?.Invoke(weapon, -1) is { } free)
                LieIn(free);
        }
        else if (selectedArmoryCell is { } slot)
        {
            slot.levelScreen?.OnObjectUnDetected(armorySessionData!);
            slot.resetSelection();
            resetUIOnOtherArmorySelection();
        }
    }

    public void resetUIOnOtherArmorySelection()
    {
        selectedArmoryCell = null;
        tickIcon?.Node.Active = false;
        SetFree(true);
    }

    private void LieIn(SelectedArmoryCell? slot)
    {
        selectedArmoryCell = slot;
        tickIcon?.Node.Active = true;
        SetFree(false);
    }

    private void SetFree(bool isFree)
    {
        // While this is off, a finger on the cell scrolls the list instead of lifting a copy.
        draggController?.On = isFree;
        foreach (Image? image in (ReadOnlySpan<Image?>)[icon, bgIcon, lvlBedgeIcon, iIcon, iBgIcon])
            image?.Grey = !isFree;
        lvlText?.Colour = isFree ? bright : dull;
        levelNoText?.Colour = isFree ? bright : dull;
    }
}
