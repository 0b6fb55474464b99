namespace Velbrand;

// What is under the hero's feet, and which way he looks.
public sealed partial class PlayerControl
{
    internal const float UsualGravity = 12, UsualSpeed = 16;

    public bool IsFacingRight
    {
        get => Node.Scale.X >= 0;
        set
        {
            if (IsFacingRight == value)
                return;
            Facing.Turn(Node, value, HealthPointsBg);
            if (OutOfAmmo is { IsShown: true } words)
                words.Scale = new(value ? MathF.Abs(words.Scale.X) : -MathF.Abs(words.Scale.X), 1, 1);
            UpdateHealthUpdateTextScale();
        }
    }

    /// <summary>Set by stairs.</summary>
    public bool IsOnStaircases
    {
        get => isOnStaircases;
        set
        {
            isOnStaircases = value;
            maxSpeed = Footing.Change(rigidBody, toStairs: value);
        }
    }

    /// <param name="sign">The direction: positive is right, 0 changes nothing.</param>
    public void CheckAndFlip(float sign)
    {
        if (sign != 0 && !inClingEffect && !FallingFromHang && !playerCollectingSafe)
            IsFacingRight = sign > 0;
    }

    public void CheckForGround() => isGrounded = Footing.Feel(World, Node.Place, groundLayerMask, isOnStaircases,
        isNarrow: fallingFromAir && !isEnemyStabbed && !isOnMovingPlatform, isClimbing: inAirVentJump, groundDetected, out groundElevation);

    public Layer GetGroundLayers() => Layers.Ground | Layers.Clinging;

    public float CalculateAngleIn360(Vector2 from, Vector2 to) => Footing.Turn(from, to);

    /// <summary>The hero stands on stairs without sliding down.</summary>
    public void SetParametersIfPlayerOnStairs()
    {
        if (inAirBlowerRoom || !isOnStaircases)
            return;
        rigidBody.Velocity = Vector2.Zero;
        rigidBody.Spin = rigidBody.GravityScale = 0;
    }

    public bool CanTargetOnMovingPlatform() => true;
}
