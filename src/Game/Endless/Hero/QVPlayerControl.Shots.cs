namespace Velbrand;

// One tap, one shot. It is over when the gun says so.
public sealed partial class QVPlayerControl
{
    /// <summary>Of the present target, as <see cref="ShotAt"/> calls it, or nothing.</summary>
    public string shootObject = "";

    /// <summary>The bullet of this shot has left.</summary>
    private bool hasFired;

    private bool CanShoot => isActive && !isShooting && !inBulletImpact && !isOpeningDoor;

    /// <summary>Straight ahead.</summary>
    public void Shoot()
    {
        const float far = 20;
        SetShootParameters(null, Ahead, "", new(Middle + new Vector2(far * Ahead, 0), Node.Position.Z), isEnemy: false);
        CameraShake.Hit();
    }

    public void SetShootParameters(Node? targetObject, float sign, string collisionLayer, Vector3 endPosition, bool isEnemy)
    {
        (TargtedEnemy, shootObject, usedWeapon) = (targetObject, collisionLayer, selectedWeapon);
        shootTargetPos = isEnemy ? endPosition + new Vector3(0, Raised(endPosition), 0) : endPosition;
        CheckAndFlip(sign);
        (isShooting, hasFired) = (true, false);
        animator.Reset("GoToIdle");
        animator.Set("JumpVelocity", 0);
        Vector2 way = new Vector2(shootTargetPos.X, shootTargetPos.Y) - Middle;
        animator.Aim = float.RadiansToDegrees(MathF.Atan2(way.Y, MathF.Abs(way.X)));
        if (IsJumping)
            Fire();
        else
            ShootFromTheGround(way);
        if (Weapon?.Used is { } name)
            AnalyticsManager.FireAnalyticsEvent(name, null);
    }

    /// <summary>The gun has ended the shot, or the clip, whichever comes first.</summary>
    public void ShootingFinished()
    {
        if (!isShooting)
            return;
        effectsManager?.ShowEffect(Gun.FlashOf(Gun.ShotOf(usedWeapon), isArmRaised: false), false);
        EndShot();
        if (isGrounded && !isDashing && !IsJumping && !isDead && !inAirVentJump)
            SetRunState();
        UpdateAmmoCount(1, usedWeapon);
    }

    /// <summary>By the code or by the clip: one bullet for a shot.</summary>
    internal void Fire()
    {
        if (hasFired || !isShooting)
            return;
        hasFired = true;
        if (weaponType == QVWeaponType.PoisonDart)
            gun?.ShootPoisonDartInEndlessMode();
        else
            gun?.ShootInEndlessMode(false);
    }

    private void Shoot(Target target)
    {
        if (target.Gunman is { } gunman)
            gunman.attackedByGun = true;
        SetShootParameters(target.Node, target.Place.X - Node.Place.X, target.Kind, new(target.Place, Node.Position.Z), target.Gunman is not null);
        if (target.Gunman is not null)
            CameraShake.Hit();
        else if (target.Kind != ShotAt.Explosive)
            CameraShake.Crash();
    }

    /// <summary>He shoots at heads, the more so the higher somebody stands.</summary>
    private float Raised(Vector3 end)
    {
        const float steep = 10, most = 60;
        float angle = float.RadiansToDegrees(MathF.Atan2(end.Y - Middle.Y, MathF.Abs(end.X - Middle.X)));
        return angle >= steep ? 1 + 2 * MathF.Min(angle / most, 1) : 1;
    }

    private void ShootFromTheGround(Vector2 way)
    {
        const float level = 2, levelPistol = 4;
        switch (weaponType)
        {
            case QVWeaponType.Gun:
                Pose("PistolShoot", "ShootStart", levelPistol);
                // The clip fires the far level shot when his arm is up.
                if (MathF.Abs(way.Y) > levelPistol || shootObject != ShotAt.Enemy)
                    Fire();
                break;
            case QVWeaponType.UmbrellaGun when Canopy is { armourHealth: > 0 }:
                Pose("UmbrellaShoot", "UmbrellaShootStart", level);
                break;
            case QVWeaponType.UmbrellaGun:
                Pose("TornUmbrellaShoot", "TornUmbrellaShootState", level);
                break;
            case QVWeaponType.AutomaticRiffle:
                Pose("RiffleShoot", "RiffleShootStart", level);
                Fire();
                break;
            case QVWeaponType.PoisonDart:
                Pose("PoisonDartShoot", "DartShootState", level);
                Fire();
                break;
        }

        void Pose(string pose, string height, float near)
        {
            animator.Set(height, MathF.Abs(way.Y) <= near ? 0 : MathF.Sign(way.Y));
            animator.Reset(pose);
            animator.Fire(pose);
        }
    }

    private void EndShot()
    {
        (isShooting, TargtedEnemy) = (false, null);
        animator.Aim = 0;
    }
}
