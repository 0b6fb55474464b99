namespace Velbrand;

// Answers to alerts about upgrades and purchases, for who only wants to know that the player has seen them.
public sealed partial class GameSessionHandler
{
    private static AlertController Alerts => GameManager.Instance.uiManager.AlertControllerInstance;

    public void onSecRoomUpgradeAletDismiss(bool upgrade, bool not) => Alerts.AlertDismissAction -= onSecRoomUpgradeAletDismiss;

    public void onWeaponBuyAlertDismiss(bool buy, bool not) => Alerts.AlertDismissAction -= onWeaponBuyAlertDismiss;

    public void onWeaponUpgradeAlertDismiss(bool upgrade, bool not) => Alerts.AlertDismissAction -= onWeaponUpgradeAlertDismiss;
}
