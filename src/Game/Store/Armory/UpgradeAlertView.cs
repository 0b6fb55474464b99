namespace Velbrand;

/// <summary>Shows in an alert the weapon or other thing that it is about.</summary>
public sealed class UpgradeAlertView : Component
{
    public Label nameText = null!;
    /// <summary>Only weapons have a picture.</summary>
    public Image? icon;

    public void Init(string? categoryCode, string objectCode)
    {
        if (categoryCode is null || GameManager.Instance.owDataHolder.GetRoomDataInfoForEntity(categoryCode, objectCode) is not { } entry)
            return;
        nameText.Text = Invariant.Upper(WeaponCell.NameOf(entry));
        Sprite? sprite = categoryCode == Constants.WEAPONS_CATEGORY ? WeaponPicture.Of(objectCode) : null;
        icon?.Sprite = sprite;
        icon?.Node.Active = sprite is not null;
    }
}
