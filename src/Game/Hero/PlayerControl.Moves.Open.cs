/*
 * Gives the hero's jumps, dashes, scripted moves, ladders, rope walks, air vents, box pushing,
 * clinging and hiding their signatures and leads each call to Open.Seam. No argument is read here
 * and no field of the hero is touched, so a caller can count on nothing beyond what Open.Seam
 * itself does. The yes-or-no members pass false to Open.Seam and return what it hands back.
 * GoToPositionBezier differs from the rest: it is an iterator, so its call to Open.Seam waits
 * until someone steps it.
 */
namespace Velbrand;

// The hero's jumps, dashes, ways and holds: signatures first, replaced one by one.
public sealed partial class PlayerControl
{
    /// <summary>
    /// Takes and returns nothing, so a handler has to capture whatever it needs to know about the
    /// move that ended.
    /// </summary>
    public delegate void Callback();

    public bool IsJumping
    {
        get => Open.Seam(false);
        set => Open.Seam();
    }

    public bool CanDrag => Open.Seam(false);

    /// <summary>
    /// The threshold is nullable, which keeps "no threshold" apart from a threshold of 0.
    /// </summary>
    public void StartJump(Vector2 direction, Vector2 finalJumpPosition, float? pausePointThreshold, float totalMagnitude, float delay) =>
        Open.Seam();

    public void UpdateJump() => Open.Seam();

    public void callJumpEnd() => Open.Seam();

    public void EndPauseState(bool jumpCall, string weaponCode = "") => Open.Seam();

    /// <summary>
    /// Takes the same direction, end position, threshold and magnitude as StartJump, but a weapon
    /// code where StartJump takes a delay.
    /// </summary>
    public void StartMidAirPauseJumpAfterShooting(Vector2 jumpDirection, Vector2 finalJumpPosition, float? pausePointThreshold,
        float totalMagnitude, string weaponCode) => Open.Seam();

    public void SetCamPositionInPause(Vector2 enemyPos) => Open.Seam();

    public void SetJumpParaemterAfterBulletHit() => Open.Seam();

    public bool JumpingFromMidAirShoot() => Open.Seam(false);

    public void JumpEndAnimationFinished(bool canTriggerDeath) => Open.Seam();

    public void JumpRollingAnimationFinished() => Open.Seam();

    public void SetJumpEnd() => Open.Seam();

    public void TriggerJumpAscendingAnimation() => Open.Seam();

    public void ResetJumpParameters() => Open.Seam();

    public void SetJumpStartTrigger(bool isDash) => Open.Seam();

    public void disablePlayerObstacleCollider() => Open.Seam();

    public void StartDash(Vector2 jumpDirection, Vector2 finalJumpPosition) => Open.Seam();

    public void UpdateDash() => Open.Seam();

    public void onDashEnd() => Open.Seam();

    public void ResetDashParameters() => Open.Seam();

    public void GoToPosition(Vector3 target, Callback? OnTargetReached, float timeDuration, bool canPlayerAccess) => Open.Seam();

    /// <summary>
    /// Calling this only creates the enumerator. The body runs at the first MoveNext, which returns
    /// false, so a caller that steps it to the end gets no Wait at all.
    /// </summary>
    public IEnumerator<Wait> GoToPositionBezier(Vector3 start, Vector3 control, Vector3 end, float duration, float startDelay,
        Callback? onArrival, float callbackDelay)
    {
        Open.Seam();
        // This statement makes the method an iterator. Without it the body would need to return an
        // IEnumerator<Wait>, and Open.Seam would run during the call itself.
        yield break;
    }

    public void stopPlayerTween() => Open.Seam();

    public bool IsInLadder
    {
        get => Open.Seam(false);
        set => Open.Seam();
    }

    public void SetLadderJumpPose() => Open.Seam();

    public void SetLadderIdleState() => Open.Seam();

    public bool IsInRopeWalk
    {
        get => Open.Seam(false);
        set => Open.Seam();
    }

    public void ClimbPlayerDownFromRopeWalk() => Open.Seam();

    public void SetRopeWalkClimbDownEndTrigger() => Open.Seam();

    public void StartAirVentMovement(Vector3 endPos, Vector3 playerPos, bool boxJump, bool platfromJump) => Open.Seam();

    public void AirVentClimbFinished() => Open.Seam();

    public void ChangePositionForBoxJumping() => Open.Seam();

    public void SetPlayerPosition() => Open.Seam();

    public void EndAirVentMovement() => Open.Seam();

    public bool IsInAirVent
    {
        get => Open.Seam(false);
        set => Open.Seam();
    }

    public bool CanTargetInAirvent() => Open.Seam(false);

    public void MakeAirVentJumpFlagFalse() => Open.Seam();

    public void TriggerJumpIfPlayerColldierWithAirvent() => Open.Seam();

    public void SetAirBlowerAnimation() => Open.Seam();

    public void UpdateBoxMovement() => Open.Seam();

    public void SetPlayerVelocityZeroInBoxMovingMode() => Open.Seam();

    public void TriggerBoxMovingAnimation(int state) => Open.Seam();

    public void ResetMovingBoxParameters() => Open.Seam();

    public bool InClingEffect
    {
        get => Open.Seam(false);
        set => Open.Seam();
    }

    public bool CanPlayerCling() => Open.Seam(false);

    public void MovePlayerToHangingOrClingingEffect(Vector3 hangPosition, Vector3 endPosition, bool clinging, bool flip) => Open.Seam();

    public void ClimbPlayerUp() => Open.Seam();

    public void MovePlayerInClimbUpFromCling(bool isRoom) => Open.Seam();

    public void ClimbPlayerDown() => Open.Seam();

    public void SetHideState(bool start, Vector3 endPosition) => Open.Seam();

    public void TriggerHideEnd() => Open.Seam();

    public void UpdateHideMovement() => Open.Seam();

    public void HideCompleted() => Open.Seam();
}
