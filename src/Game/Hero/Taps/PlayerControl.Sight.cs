namespace Velbrand;

// Whom he can see and hit, and when he may act on anything at all.
public sealed partial class PlayerControl
{
    /// <summary>Nothing solid between his middle and the guard's head.</summary>
    public bool CanSeeEnemy(EnemyPatrol enemy) =>
        !enemy.isEnemyDied && !World.Physics.Find(Probe.Line(bounds.Centre, enemy.bounds.Centre + Vector2.UnitY), Layers.Ground, out _);

    public bool CheckForObstruction(Vector2 fromPosition, Vector2 toPosition) =>
        World.Physics.Find(Probe.Line(fromPosition, toPosition), groundLayerMask, out _);

    /// <summary>Whether things and guards may offer themselves to him: he has his hands free and the player his controls.</summary>
    public bool CanShowIcon() =>
        HasControls && isActive && IsPlayerAccessible && !IsInGlassesView
        && !inClingEffect && !FallingFromHang && !IsPlayerHidden && !isInLadder && !isRopeWalk
        && !playerInsiderElevator && !inAirVent && !inAirVentJump && !isInBoxMovingMode
        && !isJumping && !jumpStarted && !isDashing && !inTrajectoryAnticipation && !fallDown && !onFire
        && !playerInHideAttack && !isEnemyStabbed && !isInMeleeAttack && !InDogAttack && isCufflinkMinePlaced
        && !isOpeningDoor && !isPlayerHacking;

    /// <summary>The last lessons of the first chapter leave them to him while they talk.</summary>
    private static bool HasControls => Teacher is { } lesson
        && (lesson.isHUDActive
            || (Chapter == 1 && lesson is { displaying: true, currentDialogueIndex: >= 29 and <= 31 }));

    private bool IsClearTo(Vector2 target) => !CheckForObstruction(bounds.Centre - new Vector2(0, 0.5f), target);
}
