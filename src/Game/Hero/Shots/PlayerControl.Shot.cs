namespace Velbrand;

// A shot, from the first move of the hero's arm until he is ready for the next one. The clip says when the bullet leaves.
public sealed partial class PlayerControl
{
    internal GunPose GunPose => field ??= new(this);

    // What the gun asks when the bullet leaves
    public Vector3 shootTargetPos => GunPose.Target;
    public Vector3 dartUPosition => GunPose.DartFrom;
    public bool shootHandSprites => GunPose.IsArmRaised;

    /// <param name="sign">Whether the target is to the right.</param>
    /// <param name="collisionLayer">What the hero shoots at, a value of <see cref="ShotAt"/>.</param>
    public void SetShootParameters(Node targetObject, float sign, string collisionLayer, Vector3 endPosition, bool isEnemy)
    {
        // Icons outlive a change of weapon; without a gun the hero would wait for his shot forever.
        if (!IsGunEquipped && !(isEnemy && weaponType == WeaponType.PoisonDart))
            return;
        if (!ignoreAmmo && !CheckForAvailableAmmo(isEnemy, selectedWeapon ?? ""))
        {
            EnableOutOfAmmoPopUp(null);
            return;
        }
        holdTime = 0;
        GunPose.ChooseTarget(endPosition, isEnemy);
        playerJumpedOrDashed = false;
        CheckAndFlip(sign);
        // While sneaking the hero would never get to his shot. Without a shot he stays ready to strike, and the stick can call that off.
        LeaveSneaking();
        Do(new Shooting(this) { From = deed is OnLadder or Hovering ? deed : null });
        TargtedEnemy = targetObject;
        shootObject = collisionLayer;
        animator.Reset(GoToIdle);
        animator.Set(JumpVelocity, 0);
        usedWeapon = selectedWeapon;
        GunPose.Aim(isEnemy);
        DisablePlayerTurnIndicator();
        isPlayerTargeted = false;
        if (isPaused)
            Turn?.Take();
    }

    /// <summary>The bullet has left.</summary>
    public void EndPlayerShootWithDelay() => (deed as Shooting)?.BulletHasLeft();

    /// <summary>The clip is over.</summary>
    public void ShootingFinished() => (deed as Shooting)?.ClipEnded();

    /// <summary>A burst at the boss from nearby keeps both in the air; otherwise the boss notes where to leap next.</summary>
    internal bool IsBossWaiting()
    {
        if (GetWeaponType(usedWeapon) == WeaponType.Gun
            || TargtedEnemy?.Get<EnemyPatrol>() is not { isEnemyDied: false, IsBoss: true } boss)
            return false;
        if (GetWeaponType(usedWeapon) == WeaponType.AutomaticRiffle && Vector2.Distance(boss.Node.Place, Node.Place) < 30)
            return true;
        boss.dashToMidair = true;
        boss.SetVantrelParametersAfterPlayerAutomaticTurnCompletion();
        return false;
    }
}
