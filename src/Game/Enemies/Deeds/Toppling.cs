namespace Velbrand;

/// <summary>The guard is off his feet, alive or dead, and may go over an edge. Then he falls until there is a floor.</summary>
internal abstract class Toppling(EnemyPatrol guard, Wound wound) : GuardDeed(guard)
{
    private const float Gravity = 5, UsualGravity = 12, FallSpeed = 70, Rim = 2;

    /// <summary>Below this height the guard looks for a floor.</summary>
    private float? rim;

    /// <summary>What has thrown the guard down, or killed him.</summary>
    public Wound Wound { get; set; } = wound;

    public bool Falls => rim is not null;

    public override bool Sees => !Falls;

    public virtual bool IsCarried => false;

    public void GoOverEdge()
    {
        // A mine reaches guards who sleep far from the camera, too: asleep, one would not notice the floor below, and fall for ever.
        Guard.SetEnemyPatrolActive(true);
        Guard.StopSliding();
        Guard.rigidBody.Frozen = Axes.Rotation;
        Guard.rigidBody.GravityScale = Gravity;
        rim = Guard.Node.Position.Y - Rim;
    }

    /// <summary>Killed in the air, the guard falls on.</summary>
    public void FallOn(Toppling before) => rim = before.rim;

    public override void PhysicsStep()
    {
        if (rim is not { } height || (Guard.Node.Position.Y >= height && !IsCarried))
            return;
        if (Guard.CheckForGround())
            Guard.StopEnemyFallingAtGround();
        else
            Guard.rigidBody.Velocity = new(0, -FallSpeed);
    }

    public void Land()
    {
        rim = null;
        Guard.rigidBody.Frozen = Axes.All;
        Guard.rigidBody.Velocity = Vector2.Zero;
        Guard.rigidBody.GravityScale = UsualGravity;
    }

    protected override void End(bool isCutOff)
    {
        if (Falls && Guard.deed is not Toppling)
            Land();
    }
}
