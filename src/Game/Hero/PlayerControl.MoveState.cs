namespace Velbrand;

// How and where he moves.
public sealed partial class PlayerControl
{
    public float maxSpeed = 16;
    /// <summary>The stick as last accepted.</summary>
    public Vector2 movementDirection;
    public JoyStickDirection joyStickDirection, tempDir;
    /// <summary>For how many stick events he has been pushed into the same direction.</summary>
    public int holdTime;
    public bool isValidMove;
    /// <summary>Measured from frame to frame.</summary>
    public Vector3 velocity, lastPosition;
    public Vector2 previousPos;
    /// <summary>The depth at which he walks.</summary>
    public float playerZvalue;
    public bool isInIdleState;
    private bool isSneakWalking;

    // Ground
    public bool isGrounded = true;
    /// <summary>Slope under him in degrees, 0 to 360.</summary>
    public float groundElevation;
    public bool isOnStaircases;
    public Layer groundLayerMask;
    public readonly Hit[] groundDetected = new Hit[1];
    public Vector3 start_GroundCheck, end_GroundCheck;
    public Vector2 point_GroundCheck, size_GroundCheck;

    // Falling
    public bool fallingFromAir, fallingFromAirAfterPause, isFallingFromMidAirShoot, isFallingFromMidAirAttack;
    /// <summary>The fall ends in death.</summary>
    public bool dieAtground;
    public bool canFallFromBalcony;

    // Jumps and the pause in mid-air
    public float RollHeight = 45;
    public bool canPlayerRollAfterJump = true;
    public bool isJumping, jumpStarted, isForceFullJump;
    public Vector2? jumpVector;
    public Vector2 jumpFinalPosition, jumpStartPosition;
    public Vector3 JumpStartPosition;
    public float jumpMagnitude, jumpDistanceCovered;
    public bool isPaused;
    public Vector2 pausedFinalPosition;
    public float? pausedPositionThreshold = 0;
    public Vector3 prevPausePosition;
    public bool inJumpEndAnim, jumpEndAnimationOnlyOnce, inTrajectoryAnticipation;

    // Dashes and rolls
    public bool isDashing, inRollState;
    public float previousDashDist;

    // Ladders, ropes, air vents, crates
    public Tween? playerTween;
    public bool jumpFromAirVentExit;

    // Hanging and clinging
    public bool inClingEffect, isClinging, isHanging, FallingFromHang, ClimbingUp, canFlipInHang;
    public Vector3 hangOrClingPosition, climbUpPosition;
}
