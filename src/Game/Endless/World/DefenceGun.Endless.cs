namespace Velbrand;

// In the endless mode a gun takes no turns: it aims at once at a hero who has his feet on the ground, and fires. While it turns, its red line
// warns him.
public abstract partial class DefenceGun
{
    /// <summary>Game seconds from one burst to the next.</summary>
    private const float Reload = 2;

    private double loadedAt;

    public bool IsWreckInView => isDead && Wreck?.GetBelow<PictureRenderer>(hidden: true) is { IsInView: true };

    public Vector2 WreckPlace => Body.Bounds.Centre;

    /// <summary>Whether a place is in the gun's field.</summary>
    protected abstract bool Covers(Vector2 place);

    private void WatchRunner()
    {
        if (isDead || isHacked || World.Time.Now < loadedAt || Mission is not { missionCompleted: false, qvPlayerController: { } runner }
            || runner is not { isDead: false, IsActive: true, isDashing: false, IsGrounded: true, IsJumping: false, IsInLift: false }
            || !runner.CanTargetInAirvent() || !Covers(runner.bounds.Centre) || CheckForGround(runner.bounds.Centre))
            return;
        loadedAt = World.Time.Now + Reload;
        targetPosition = new(runner.bounds.Centre, runner.Node.Position.Z);
        Mount?.Get<Animator>()?.On = false;
        DrawLine();
        if (Turn(runner.bounds.Centre) is { } turn)
            turn.Then(FireAtRunner);
        else
            FireAtRunner();
    }

    /// <summary>A hero who has left the ground meanwhile has escaped.</summary>
    private void FireAtRunner()
    {
        RemoveLine();
        if (isDead)
            return;
        if (Mission?.qvPlayerController is not { isDead: false, IsJumping: false, IsInLift: false })
        {
            StopShoot();
            return;
        }
        gunSmokeAnim?.Fire(Kind + "Fire");
        Sound.Play(voice, "sfx_turret_shoot");
        if (gunWeapon is { } weapon)
        {
            weapon.enemyGunPosition = Muzzle?.Position ?? Node.Position;
            weapon.ShootInEndlessMode(false);
        }
        Later(BurstTime, StopShoot);
    }
}
