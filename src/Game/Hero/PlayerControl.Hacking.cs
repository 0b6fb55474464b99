namespace Velbrand;

// His hands on a computer, a safe or a knot, and the glasses on his nose.
public sealed partial class PlayerControl
{
    /// <summary>Seconds that a step towards the back of the room takes, and the way back.</summary>
    private const float DepthStep = 0.5f;

    /// <summary>He has reached the computer.</summary>
    public void StartHacking()
    {
        isInIdleState = false;
        SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, "sfx_hacking", cacheClip: false, isLoop: false, 1, 1, uniqueLoop: false);
        Mission?.inputController.IsEnabled = false;
        UseHands(currentHackingComputer is { isSideComputer: true } ? 1 : 0);
        if (currentHackingComputer?.eventSource?.Node.Get<BoxCollider>() is { } zone)
            IsFacingRight = zone.Bounds.Centre.X > Node.Place.X;
    }

    /// <param name="zValue">The depth to which he returns.</param>
    public void EndHacking(float zValue)
    {
        SetIdleState();
        animator.Set("Hacking", false);
        isPlayerHacking = false;
        Mission?.inputController.IsEnabled = true;
        GoToPosition(Node.Position with { Z = zValue }, HackCompleted, DepthStep, canPlayerAccess: true);
    }

    /// <summary>He is shot at meanwhile.</summary>
    public void StopHack()
    {
        if (currentHackingComputer is { } computer)
        {
            computer.Node.Active = true;
            computer.InterruptHack();
        }
        if (IsPlayerAccessible)
        {
            stopPlayerTween();
            EndHacking(playerZvalue);
            return;
        }
        // Still on his way to it.
        SetIdleState();
        isPlayerHacking = false;
        stopPlayerTween();
        Mission?.inputController.IsEnabled = true;
        if (MathF.Abs(Node.Position.Z - playerZvalue) > 0.1f)
            GoToPosition(Node.Position with { Z = playerZvalue }, null, DepthStep, canPlayerAccess: true);
        else
            makePlayerAccesssible();
    }

    /// <summary>He stands where he came from.</summary>
    public void HackCompleted()
    {
        if (currentHackingComputer is null)
            return;
        currentHackingComputer = null;
        isPlayerHacking = false;
        if (Mission is { } mission)
            mission.timeManager.AddTimer(1, mission.DisableComputerHackEffect, Node);
    }

    /// <summary>A hack that was dragged onto something in the AR view.</summary>
    public void HackObject(Node detectedObject) => detectedObject.Get<CCCameraHolder>()?.targetCameraController?.PerformArHack();

    public void SetARGlassesTrigger()
    {
        isInIdleState = false;
        ExitCufflinkMineMode();
        animator.Fire("ARGlassesEffect");
    }

    public void SetARHackTrigger() => animator.Fire("ARHack");

    /// <param name="triggerState">How he opens a safe: 2 and 3 a chest, 4 and 5 any other; odd ones have a wheel at their side.</param>
    public void SetCollectibleAnimationTrigger(float triggerState) => UseHands(triggerState);

    /// <summary>He stands free and has nothing else to do.</summary>
    public bool CanPlayerEnterArMode() =>
        isGrounded && isActive && IsPlayerAccessible && canTouchUIObject && isCufflinkMinePlaced && !isDead && !inCombatMode && !IsJumping && !isDashing
        && !isInLadder && !playerMovingInLadder && !isRopeWalk && !inAirVent && !inClingEffect && !FallingFromHang && !ClimbingUp
        && !isInBoxMovingMode && !playerInsiderElevator && !IsPlayerHidden && !isPlayerHacking && !isOpeningDoor && !PausedByNarratveEnemy
        && !isShooting && !isInMeleeAttack && !isEnemyStabbed && !InDogAttack && !isMovingToPlaceMine
        && !(isSneakWalking && OfferedAction == ClickableType.kActionEnemyStab);

    /// <summary>Unties somebody.</summary>
    public void StartRescueAction()
    {
        isInIdleState = false;
        UseHands(0);
        StartRoutine(Untie());

        IEnumerator<Wait> Untie()
        {
            yield return 1;
            TargtedEnemy?.Get<NarrativeEnemyBehaviour>()?.TriggerGetUpAnimationForScientist();
        }
    }

    private void UseHands(float state)
    {
        animator.Set("Hacking", true);
        animator.Set("HackState", state);
    }
}
