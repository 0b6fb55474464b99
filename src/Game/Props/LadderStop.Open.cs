/*
 * Passes both ladder calls to Open.Seam and holds the collider, controller and rope as nullable
 * references.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class LadderStop
{
    public BoxCollider? topBaseCollider;

    public LadderController? parentLadderController;
    public Node? ladderRope;

    public void SetLadderProperties() => Open.Seam();

    public void enableDoorAnim() => Open.Seam();
}
