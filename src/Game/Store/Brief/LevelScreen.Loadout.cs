namespace Velbrand;

// The page with the player's weapons and the four slots for them.
public sealed partial class LevelScreen
{
    /// <summary>Equipment that is always there and cannot be chosen.</summary>
    private static readonly string[] neverChosen = [Constants.ARMOR, Constants.HAND_ACTIONS, Constants.AR_GLASSES];

    /// <summary>The cell that all others are copied from, the first child of the list.</summary>
    public ArmoryCellV2 armoryCellCache = null!;
    public SelectedArmoryCell[] selectedArmoryCells = [];
    public float layoutGap = 14, layoutPadding;

    public delegate SelectedArmoryCell? OnArmorySelected(ArmoryModel weapon, int slot);

    /// <param name="data">The weapon.</param>
    /// <param name="indexCount">-1 = the first empty slot.</param>
    public SelectedArmoryCell? OnObjectDetected(ArmoryModel data, int indexCount)
    {
        int slot = indexCount == -1 ? Array.FindIndex(selectedArmory, static weapon => weapon is null) : indexCount;
        if (slot < 0 || slot >= selectedArmoryCells.Length)
            return null;
        selectedArmory[slot] = data;
        return selectedArmoryCells[slot];
    }

    public void OnObjectUnDetected(ArmoryModel data)
    {
        for (int i = 0; i < selectedArmory.Length; i++)
            if (selectedArmory[i]?.objectCode == data.objectCode)
                selectedArmory[i] = null;
    }

    private void setArmoryUI()
    {
        Node list = armoryCellCache.Node.Parent!;
        if (list.ChildCount > 1)
            return;
        List<ArmoryCellV2> cells = [];
        List<ArmoryModel> weapons = Manager.owDataHolder.GetAllVisibleArmory();
        foreach (ArmoryModel weapon in weapons)
        {
            if (neverChosen.Contains(weapon.objectCode) || !(Owns(weapon) || IsSelected(weapon)))
                continue;
            ArmoryCellV2 cell = armoryCellCache.Node.Copy(list).Get<ArmoryCellV2>()!;
            cell.Node.Active = true;
            cell.Init(weapon, OnObjectDetected);
            cells.Add(cell);
        }
        OneDirectionalLayout.HorizontalLayout([.. cells.Select(static cell => cell.Node.Area!)], list.Area!, layoutPadding, layoutGap, true);
        armoryCellCache.Node.Active = false;
        if (weapons.Count == 0)
            foreach (SelectedArmoryCell slot in selectedArmoryCells)
                slot.setLockIcon();
        PutSelectedIntoSlots(cells);
    }

    private static bool Owns(ArmoryModel weapon) => Player.gameSession?.armoryData.IsArmoryLocked(weapon.objectCode) == false;

    /// <summary>Whoever has no weapon yet is lent a knife for his raid.</summary>
    private bool IsSelected(ArmoryModel weapon) => Array.Exists(selectedArmory, selected => selected?.objectCode == weapon.objectCode);

    /// <summary>Fills the slots in the list's order, each weapon once. Selected weapons without a cell follow behind them.</summary>
    private void PutSelectedIntoSlots(List<ArmoryCellV2> cells)
    {
        string[] selected = [.. selectedArmory.OfType<ArmoryModel>().Select(static weapon => weapon.objectCode)];
        ArmoryCellV2[] chosen = [.. cells.Where(cell => selected.Contains(cell.armoryOWData.objectCode)).Take(selectedArmoryCells.Length)];
        ArmoryModel[] others = [.. selectedArmory.OfType<ArmoryModel>()
            .Where(weapon => !chosen.Any(cell => cell.armoryOWData.objectCode == weapon.objectCode))];
        Array.Clear(selectedArmory);
        for (int i = 0; i < chosen.Length; i++)
            chosen[i].OnobjectDetected(selectedArmoryCells[i].Node);
        for (int i = 0; i < others.Length && chosen.Length + i < selectedArmory.Length; i++)
            selectedArmory[chosen.Length + i] = others[i];
    }

    /// <summary>The player may own other weapons when the page is opened again.</summary>
    private void EmptyArmoryList()
    {
        Node list = armoryCellCache.Node.Parent!;
        for (int i = list.ChildCount - 1; i > 0; i--)
            list.Child(i).Destroy();
        armoryCellCache.Node.Active = true;
    }
}
