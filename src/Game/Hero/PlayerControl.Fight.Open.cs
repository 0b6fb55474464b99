/*
 * Holds the calls for the hero's stabs, kicks, punches and stealth attacks. Most go straight to
 * Open.Seam, those with a result passing it 0 or false. Two work by themselves: one raises the
 * event for entering combat, the other answers from the hero's flags whether an attack is under
 * way. OnMultiTap is also subscribed to the input controller while the hero is enabled, so its
 * signature must fit that event.
 */
namespace Velbrand;

// His blows: replace by the real ones.
public sealed partial class PlayerControl
{
    // Blows
    public void OnMultiTap() => Open.Seam();

    public void StabEnemyWithKnife(EnemyPatrol enemy, bool isEnemyAbove) => Open.Seam();

    public void StabEnemy(EnemyPatrol enemy, int stabID) => Open.Seam();

    public void KickEnemy(EnemyPatrol enemy, int stabID, bool stealth) => Open.Seam();

    public void StartPunchAttack(EnemyPatrol enemy, int stabIndex) => Open.Seam();

    public void StabAfterJump() => Open.Seam();

    public void StabbedEnemyWithKnife() => Open.Seam();

    public void StabbedEnemyWithKnifeFromHang() => Open.Seam();

    public void StabbedVantrelWithKnife() => Open.Seam();

    public void IdleAttackAnimationFinished() => Open.Seam();

    public void TriggerKnifeImpactForEnemy() => Open.Seam();

    public void TriggerStealthAnimationForVantrel() => Open.Seam();

    public void HideAttackCompleted() => Open.Seam();

    public void PunchEnemy() => Open.Seam();

    public void EnemyMeleePunchCompleted() => Open.Seam();

    public void TriggerDogDeath() => Open.Seam();

    public void TriggerDogHitFromPlayerPush() => Open.Seam();

    public int GetStealthAttackDamage() => Open.Seam(0);

    public int GetStabAttackDamage() => Open.Seam(0);

    public int GetHandAttackDamage() => Open.Seam(0);

    public void TriggerStealthAttackPose(bool enemyFacingRight) => Open.Seam();

    public void UpdateStealthPoseForSelectedWeapon(bool stabbing) => Open.Seam();

    public bool CanShowHandAction(string weaponCode) => Open.Seam(false);

    /// <summary>
    /// Touches no icon itself: it raises OnEnterCombatMode, and without a subscriber nothing
    /// happens.
    /// </summary>
    public void DisbaleGameIconsInMeleeAttack() => OnEnterCombatMode?.Invoke();

    /// <summary>
    /// One flag out of seven is enough. Falling after an attack or a shot in mid-air still counts,
    /// so the answer can stay true once isShooting is false again.
    /// </summary>
    public bool IsPlayerInAttackState() =>
        isShooting || InDogAttack || isInMeleeAttack || isEnemyStabbed || playerPunchedEnemy || isFallingFromMidAirAttack
            || isFallingFromMidAirShoot;

    public bool IsEnemyBehindZuvek(EnemyPatrol enemyPatrol) => Open.Seam(false);

    public bool IsZuvekBehindEnemy(EnemyPatrol enemyPatrol) => Open.Seam(false);

    public void AttackEnemyInHideState() => Open.Seam();

    public void UpdateHideAttackMovement() => Open.Seam();

    public void ResetAttackParameters() => Open.Seam();

    public bool CheckForJumpAttack() => Open.Seam(false);
}
