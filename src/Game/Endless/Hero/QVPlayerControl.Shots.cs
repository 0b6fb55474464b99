namespace Velbrand;

// One tap, one shot. The gun reports when it is over.
public sealed partial class QVPlayerControl
{
    /// <summary>The kind of the present target, a value of <see cref="ShotAt"/>, or empty.</summary>
    public string shootObject = "";

    /// <summary>The bullet of this shot has left.</summary>
    private bool hasFired;

    public bool isShooting { get; private set; }

    private bool CanShoot => isActive && !isShooting;

    /// <summary>Shoots without a target, to where the aim line ends.</summary>
    public void Shoot()
    {
        SetShootParameters(null, Ahead, "", lineEndPosition, isEnemy: false);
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
        armAngle = AngleTo(shootTargetPos);
        if (IsJumping)
            Fire();
        else
            ShootFromTheGround(shootTargetPos.Y - Middle.Y);
        // Set last: the clip begins with an angle of its own.
        animator.Aim = armAngle;
        if (Weapon?.Used is { } name)
            AnalyticsManager.FireAnalyticsEvent(name, null);
    }

    /// <summary>The gun or the clip has ended the shot, whichever comes first.</summary>
    public void ShootingFinished()
    {
        if (!isShooting)
            return;
        effectsManager?.ShowEffect(Gun.FlashOf(Gun.ShotOf(usedWeapon), isArmRaised: false), false);
        EndShot();
        if (isGrounded)
            SetRunState();
        PutAwayWhatIsEmpty();
    }

    /// <summary>Called by the code or by the clip: one bullet for each shot.</summary>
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

    /// <summary>The hero shoots at heads, and higher the higher the target stands.</summary>
    private float Raised(Vector3 end)
    {
        const float steep = 10, most = 60;
        float angle = Aiming.Angle(Middle, new(end.X, end.Y));
        return angle >= steep ? 1 + 2 * MathF.Min(angle / most, 1) : 1;
    }

    /// <param name="above">Height of the target above the hero's middle.</param>
    private void ShootFromTheGround(float above)
    {
        const float level = 2;
        switch (weaponType)
        {
            case QVWeaponType.Gun:
                SetGunShootDirection(above);
                break;
            // The clips of the umbrella fire when it is open.
            case QVWeaponType.UmbrellaGun when Canopy is { armourHealth: > 0 }:
                Pose("UmbrellaShoot", "UmbrellaShootStart", above, level);
                break;
            case QVWeaponType.UmbrellaGun:
                Pose("TornUmbrellaShoot", "TornUmbrellaShootState", above, level);
                break;
            case QVWeaponType.AutomaticRiffle:
                Pose("RiffleShoot", "RiffleShootStart", above, level);
                Fire();
                break;
            case QVWeaponType.PoisonDart:
                Pose("PoisonDartShoot", "DartShootState", above, level);
                Fire();
                break;
        }
    }

    private void SetGunShootDirection(float above)
    {
        const float level = 4;
        if (ShootRolling())
            return;
        Pose("PistolShoot", "ShootStart", above, level);
        // The clip fires the level shot when the hero's arm is up.
        if (MathF.Abs(above) > level || shootObject != ShotAt.Enemy)
            Fire();
        // Close to a gunman the hero ducks.
        else if (shootTargetPos.X - Middle.X < RollsFrom)
            SetHeight(Rolled);
    }

    private void Pose(string pose, string height, float above, float level)
    {
        animator.Set(height, MathF.Abs(above) <= level ? 0 : MathF.Sign(above));
        animator.Reset(pose);
        animator.Fire(pose);
    }

    private void EndShot()
    {
        if (isShooting && hasFired)
            UpdateAmmoCount(1, usedWeapon);
        gun?.ForgetShot();
        (isShooting, TargtedEnemy, shootTargetPos) = (false, null, default);
        StandTall();
        if (!IsJumping)
            animator.Aim = armAngle = 0;
    }
}
