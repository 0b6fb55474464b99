namespace Velbrand;

/// <summary>All weapons, owned or for sale, side by side.</summary>
public sealed class ArmoryUpgradeScreen : UIBase
{
    /// <summary>The carousel beside the scroll view places the cells.</summary>
    public bool isCarouselScroll;
    public Node? ammoPurchasePanel;

    /// <summary>The hidden cell that all others are copied from.</summary>
    public Node armoryCell = null!;
    public float layoutGap, layoutPadding;
    public Area content = null!;
    public ArmoryUpgradeCell? currentArmoryAmmoPanel;

    public delegate void OnAmmoButtonClick(ArmoryUpgradeCell cell);

    public override void Created()
    {
        GameManager.Instance.gameSessionHandler?.KeepChapterWeapons();
        List<Area> cells = [];
        foreach (ArmoryModel weapon in GameManager.Instance.owDataHolder.GetAllVisibleArmory())
        {
            if (weapon.objectCode == Constants.ARMOR)
                continue;
            Node cell = armoryCell.Copy(content.Node);
            cell.Active = true;
            cell.Get<ArmoryUpgradeCell>()!.Init(weapon, OnAmmoClick);
            cells.Add(cell.Area!);
        }
        if (!isCarouselScroll)
            OneDirectionalLayout.HorizontalLayout([.. cells], content, layoutPadding, layoutGap, true);
    }

    public void OnAmmoClick(ArmoryUpgradeCell cell)
    {
        ammoPurchasePanel?.Active = true;
        currentArmoryAmmoPanel = cell;
    }

    public void setAmmoPanelUI() => currentArmoryAmmoPanel?.setAmmoUI();

    /// <summary>Buys one round for the weapon whose panel is open.</summary>
    public void AmmoBuyClick() => currentArmoryAmmoPanel?.AmmoPurchasePanelClick();

    public void AmmoPackBuyClick() => currentArmoryAmmoPanel?.AmmoPACKPurchasePanelClick();

    public void AmmpPanelCloseClick()
    {
        ammoPurchasePanel?.Active = false;
        currentArmoryAmmoPanel = null;
    }

    public void CloseButtonClick() => GameManager.Instance.uiManager.BackClick();

    public void LevelFailCloseButtonClick() => Node.Destroy();
}
