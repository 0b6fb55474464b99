/*
 * Lets the player equip a weapon by dragging it to a slot or by tapping its card, and take it off
 * with another tap. Both ways report the weapon to objectDetectionCallback and then call
 * TakePlace, which ties card and slot to each other and switches the buttons. The loadout page
 * also calls OnobjectDetected directly to restore an earlier choice, which skips the sound and the
 * analytics of Drop.
 */
namespace Velbrand;

/// <summary>A weapon that the player owns and may take into the mission.</summary>
public sealed class ArmoryCellV2 : Component
{
    public SelectedArmoryCell? selectedArmoryCell;

    /// <summary>The weapon's entry in the catalogue, and the player's own copy.</summary>
    public ArmoryModel armoryOWData = null!;
    public ArmoryModel? armorySessionData;
    public LevelScreen.OnArmorySelected? objectDetectionCallback;
    public Button equipeButton = null!, removeButton = null!;

    // The look of the card.
    public Image? frame;
    public Sprite? equippedFrame, otherFrame;

    private static ArmoryData? Owned => GameManager.Instance.gameSessionHandler.gameSession?.armoryData;

    public override void Created() => Node.Get<Dragable>()?.OnobjectDetected += Drop;

    public void Init(ArmoryModel data, LevelScreen.OnArmorySelected back)
    {
        armoryOWData = data;
        armorySessionData = Owned?.GetArmory(data.objectCode);
        objectDetectionCallback = back;
        Node.Get<MapArmoryUpgradeCell>()?.Init(data);
    }

    /// <summary>Puts the weapon into a certain slot.</summary>
    public void OnobjectDetected(Node? detectedObject)
    {
        if (objectDetectionCallback is null || detectedObject is null)
            return;
        // The loadout page also makes cards for selected weapons that the player does not own; for
        // those the catalogue entry stands in for the missing copy.
        armorySessionData ??= armoryOWData;
        objectDetectionCallback(armorySessionData, detectedObject.SiblingIndex);
        if (detectedObject.Get<SelectedArmoryCell>() is { } slot)
            TakePlace(slot);
    }

    /// <summary>The player dropped a weapon on the slot, perhaps from another slot.</summary>
    private void Drop(Node slot)
    {
        // A weapon dropped back on its own slot stays there, with no sound and no second "add"
        // event.
        if (selectedArmoryCell?.Node == slot)
            return;
        TapSound.Play();
        // The old slot is released before the new one is taken, because OnobjectDetected
        // overwrites selectedArmoryCell.
        selectedArmoryCell?.resetSelection();
        OnobjectDetected(slot);
        selectedArmoryCell?.levelScreen?.UpdateAnalytics("add", armoryOWData.objectName);
    }

    public void armoryCellClick()
    {
        // Looks once more for the player's copy if Init found none. Unlike a drop, a tap does not
        // fall back on the catalogue entry, so without a copy nothing is equipped.
        armorySessionData ??= Owned?.GetArmory(armoryOWData.objectCode);
        if (removeButton.Node.Active)
            selectedArmoryCell?.resetSelection();
        else if (armorySessionData is { } weapon && objectDetectionCallback?.Invoke(weapon, -1) is { } slot)
        {
            TakePlace(slot);
            slot.levelScreen?.UpdateAnalytics("add", armoryOWData.objectName);
        }
    }

    public void resetUIOnOtherArmorySelection()
    {
        selectedArmoryCell = null;
        setUIOnArmorySelection(false);
    }

    public void EnableEquipButton() => equipeButton.Node.Active = true;

    public string GetWeaponName() => armoryOWData.objectName;

    private void TakePlace(SelectedArmoryCell slot)
    {
        slot.Init(armoryOWData, this);
        selectedArmoryCell = slot;
        setUIOnArmorySelection(true);
    }

    private void setUIOnArmorySelection(bool isEquipped)
    {
        // The active remove button is also the mark of an equipped card: armoryCellClick reads it
        // to choose between taking off and putting on.
        removeButton.Node.Active = removeButton.Interactable = isEquipped;
        equipeButton.Node.Active = equipeButton.Interactable = !isEquipped;
        frame?.Sprite = isEquipped ? equippedFrame : otherFrame;
    }
}
