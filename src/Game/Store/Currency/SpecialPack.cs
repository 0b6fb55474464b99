namespace Velbrand;

/// <summary>The page of a pack, over the store: all that is inside, and the button that takes it.</summary>
public sealed class SpecialPack : Component
{
    internal const int Hour = 3600;
    private const float Rise = 0.2f;

    private StoreModel? entry;
    private CurrencyStoreItem? cell;
    private Vector2 place;
    public Label intelReward = null!, badgesReward = null!, energyReward = null!, specialPackTitle = null!;
    public TextLocalizer? badgesWord;
    public Image picture = null!;
    public int intelRewardValue, badgesRewardValue, energyRewardValue;
    public OWSpecialPackModal? packInfo;

    /// <summary>The kind of pack that is shown when it was not opened from a cell.</summary>
    public PackType panelType = PackType.None;

    /// <summary>Takes a gift of intel, once.</summary>
    public Button? claimButton;

    /// <summary>The page itself, without the dark layer over the store.</summary>
    public Area sheet = null!;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    public override void Created() => place = sheet.AnchoredPosition;

    public override void Enabled()
    {
        sheet.AnchoredPosition = place - new Vector2(0, sheet.Height);
        sheet.SlideTo(place, Rise).Ease(Ease.Linear);
    }

    public override void FirstFrame()
    {
        if (entry is null && Manager.owDataHolder.specialPacks.FindLast(IsOfPanelType) is { } pack)
            Show(pack);
        if (Player.userInfo is { freeIntelCollected: true })
            HideClaim();
    }

    /// <summary>Shows the pack of a cell, from which its contents will fly.</summary>
    public void Show(CurrencyStoreItem opened, StoreModel pack)
    {
        cell = opened;
        Show(pack);
    }

    /// <summary>Gives the player what is inside.</summary>
    public void AddRewards()
    {
        if (cell is { Gone: false })
            cell.BuySpecialPackAction();
        else if (entry is not null)
            Player.TakePack(entry);
        DismissPanel();
    }

    public void ClaimFreeIntel()
    {
        HideClaim();
        Player.userInfo?.freeIntelCollected = true;
    }

    public void DismissPanel() => Manager.uiManager.BackClick();

    /// <summary>The picture of a blueprint; null for things other than weapons and armour.</summary>
    public Sprite? GetBluePrintImageForType(BluePrintModel.BluePrintType type) =>
        type != BluePrintModel.BluePrintType.None && Manager.owDataHolder.armoryInfo.Find(weapon => weapon.bluePrintType == type) is { } weapon
            ? World.Resources.Load<Sprite>($"Sprites/blueprints/{Weapons.Of(weapon.objectCode)?.Plan}")
            : null;

    private void Show(StoreModel pack)
    {
        entry = pack;
        packInfo = pack.specialPack!;
        (intelRewardValue, badgesRewardValue, energyRewardValue) = (packInfo.intelReward, packInfo.badgesReward, packInfo.energyReward);
        specialPackTitle.Text = LocalizationManager.Instance.Translate(packInfo.packName);
        picture.Sprite = World.Resources.Load<Sprite>($"Sprites/icons/Store/{packInfo.objectCode}_1") ?? picture.Sprite;
        ShowRow(intelReward, intelRewardValue, Invariant.Text(intelRewardValue));
        ShowRow(badgesReward, badgesRewardValue, Invariant.Text(badgesRewardValue));
        badgesWord?.TargetID = badgesRewardValue == 1 ? "oneBadge" : "badge";
        ShowRow(energyReward, energyRewardValue, $"{energyRewardValue / Hour} {LocalizationManager.Instance.GetText("hours")}");
    }

    private bool IsOfPanelType(StoreModel pack) =>
        pack.specialPack is { packType: not PackType.StoreOffer } content && content.packType == panelType;

    /// <summary>Hides the row of something that the pack does not hold.</summary>
    private static void ShowRow(Label text, int amount, string shown)
    {
        text.Text = shown;
        text.Node.Parent?.Active = amount > 0;
    }

    private void HideClaim()
    {
        claimButton?.Interactable = false;
        claimButton?.Node.Active = false;
    }
}
