namespace Velbrand;

// The mine on the floor.
public sealed partial class CufflinkMine
{
    private const float Range = 6;

    private float lastHeight;
    private bool isRising;
    /// <summary>Where the mine lies; its blast reaches from there to both sides.</summary>
    private Vector2 middle;
    /// <summary>The room that the camera showed when the mine came down: the hero may have thrown it into the next one.</summary>
    private BoxCollider? thrownFrom;
    /// <summary>The camera has not left these rooms.</summary>
    private bool isHeard = true;

    public override void EachFrame()
    {
        isRising = Node.Position.Y > lastHeight;
        lastHeight = Node.Position.Y;
        if (isCufflinkMineLanded && leftRange is { Node.Active: true })
            AdjustRangeFill();
        CameraController? camera = LevelManager.Instance?.cameraController;
        // Once the hero has gone elsewhere, the mine can no longer be heard.
        if (isHeard && !IsEndless && camera?.roomFollow is var shown && shown != roomSizeCollider && shown != thrownFrom && mineTrigger.On)
        {
            StopBeep();
            isHeard = false;
        }
        audioSource?.Volume = GlassesView.IsOn ? 0 : 1;
    }

    /// <summary>The bars show how far the mine's blast reaches on the floor: to the next wall, at most.</summary>
    public void AdjustRangeFill()
    {
        rightRange?.Material.Fill = World.Physics.Find(Probe.Ray(middle, Vector2.UnitX, Range), Layers.Ground, out Hit right)
            ? (right.Collider.Bounds.Min.X - Node.Position.X) / Range : 1;
        leftRange?.Material.Fill = World.Physics.Find(Probe.Ray(middle, -Vector2.UnitX, Range), Layers.Ground, out Hit left)
            ? (Node.Position.X - left.Collider.Bounds.Max.X) / Range : 1;
    }

    public override void TouchBegan(in Contact contact)
    {
        Node other = contact.Other.Node;
        if (contact.Solid)
        {
            if (!IsMine)
                ComeToRest(contact);
            else
                TryLanding(other);
        }
        else if (isCufflinkMineLanded && !isMineExploded && other.Layer == Layers.Enemy && !IsBehindWall(contact.Other))
            Meet(other);
    }

    /// <summary>The mine may have touched the floor while it still bounced up.</summary>
    public override void TouchStayed(in Contact contact)
    {
        if (contact.Solid && IsMine)
            TryLanding(contact.Other.Node);
    }

    private void TryLanding(Node other)
    {
        const float below = 0.75f;
        if (!isCufflinkMineLanded && IsFloor(other)
            && World.Physics.Find(Probe.Ray(mainCollider.Bounds.Centre, -Vector2.UnitY, below), Layers.Ground, out Hit ground))
            Land(other, ground.Point.Y);
    }

    /// <summary>A grenade bounces once and then lies where it was thrown: it does not roll.</summary>
    private void ComeToRest(in Contact contact)
    {
        const float steep = 0.7f, kept = 0.15f;
        if (contact.Normal.Y < steep)
            return;
        cufflinkRigidBody.Frozen = Axes.Rotation;
        cufflinkRigidBody.Velocity *= new Vector2(kept, 1);
    }

    /// <summary>The mine comes down on a floor, not on a door or a balcony.</summary>
    private bool IsFloor(Node other) => !isRising && other.Layer == Layers.Ground && !IsDoorOrBalcony(other.Parent);

    private static bool IsDoorOrBalcony(Node? carrier) => carrier is not null && (carrier.Layer == Layers.WallwithDoor || carrier.Layer == Layers.Balcony);

    /// <summary>The mine may have turned over in the air: upside down, it would detect nobody.</summary>
    private void Land(Node floor, float height)
    {
        (cufflinkRigidBody.Velocity, cufflinkRigidBody.Kind) = (Vector2.Zero, BodyKind.Static);
        (Node.Position, Node.Rotation) = (Node.Position with { Y = height }, Vector3.Zero);
        leftRange?.Node.Active = true;
        rightRange?.Node.Active = true;
        CalculateBounds();
        thrownFrom = LevelManager.Instance?.cameraController?.roomFollow;
        if (audioSource is not null)
            SoundManager.Instance.PlaySoundAmbientLoop(audioSource, "CufflinkMineBeep", false, 1, 1);
        if (!IsEndless)
            Mission.enemyController.MoveEnemiesTowardsCufflinkMine(Node.Position, roomSizeCollider);
        isCufflinkMineLanded = true;
        mineTrigger.On = true;
        middle = mineTrigger.Bounds.Centre;
        mainCollider.Trigger = true;
        hitMarginCollider?.On = false;
        Node.Parent = floor;
    }

    /// <summary>A living guard sets the mine off, and so does a story character.</summary>
    private void Meet(Node other)
    {
        if (other.GetAbove<QVEnemyPatrol>() is { isEnemyDied: false })
            ExplodeCufflinkMine(null);
        else if (other.GetAbove<EnemyPatrol>() is { } guard)
        {
            if (!guard.isEnemyDied)
                ExplodeCufflinkMine(guard);
        }
        else if (other.GetAbove<NarrativeEnemyBehaviour>() is { isDead: false })
            ExplodeCufflinkMine(null);
    }
}
