namespace Velbrand;

/// <summary>
/// A crate that the hero pushes and pulls. It moves at his speed, stops at walls and doors, falls over edges, and is heard by guards. Its place
/// is the lower left corner.
/// </summary>
public sealed partial class MovingBox : Component, IRecorded, ITappable
{
    public EventSource? eventSource;
    /// <summary>The part that the hero stands on.</summary>
    public BoxCollider? standingFloorCollider;
    /// <summary>Active while the crate falls.</summary>
    public Node? fallingKillTrigger;
    /// <summary>The room of the crate.</summary>
    public BoxCollider? roomSizeCollider;
    /// <summary>The first room of the crate: a resumed mission identifies the crate by it.</summary>
    public Node? startRoomTransform;
    public bool IsOnStairs, IsStairsOnLeft;

    /// <summary>False while the crate hangs on a crane.</summary>
    public bool isActive = true;

    /// <summary>Where the crate was when it was first moved after the last checkpoint.</summary>
    private Vector3 startpos;
    private BoxCollider boxCollider = null!;
    private Body body = null!;
    private PlayerControl? player;
    private TimeManager? timeManager;
    private Box boxBounds;

    /// <summary>The crane on whose hook the crate hangs.</summary>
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
        // Guards and doors recognise crates by this tag.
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
        // A hero who lands on a crate does not roll.
        if (contact.Own == standingFloorCollider && contact.Other.Node.Layer == Layers.HeroTouch && player is { IsJumping: true } hero)
            hero.canPlayerRollAfterJump = false;
    }

    Clickable? ITappable.Icon => eventSource?.triggerIcon;

    InteractableType IRecorded.Kind => InteractableType.kMovingBox;

    Node IRecorded.RecordedAt => startRoomTransform ?? Node;

    void IRemembered.Remember() => startpos = Node.Position;

    void IRemembered.Undo() => ResetBox();

    void IRecorded.Redo(InteractableObject end)
    {
        Node.Place = new Vector2(end.savedPosX, end.savedPosY);
        Crane?.LetGo(this);
    }

    /// <summary>Back to the crate's place at the last checkpoint.</summary>
    public void ResetBox()
    {
        if (startpos == Vector3.Zero || Node.Position == startpos || Crane is not null)
            return;
        Node.Position = startpos;
        body.Velocity = Vector2.Zero;
    }

    /// <summary>Hangs the crate on a crane or takes it off.</summary>
    /// <param name="activeStatusInCrain">The crane moves: the crate follows it down.</param>
    public void EnableMovingBoxMode(bool status, bool activeStatusInCrain)
    {
        isActive = status;
        RememberPlace();
        // The hook moves the crate, not its weight.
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
