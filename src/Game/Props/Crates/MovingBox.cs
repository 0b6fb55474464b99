namespace Velbrand;

/// <summary>
/// A crate that the hero pushes and pulls. It goes at his speed, stops at walls and doors, falls over edges, and guards hear it.
/// Its place is the lower left corner.
/// </summary>
public sealed partial class MovingBox : Component, IRecorded
{
    public EventSource? eventSource;
    /// <summary>What the hero stands on.</summary>
    public BoxCollider? standingFloorCollider;
    /// <summary>There while it falls.</summary>
    public Node? fallingKillTrigger;
    /// <summary>The room it stands in.</summary>
    public BoxCollider? roomSizeCollider;
    /// <summary>The room it stood in first: by it a resumed mission knows the crate.</summary>
    public Node? startRoomTransform;
    public bool IsOnStairs, IsStairsOnLeft;

    /// <summary>False while it hangs on a crane.</summary>
    public bool isActive = true;

    /// <summary>Where it was when it was first moved after the last checkpoint.</summary>
    private Vector3 startpos;
    private BoxCollider boxCollider = null!;
    private Body body = null!;
    private PlayerControl? player;
    private TimeManager? timeManager;
    private Box boxBounds;

    /// <summary>On whose hook it hangs.</summary>
    private CraneAnimationEventDispatcher? Crane => Node.GetAbove<CraneAnimationEventDispatcher>();

    private static LevelManager? Mission => LevelManager.Instance;

    public override void Created() => (boxCollider, body) = (Node.Get<BoxCollider>()!, Node.GetOrAdd<Body>());

    public override void FirstFrame()
    {
        fallingKillTrigger?.Active = false;
        outline = new SelectionOutline(Node);
        if (eventSource is { } point)
        {
            point.OnEventTriggered += HandleButtonClick;
            point.movingBoxInstance = this;
            point.SetAnimTriggers(ClickableType.kActionMovingBox);
        }
        (player, timeManager) = (Mission?.playerController, Mission?.timeManager);
        player?.OnEnterCombatMode += Drop;
        InputController.OnMoving += OnMoving;

        body.Frozen = Axes.All;
        FindRoom();
        if (roomSizeCollider is { } room)
            startRoomTransform = room.Node;
        // Guards and doors know crates by it.
        Node.Tag = Tags.MovingCrate;
    }

    public override void Destroyed()
    {
        InputController.OnMoving -= OnMoving;
        player?.OnEnterCombatMode -= Drop;
    }

    public override void EachFrame() => FindRoom();

    public override void TouchBegan(in Contact contact)
    {
        // Who lands on a crate does not roll.
        if (contact.Own == standingFloorCollider && contact.Other.Node.Layer == Layers.HeroTouch && player is { IsJumping: true } hero)
            hero.canPlayerRollAfterJump = false;
    }

    InteractableType IRecorded.Kind => InteractableType.kMovingBox;

    Node IRecorded.RecordedAt => startRoomTransform ?? Node;

    void IRemembered.Remember() => startpos = Node.Position;

    void IRemembered.Undo() => ResetBox();

    void IRecorded.Redo(InteractableObject end)
    {
        Crane?.LetGo(this);
        Node.Place = new Vector2(end.savedPosX, end.savedPosY);
    }

    /// <summary>Back to where it was at the last checkpoint.</summary>
    public void ResetBox()
    {
        if (startpos == Vector3.Zero || Node.Position == startpos || Crane is not null)
            return;
        Node.Position = startpos;
        body.Velocity = Vector2.Zero;
    }

    /// <summary>Hangs it on a crane or takes it off.</summary>
    /// <param name="activeStatusInCrain">The crane moves: the crate follows it down.</param>
    public void EnableMovingBoxMode(bool status, bool activeStatusInCrain)
    {
        isActive = status;
        RememberPlace();
        // The hook moves it, not its weight.
        if (activeStatusInCrain)
            body.Frozen = Axes.All;
    }

    private void FindRoom()
    {
        boxBounds = boxCollider.Bounds;
        roomSizeCollider = World.RoomAt(boxBounds.Centre) ?? roomSizeCollider;
    }

    private void RememberPlace() => Mission?.NoteForRevive(this);
}
