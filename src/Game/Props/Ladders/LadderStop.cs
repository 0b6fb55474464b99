namespace Velbrand;

/// <summary>Where the hero gets on and off a ladder: one on each floor.</summary>
public sealed partial class LadderStop : Component
{
    public LadderController? parentLadderController;
    /// <summary>Offers the climb.</summary>
    public Clickable? openIcon;
    /// <summary>Place in the ladder, from 0 at the bottom.</summary>
    public int ladderStopIndex;
    /// <summary>The piece of floor that the ladder comes through: it lets a climbing hero pass.</summary>
    public BoxCollider? topBaseCollider;
    /// <summary>The hero stands here.</summary>
    public bool playerOnCol;
    public CameraController? cameraController;
    /// <summary>Whether the stick climbs here, and not the icon alone.</summary>
    public bool CONTROL_SYSTEM = true;
    public Node? ladderDropingAnim, ladderDoorAnim;
    /// <summary>On the upper stops of a rope ladder.</summary>
    public Node? ladderRope;

    public void SetLadderProperties() => Open.Seam();

    /// <summary>Opens the hatch.</summary>
    public void enableDoorAnim() => Open.Seam();

    /// <summary>The hero jumped off: the floors are solid again.</summary>
    public void ExitFromLadderFromDash() => Open.Seam();
}
