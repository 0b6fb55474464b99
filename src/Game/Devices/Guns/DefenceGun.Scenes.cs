namespace Velbrand;

// For levels and animations that control a gun directly.
public abstract partial class DefenceGun
{
    private DeviceWords? words;

    public void EnableTextPopUp() => (words ??= new DeviceWords(this, new(0, 10, 0))).Show();

    public void DisableTextPopUp() => words?.Hide();

    public void EnemyExitGunRegion() => StopShoot();
}
