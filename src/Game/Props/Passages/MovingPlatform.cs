namespace Velbrand;

/// <summary>Takes along who stands on a moving platform.</summary>
public sealed partial class MovingPlatform : Component
{
    public Node? platform;
    public float MovingSpeed = 1;
    public Animator? animator;
    public Node? leftClingCollider, rightClingCollider, GroundCollider;
    public float height;
    public bool PlatformMovingUp, platformMoving;
}
