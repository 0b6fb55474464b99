namespace Velbrand;

/// <summary>
/// Where the hero gets on and off a ladder: one on each floor. On the ladder his own movement carries him up and down; the stop
/// decides when he gets on and off, where that leads him, and which floors let him through.
/// </summary>
public sealed partial class LadderStop : Component, IRecorded
{
    public LadderController? parentLadderController;
    /// <summary>Offers the climb.</summary>
    public Clickable? openIcon;
    /// <summary>The piece of floor that the ladder comes through: it lets a climbing hero pass.</summary>
    public BoxCollider? topBaseCollider;
    /// <summary>The hero stands at the stop.</summary>
    public bool playerOnCol;
    public CameraController? cameraController;
    /// <summary>Whether the stick works here, and not only the icon.</summary>
    public bool CONTROL_SYSTEM = true;
    public Node? ladderDropingAnim, ladderDoorAnim;
    /// <summary>Used by the upper stops of a rope ladder.</summary>
    public Node? ladderRope;

    /// <summary>Position in the ladder, from 0 at the bottom.</summary>
    private int ladderStopIndex;
    private PlayerControl? hero;

    private static LevelManager? Mission => LevelManager.Instance;

    private bool IsBottom => ladderStopIndex == 0;

    private bool IsTop => parentLadderController is { } ladder && ladderStopIndex == ladder.ladderStopsList.Count - 1;

    private bool IsRopeStart => ladderRope is not null && ladderStopIndex == 1;

    private LadderStop? Above => parentLadderController?.ladderStopsList.ElementAtOrDefault(ladderStopIndex + 1);

    private LadderStop? Below => IsBottom ? null : parentLadderController?.ladderStopsList.ElementAtOrDefault(ladderStopIndex - 1);

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void FirstFrame()
    {
        if (Mission is null)
            return;
        MakeIcon();
        SetLadderProperties();
    }

    /// <summary>Puts the stop in its place on the ladder. Called by the code that builds the ladder, and by the stop itself when it starts.</summary>
    public void SetLadderProperties()
    {
        if (parentLadderController is { } ladder)
            ladderStopIndex = ladder.ladderStopsList.IndexOf(this);
        openIcon?.Node.Active = false;
        (hero, cameraController) = (Mission?.playerController, Mission?.cameraController);
        if (IsBottom && Node.Get<BoxCollider>() is { } zone)
            zone.Size = new Vector2(1, 5);
    }

    InteractableType IRecorded.Kind => InteractableType.kLadderStop;

    void IRemembered.Undo() => enableDoorAnim();

    void IRecorded.Redo(InteractableObject end) => enableDoorAnim();

    /// <summary>Opens the hatch.</summary>
    public void enableDoorAnim() => ladderDoorAnim?.Get<Animator>()?.On = true;
}
