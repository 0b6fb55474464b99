/*
 * Gathers the hero's own operations: walking, health, loadout, hacking, restarts and looks. Most
 * lead straight to Open.Seam, and those with a result also pass it a value of the type they
 * return. A few work on the hero's state themselves: the event raisers, the sneak flag, the facing
 * query, the ground layers, the damage switch and the glow. Several properties read a field or the
 * node directly while their setter goes through Open.Seam, so reading and writing take different
 * paths. The frame and start-up code calls in here, for example CheckForGround in each frame.
 */
namespace Velbrand;

// His own operations: signatures first, replaced one by one.
public sealed partial class PlayerControl
{
    /// <summary>
    /// The event is null while nobody has subscribed, hence the conditional call.
    /// </summary>
    private void TellJumpStart() => OnJumpStart?.Invoke();

    private void TellJumpEnd() => OnJumpEnd?.Invoke();

    /// <summary>
    /// OnDied is static and kept per thread, so this reaches only handlers that subscribed on the
    /// thread that raises it, whichever hero they had in mind.
    /// </summary>
    private static void TellDeath() => OnDied?.Invoke();

    // Walking
    public bool IsSneakWalking
    {
        get => isSneakWalking;
        set => isSneakWalking = value;
    }

    public bool IsFacingRight
    {
        // The facing is kept in the sign of the node's horizontal scale: 1 is right, -1 is left,
        // and 0 counts as right.
        get => Node.Scale.X >= 0;
        set => Open.Seam();
    }

    public bool IsOnStaircases
    {
        get => isOnStaircases;
        set => Open.Seam();
    }

    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir) => Open.Seam();

    /// <summary>
    /// Hands out holdTime unchanged; the direction of the stick plays no part.
    /// </summary>
    public int GetJoyStickDirectionThresholdValue() => holdTime;

    public bool CanPlayerMoveUsingJoystick() => Open.Seam(false);

    public void UpdateWalk() => Open.Seam();

    public bool CanSneakWalk() => Open.Seam(false);

    public void StopSneakWalk() => Open.Seam();

    /// <summary>
    /// BeginMove passes the target's X minus the hero's, so a positive value means the target lies
    /// to the right and the size can be anything, not just 1 or -1.
    /// </summary>
    public void CheckAndFlip(float sign) => Open.Seam();

    public void SetWalkAnimationForZuvek(float sign) => Open.Seam();

    /// <summary>
    /// EachFrame calls this after it has updated velocity and lastPosition, and before it looks for
    /// swingable objects and refreshes bounds.
    /// </summary>
    public void CheckForGround() => Open.Seam();

    /// <summary>
    /// Wider than groundLayerMask, which Created sets to Layers.Ground alone: surfaces to cling to
    /// count as ground here.
    /// </summary>
    public Layer GetGroundLayers() => Layers.Ground | Layers.Clinging;

    public float CalculateAngleIn360(Vector2 from, Vector2 to) => Open.Seam(0f);

    public void CheckAndUpdatePlayerWhenFallingFromMidAir() => Open.Seam();

    public void TriggerPlayerLandingEffect() => Open.Seam();

    public void SetParametersIfPlayerOnStairs() => Open.Seam();

    public void SetVelocityZero() => Open.Seam();

    public void SetIdleState() => Open.Seam();

    public void CheckAndSetIdleState() => Open.Seam();

    public void SetIdleAnimation() => Open.Seam();

    public void SetSitAnimation() => Open.Seam();

    public void SetIdleStateOnTrajectoryCancel() => Open.Seam();

    public void TriggerLiftPose(bool isSide) => Open.Seam();

    public void TriggerDoorAnimation(int state, float xPos) => Open.Seam();

    /// <summary>
    /// Holds for every platform and state of the hero; nothing is checked.
    /// </summary>
    public bool CanTargetOnMovingPlatform() => true;

    // Health
    public bool OnFire
    {
        // Reads the field directly, so the answer changes only when the field itself is written.
        get => onFire;
        set => Open.Seam();
    }

    /// <summary>
    /// The trigger name and the enemy may both be null, so harm that has no enemy behind it can be
    /// reported as well.
    /// </summary>
    public void CheckAndDie(int livesToDeduct, long enemyId, bool isSentryGunHit, string? triggerName, Node? enemy, bool fallDownEffect,
        EffectType type, bool isBulletHit, bool ignoreArmor, float animState, bool chopperHit) => Open.Seam();

    /// <summary>
    /// The one yes-or-no query here that passes true to Open.Seam; the others pass false.
    /// </summary>
    public bool LifesAvailable(int lifesToDeduct, bool ignoreArmor) => Open.Seam(true);

    /// <summary>
    /// Created first sets this flag from HasFreeHand. A later call replaces that value, so passing
    /// false also ends the protection that the developer's switch gave.
    /// </summary>
    public void SkipHealthDeduction(bool status) => skipHealthDeduction = status;

    public void ApplyBurn(int dps) => Open.Seam();

    public void UpdateDamageInGasRoom() => Open.Seam();

    public void SetBulletImapct() => Open.Seam();

    public void BulletImpactAnimationCompleted() => Open.Seam();

    public void PerformPlayerLaserDeath(float state) => Open.Seam();

    public void MovingPlatformDeathCrush(bool isBalcony) => Open.Seam();

    public void SpiltPlayer(Node enemy, long id) => Open.Seam();

    public void PerformPlayerDeath() => Open.Seam();

    public void CheckAndFlipAfterDeath(bool status) => Open.Seam();

    public void ResetAnimationTriggers() => Open.Seam();

    public void ResetDeathAnimationTriggers() => Open.Seam();

    public void ShowDamageStep() => Open.Seam();

    // Loadout
    public bool HasJumpBoots
    {
        get => hasJumpBoots;
        set => Open.Seam();
    }

    public void UpdateSelectedWeapon(string weaponCode) => Open.Seam();

    /// <summary>
    /// The type argument is spelled out because a bare null gives the compiler nothing to infer it
    /// from.
    /// </summary>
    public ArmoryModel? GetArmoryInSelectedArmories(string weaponCode) => Open.Seam<ArmoryModel?>(null);

    public bool IsWeaponSelected(string weaponCode) => Open.Seam(false);

    public WeaponType GetWeaponType(string? objectCode) => Open.Seam(WeaponType.Gun);

    public void EquipGunForMordecastDeahtSeq(string weaponCode) => Open.Seam();

    public int GetDamageCount(string? ObjectCode, EnemyPatrol? enemy) => Open.Seam(0);

    public int GetMissChance() => Open.Seam(0);

    public int GetMissDuration() => Open.Seam(0);

    public int GetStunChance() => Open.Seam(0);

    public int GetStunDuration() => Open.Seam(0);

    public int GetEvasionChance() => Open.Seam(0);

    public bool CheckForAvailableAmmo(bool isEnemy, string weaponCode, bool iconEnableCheck) => Open.Seam(false);

    public void UpdateAmmoCount(int count, string weaponCode) => Open.Seam();

    public void AddAmmo(int count, string weaponCode) => Open.Seam();

    public void AddWeapon(string weaponCode) => Open.Seam();

    /// <summary>
    /// FirstFrame calls this as its last step, after health and armour have been set up.
    /// </summary>
    public void UpadateUsedAmmoCountForLevel() => Open.Seam();

    public string GetWeaponNameForWeapnType(string? objectCode) => Open.Seam<string>("");

    public void AddKeys(int count) => Open.Seam();

    public void AddRetinaKeys(int count) => Open.Seam();

    public void AddFlashDrives(int count) => Open.Seam();

    public void AddDocumentKeys(int count) => Open.Seam();

    public void refreshLocks() => Open.Seam();

    // Devices and restarts
    public void StartHacking() => Open.Seam();

    public void EndHacking(float zValue) => Open.Seam();

    public void StopHack() => Open.Seam();

    public void HackCompleted() => Open.Seam();

    public void HackObject(Node detectedObject) => Open.Seam();

    public void SetARGlassesTrigger() => Open.Seam();

    public void SetARHackTrigger() => Open.Seam();

    public void SetCollectibleAnimationTrigger(float triggerState) => Open.Seam();

    public bool CanPlayerEnterArMode() => Open.Seam(false);

    public void StartRescueAction() => Open.Seam();

    public void SetParametersAtCheckPoint() => Open.Seam();

    public void ReviveFinished() => Open.Seam();

    /// <summary>
    /// Health and armour come in separately. GetPlayerLifes returns only their sum, so its result
    /// cannot be split up again and passed in here.
    /// </summary>
    public void SetPlayerLifesAndArmor(int playerHealth, int playerArmor) => Open.Seam();

    public void ChangeExtendedGamePlayStatus() => Open.Seam();

    // Looks
    public bool CanDogAttackPlayer() => Open.Seam(false);

    /// <summary>
    /// Without a SoftGlow node the assignment is skipped.
    /// </summary>
    public void EnableSoftGlow(bool status) => SoftGlow?.Active = status;

    public void SetSkeletonRendererActive(bool status, float delay) => Open.Seam();
}
