/*
 * Searches the box for the hero on each physics step and, while he floats in it, pushes him
 * vertically by his depth below the top plus a share that builds up with time. CheckPlayerInRange
 * does the search, keeps the body that PhysicsStep then pushes, and updates the hero's
 * inAirBlowerRoom through SetInRoom. When he is out of range, grounded or clinging, there is no
 * push and the built-up share shrinks.
 */
namespace Velbrand;

/// <summary>A column of air that carries the hero. It is strongest at its foot, and grows stronger while he floats.</summary>
public sealed class AirBlowers : Component
{
    /// <summary>
    /// Per physics step: the multiplier needs about 1333 steps from 0 to 1, but only 200 back.
    /// </summary>
    private const float Growth = 0.00075f, Decay = 0.005f;

    public float maxForce;

    private readonly Hit[] collidersDetected = new Hit[3];
    private BoxCollider boxCollider = null!;
    private PlayerControl? hero;
    private Body? playerRB;
    private float distanceMultiplier;
    // Another column may carry the hero while he is not in this one.
    private bool wasInRoom;

    public override void Created()
    {
        boxCollider = Node.Get<BoxCollider>()!;
        boxCollider.Trigger = true;
    }

    public override void FirstFrame() => hero = LevelManager.Instance?.playerController;

    public override void Disabled() => hero?.inAirBlowerRoom = false;

    public override void PhysicsStep()
    {
        if (hero is null || !CheckPlayerInRange() || hero.IsGrounded || hero.inJumpEndAnim || hero.InClingEffect)
        {
            distanceMultiplier = MathF.Max(0, distanceMultiplier - Decay);
            return;
        }
        distanceMultiplier = MathF.Min(1, distanceMultiplier + Growth);
        Box bounds = boxCollider.Bounds;
        float height = bounds.Size.Y;
        // With height 10, the hero 4 below the top and a multiplier of 0.5, this gives 4 + 5 = 9:
        // a force of 0.9 * maxForce * GravityScale.
        float depth = Math.Clamp(bounds.Max.Y - playerRB!.Node.Place.Y, 0, height) + distanceMultiplier * height;
        playerRB.AddForce(new Vector2(0, maxForce * depth / height * playerRB.GravityScale));
        hero.SetAirBlowerAnimation();
    }

    public bool CheckPlayerInRange()
    {
        Box bounds = boxCollider.Bounds;
        int count = World.Physics.Find(Probe.Box(bounds.Centre, bounds.Size), Layers.Hero, collidersDetected);
        foreach (ref Hit hit in collidersDetected.AsSpan(0, count))
        {
            if (hit.Collider is not BoxCollider)
                continue;
            playerRB ??= hit.Collider.Body;
            SetInRoom(true);
            return playerRB is not null;
        }
        SetInRoom(false);
        return false;
    }

    private void SetInRoom(bool isInRoom)
    {
        if (isInRoom || wasInRoom)
            hero?.inAirBlowerRoom = isInRoom;
        wasInRoom = isInRoom;
    }
}
