namespace Velbrand;

// Answers to alerts about upgrades and purchases, for callers that only need to know that the player has seen them.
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
