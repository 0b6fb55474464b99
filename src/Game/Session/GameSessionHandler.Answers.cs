namespace Velbrand;

// Handlers of alerts about upgrades and purchases that only have to be read.
public sealed partial class GameSessionHandler
{
    public void onSecRoomUpgradeAletDismiss(bool upgrade, bool not)
    {
    }

    public void onWeaponBuyAlertDismiss(bool buy, bool not)
    {
    }

    public void onWeaponUpgradeAlertDismiss(bool upgrade, bool not)
    {
    }
}
