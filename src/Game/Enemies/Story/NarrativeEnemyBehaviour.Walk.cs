/*
 * Moves a story character between two ends found by ray casts, tests whether he sees the hero, and
 * takes him out of play once he has walked off. CalculateBounds has to run before the patrol,
 * which turns at the ends it stores, and it also supplies the room when none is set. EachFrame
 * calls the sight test first, then HasLeft, which stops the frame if he is gone, and only then the
 * patrol step.
 */
namespace Velbrand;

// The character's way through his room, and what he sees on it.
public sealed partial class NarrativeEnemyBehaviour
{
    private const float SameFloor = 1;

    /// <summary>Finds the ends of the character's way, and his room.</summary>
    public void CalculateBounds()
    {
        // A zero vector means not set; if either end is zero, both are found anew.
        if (leftPatrolEndPosition != Vector3.Zero && rightPatrolEndPosition != Vector3.Zero)
            return;
        Vector3 place = Node.Position;
        float reach = Mission?.playerController?.MeleeAttackRange ?? 0;
        leftPatrolEndPosition = FindEnd(place, -1, reach / 1.2f);
        rightPatrolEndPosition = FindEnd(place with { X = place.X + 2 }, 1, reach / 1.3f);
        // Comes before GetRoomBounds, whose ray is as long as the roomWidth measured here.
        MeasureRoom();
        if (roomSizeCollider is null)
            GetRoomBounds();
    }

    public void GetRoomBounds()
    {
        if (World.Physics.Find(Probe.Ray(Node.Place + new Vector2(0, EnemyPatrol.Knee), Vector2.UnitX, MathF.Max(roomWidth, 1)), Layers.Room, out Hit room))
            roomSizeCollider = room.Node.Get<BoxCollider>();
    }

    /// <summary>The character walks to the end of his way and back; once his scene has begun, straight on.</summary>
    public void UpdateEnemyPatrolPosition()
    {
        Node.Position += new Vector3(speed * World.Time.Delta, 0, 0);
        float x = Node.Position.X;
        // Only the end he faces is tested, so overshooting it by part of a step cannot turn him
        // back again on the next frame.
        if (isDeathSequenceStarted || IsOnStairCases || (IsFacingRight ? x < rightPatrolEndPosition.X : x > leftPatrolEndPosition.X))
            return;
        speed = -speed;
        IsFacingRight = !IsFacingRight;
    }

    public void Flip()
    {
        // Has to come first: Side reads the new facing, which gives speed its sign.
        IsFacingRight = !IsFacingRight;
        speed = Side * walkSpeed;
        animator.Set("Speed", walkSpeed);
    }

    public void TargetHeroCharcter()
    {
        // Negative when the hero is behind: hero at 3, character at 5 facing right gives -2, so he
        // turns.
        if (player is { } hero && (hero.Node.Position.X - Node.Position.X) * Node.Scale.X < 0)
            Flip();
    }

    public bool IsPlayerVisible() =>
        RaycastToPlayer()
        && player is { isDead: false, IsActive: true, IsInRopeWalk: false, IsPlayerHidden: false, playerInsiderElevator: false, IsPlayerAccessible: true };

    public bool RaycastToPlayer()
    {
        if (player is not { } hero || isDead)
            return false;
        Box body = boxCollider.Bounds;
        // Ground is searched along with the hero, so a wall hit instead of him blocks the view.
        return World.Physics.Find(Probe.Line(new(body.Centre.X, body.Max.Y), hero.bounds.Centre), Layers.Hero | Layers.Ground, out Hit hit)
            && hit.Node.Layer == Layers.Hero;
    }

    /// <summary>
    /// Without a room collider this stays false, however near the hero is.
    /// </summary>
    public bool CanSeePlayerInScope() =>
        player is { } hero && Vector3.Distance(hero.Node.Position, Node.Position) <= scope && MathF.Abs(hero.Node.Position.Y - Node.Position.Y) < SameFloor
            && roomSizeCollider is { } room && Mission?.cameraController?.roomFollow == room;

    /// <summary>If leaving is the character's part, it is over off the screen, or at a locked door: he has the key.</summary>
    private bool HasLeft()
    {
        if (!isDeathSequenceStarted || inIdlePosition || CurrentType == ActionType.Death || (isVisible && !IsAtLockedDoor()))
            return false;
        player?.PausedByNarratveEnemy = false;
        if (currentEnemyType == EnemyType.kLirra && CurrentType == ActionType.SpawnDog)
            Mission?.enemyController.SpawnEnemies(1, true, null, null);
        Record();
        // A retry places the character again.
        Node.Active = false;
        return true;
    }

    /// <summary>All other doors have opened before the character gets there.</summary>
    private bool IsAtLockedDoor() => World.Physics.Find(Probe.Ray(Node.Place + new Vector2(0, EnemyPatrol.Knee), new(Side, 0), 1), Layers.Ground, out _);

    /// <summary>
    /// From place 10 with a hit at 20 on the right, a clinging edge gives 19, a blocker 18, and a
    /// wall with gap 4 gives 16. With no hit, the end is where he stands.
    /// </summary>
    private Vector3 FindEnd(Vector3 from, int side, float wallGap)
    {
        const float nearEdge = 0.9f, nearBlocker = 0.8f;
        Vector3 place = Node.Position;
        if (!World.Physics.Find(Probe.Ray(new(from.X, from.Y + EnemyPatrol.Knee), new(side, 0)), EnemyPatrol.ends, out Hit hit))
            return place;
        float x = hit.Node.Position.X;
        return place with
        {
            X = hit.Node.Layer == Layers.Clinging ? float.Lerp(place.X, x, nearEdge)
                : hit.Node.Layer == Layers.EnemyBlocker ? float.Lerp(place.X, x, nearBlocker)
                : x - side * wallGap,
        };
    }

    /// <summary>
    /// Adds to roomWidth rather than setting it; a side without a plain ground wall adds nothing.
    /// </summary>
    private void MeasureRoom()
    {
        Vector2 head = new(Node.Position.X, boxCollider.Bounds.Max.Y);
        foreach (Vector2 side in (ReadOnlySpan<Vector2>)[-Vector2.UnitX, Vector2.UnitX])
            if (World.Physics.Find(Probe.Ray(head, side), EnemyPatrol.ends, out Hit wall) && wall.Node.Layer == Layers.Ground && wall.Node.Tag != Tags.StairCase)
                roomWidth += MathF.Abs(wall.Node.Position.X - Node.Position.X);
    }
}
