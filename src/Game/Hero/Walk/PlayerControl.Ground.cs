namespace Velbrand;

// What is under the hero's feet, and which way he looks.
public sealed partial class PlayerControl
{
    internal const float UsualGravity = 12, UsualSpeed = 16;

    private readonly Hit[] zonesAhead = new Hit[16];

    private TightGap gap = null!;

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

    /// <summary>What the hero's body passes on a level way, from his middle to a little beyond its end. The floor is no part of it.</summary>
    internal Probe PassageAlong(Vector2 way)
    {
        const float aboveFloor = 0.5f, beyond = 2;
        Box body = PlayerBoxCollider.Bounds;
        float length = MathF.Abs(way.X) + beyond;
        return Probe.Box(body.Centre + new Vector2(MathF.CopySign(length / 2, way.X), aboveFloor / 2), new(length, body.Size.Y - aboveFloor));
    }

    /// <summary>For moves that the player has not asked for: they do not take the hero into a trap or a fire.</summary>
    internal bool IsHarmIn(in Probe passage)
    {
        int count = World.Physics.Find(passage, Layers.Trigger, zonesAhead);
        for (int i = 0; i < count; i++)
            if (zonesAhead[i].Node.Get<IHarmful>() is not null)
                return true;
        return false;
    }

    /// <summary>A trap or a fire lies on the level way to that place, or under it where the floor ends before.</summary>
    internal bool IsHarmTowards(Vector2 place) => IsHarmIn(PassageAlong(place - Node.Place)) || IsHarmUnder(place);

    /// <summary>Whoever falls from there ends up in a trap or a fire.</summary>
    internal bool IsHarmUnder(Vector2 place)
    {
        const float deepest = 60, width = 4;
        float depth = World.Physics.Find(Probe.Line(place, place - new Vector2(0, deepest)), Layers.Ground, out Hit floor) ? floor.Distance : deepest;
        return IsHarmIn(Probe.Box(place - new Vector2(0, depth / 2), new(width, depth)));
    }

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
