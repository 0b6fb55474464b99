namespace Velbrand;

// How and where the hero moves.
public sealed partial class PlayerControl
{
    public float maxSpeed = 16;
    /// <summary>Measured from frame to frame.</summary>
    public Vector3 velocity, lastPosition;
    public Vector2 previousPos;
    /// <summary>The depth at which the hero walks.</summary>
    public float playerZvalue;

    // Ground
    public bool isGrounded = true;
    /// <summary>Slope under the hero in degrees, 0 to 360.</summary>
    public float groundElevation;
    public bool isOnStaircases;
    public Layer groundLayerMask;
    public readonly Hit[] groundDetected = new Hit[1];

    // Falling
    /// <summary>The fall ends in death.</summary>
    public bool dieAtground;

    /// <summary>The hero crouches, and waits for the finger to be lifted.</summary>
    public bool inTrajectoryAnticipation;
}
