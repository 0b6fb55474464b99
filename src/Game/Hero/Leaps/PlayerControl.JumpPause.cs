namespace Velbrand;

// In a fight a long leap stops in mid-air: he floats while the others take their turn, then flies on.
public sealed partial class PlayerControl
{
    /// <summary>He flies on after a shot from the pause.</summary>
    public bool JumpingFromMidAirShoot() => isFallingFromMidAirShoot;

    /// <summary>Counts the way, and stops him where the curve turned red.</summary>
    public void pausePlayer()
    {
        jumpDistanceCovered += Vector2.Distance(previousPos, Node.Place);
        if (pausedPositionThreshold is not { } threshold || jumpDistanceCovered < threshold)
            return;
        TellJumpEnd();
        LearnAtPause();
        showJumpLoopStep = false;
        isPaused = true;
        jumpVector = rigidBody.Velocity;
        rigidBody.Frozen = Axes.All;
        pausedFinalPosition = jumpFinalPosition;
        prevPausePosition = Node.Position;
        animator.Set(JumpVelocity, 0);
        DisarmLanding();
        // The others shoot at him now.
        IsJumping = false;
        jumpDistanceCovered = 0;
    }

    /// <summary>The camera looks between him and the one who takes his turn.</summary>
    public void SetCamPositionInPause(Vector2 enemyPos)
    {
        if (pauseCamPosition is null || skeletonRenderer is not { IsInView: true })
            pauseCamPosition = (Node.Place + enemyPos) / 2 + new Vector2(0, 5);
    }

    /// <param name="jumpCall">A new jump or dash takes over; otherwise he flies on as he flew before.</param>
    /// <param name="weaponCode">What he used from the pause.</param>
    public void EndPauseState(bool jumpCall, string? weaponCode = null)
    {
        if (!isPaused)
            return;
        if (Teacher is { displaying: true, currentDialogueIndex: 30 } lesson)
        {
            lesson.DismissDialogue(false);
            showJumpLoopStep = true;
        }
        isPaused = false;
        pausedPositionThreshold = null;
        rigidBody.Frozen = Axes.Rotation;
        if (jumpCall)
            return;

        Vector2 flight = jumpVector ?? Vector2.Zero;
        jumpVector = null;
        // He floats on until he really leaves.
        rigidBody.Frozen = Axes.All;
        if (!fallFromVantrelAttack && (isFallingFromMidAirShoot || !isCufflinkMinePlaced))
            StartMidAirPauseJumpAfterShooting(flight, pausedFinalPosition, null, 0, weaponCode);
        else
            StartJump(flight, pausedFinalPosition, null, 0, fallFromVantrelAttack || flight.Y > 0 ? 0 : 0.4f);
    }

    /// <summary>Rolls out of the shot or throw, and falls on.</summary>
    public void StartMidAirPauseJumpAfterShooting(Vector2 jumpDirection, Vector2 finalJumpPosition, float? pausePointThreshold,
        float totalMagnitude, string? weaponCode)
    {
        if (!isDead)
            RollOutOf(GetWeaponType(weaponCode));
        IsJumping = true;
        StartRoutine(SetJumpParameters(jumpDirection, finalJumpPosition, pausePointThreshold, totalMagnitude, 0.1f));
    }

    public void SetJumpParaemterAfterBulletHit() => EndPauseState(jumpCall: false);

    private void RollOutOf(WeaponType weapon)
    {
        if (weapon switch
            {
                WeaponType.Knife => "MidAirKnifeAttackRoll",
                WeaponType.Gun => "MidAirShootRoll",
                WeaponType.UmbrellaGun => IsUmbrellaTorn ? "MidAirTornUmbrellaRoll" : "MidAirUmbrellaRoll",
                WeaponType.AutomaticRiffle => "MidAirRiffleShootRoll",
                WeaponType.PoisonDart or WeaponType.Granade => "MidAirDartShootRoll",
                _ => null,
            } is { } roll)
            animator.Fire(roll);
        // The clips of these three do not let the others shoot.
        if (weapon is WeaponType.Knife or WeaponType.PoisonDart or WeaponType.Granade)
            Later(HandOverDelay, TriggerEnemyShoot);
    }

    private bool IsUmbrellaTorn => umbrellaGunModel is { armourHealth: <= 0 };
}
