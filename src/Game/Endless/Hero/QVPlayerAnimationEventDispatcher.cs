namespace Velbrand;

/// <summary>Beside the animator of the endless mode's hero: his clips call it by name when a shot leaves or a move is over.</summary>
public sealed class QVPlayerAnimationEventDispatcher : Component
{
    public Gun? gun;

    private static QVPlayerControl? Hero => LevelManager.Instance?.qvPlayerController;

    public void ShootBullet() => Hero?.Fire();

    public void ShootPoisonDart() => Hero?.Fire();

    public void DisableHands() => Hero?.ShootingFinished();

    public void PlayerStoodBack() => Hero?.StoodBack();

    public void JumpEndAnimtionCompleted() => Hero?.JumpEndAnimationFinished(canTriggerDeath: true);

    public void BulletImpactAnimationFinished()
    {
        if (Hero is { inBulletImpact: true } hero)
            hero.SetRunState();
    }

    public void DoorOpenAnimationCompleted()
    {
        if (Hero is { isOpeningDoor: true } hero)
            hero.SetRunState();
    }

    public void PlayerFallDownCompleted() => Hero?.PlayerFallDownCompleted();
}
