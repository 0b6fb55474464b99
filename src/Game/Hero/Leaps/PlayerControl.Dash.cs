/*
 * Takes the hero straight to the aimed point by setting his velocity anew at each update.
 * StartDash stores the goal in jumpFinalPosition and raises isDashing; UpdateDash steers until he
 * is within DashArrival or has come no nearer since the last call, blocked or past the goal, and
 * then calls onDashEnd, which completes the turn.
 */
namespace Velbrand;

// A dash: straight and fast to the point he aimed at, then he drops.
public sealed partial class PlayerControl
{
    private const string Dash = "Dash", DashAnticipation = "DashAnticipation";
    private const float DashSpeed = 150, DashArrival = 1;

    /// <param name="jumpDirection">Only says to which side he looks.</param>
    public void StartDash(Vector2 jumpDirection, Vector2 finalJumpPosition)
    {
        if (fallDown)
            return;
        Mission?.enemyController.DisableTutorialArrow();
        LeaveForLeap();
        inTrajectoryAnticipation = false;
        isDashing = true;
        kicksInDash = false;
        Do(onFoot);
        SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, "sfx_herodash", false, false, AnyPitch, 1, false);
        Mission?.enemyController.DisableStealthKillStabButton();

        Vector2 way = finalJumpPosition - Node.Place;
        (jumpVector, jumpFinalPosition, jumpStartPosition) = (jumpDirection, finalJumpPosition, Node.Place);
        // The longer axis decides, not the distance: a way of (8, 9) is 12 units long, yet the
        // shot comes at once.
        if (MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) > 10)
            Later(0.05f, TriggerEnemyShoot);
        else
            TriggerEnemyShoot();
        if (inClingEffect)
        {
            inClingEffect = false;
            LetGo();
            Mission?.inputController.IsEnabled = false;
        }
        else
        {
            animator.Fire(Dash);
            animator.Set("DashState", MathF.Abs(way.Y) > 3 ? 0 : 1);
            CheckAndFlip(jumpDirection.X);
            EndPauseState(jumpCall: true);
        }
        ReturnToDepth();
        JumpStartPosition = Node.Position;
        DisablePlayerTurnIndicator();
        jumpEndAnimationOnlyOnce = playerAttackAnimationOnlyOnce = enemyHitAnimationOnlyOnce = true;
        // The first update has no earlier distance to compare with, and a leftover one could end
        // the dash at once.
        previousDashDist = float.PositiveInfinity;
        LearnAtDash();
    }

    public void UpdateDash()
    {
        Vector2 way = jumpFinalPosition - Node.Place;
        float left = way.Length();
        if (left < DashArrival || left >= previousDashDist)
        {
            onDashEnd();
            return;
        }
        previousDashDist = left;
        ShowDashKick();
        // With 30 units left this is 30 / 0.2 = 150. Nearer than one step's way the divisor stays
        // at Clock.Step, so he covers just the rest instead of overshooting.
        rigidBody.Velocity = way / MathF.Max(left / DashSpeed, Clock.Step);
    }

    /// <summary>He is there, or something stopped him.</summary>
    public void onDashEnd()
    {
        disablePlayerObstacleCollider();
        rigidBody.Velocity = Vector2.Zero;
        fallDown = false;
        fallingFromAir = true;
        HandlePlayersTurnCompletion();
        if (!inClingEffect && !FallingFromHang)
        {
            IsJumping = false;
            ForgetAim();
            animator.Reset(JumpAnticipation);
            animator.Reset(Dash);
            if (!isOnStaircases && !inAirBlowerRoom && !IsFloorBelow(5))
                animator.Set(JumpVelocity, -0.1f);
            LearnAfterDash();
        }
        isDashing = isEnemyCollided = false;
        // Set after the test above, which skips the jump reset while this is true.
        FallingFromHang = true;
        SetParametersIfPlayerOnStairs();
    }

    public void ResetDashParameters()
    {
        // Runs right to left: the IsJumping setter, which completes the turn of a jump under way,
        // still sees isDashing as it was.
        isDashing = IsJumping = false;
        ForgetAim();
        IsSneakWalking = CanSneakWalk();
    }

    public void SetDashStartTrigger()
    {
        if (!inClingEffect && animator.State != DashAnticipation)
            animator.Fire(DashAnticipation);
    }

    private void ForgetAim()
    {
        // Null, not zero: UpdateJump launches him with whatever vector it finds here.
        jumpVector = null;
        jumpFinalPosition = jumpStartPosition = Vector2.Zero;
    }

    private bool IsFloorBelow(float depth) =>
        World.Physics.Find(Probe.Line(Node.Place, Node.Place - new Vector2(0, depth)), Layers.Ground, out _);
}
