namespace Velbrand;

// The hero's attacks under way.
public sealed partial class PlayerControl
{
    // Shots and throws
    public bool shootHandSprites;
    public Vector3 shootTargetPos, dartUPosition;

    // Things the hero can swing at a guard
    public Swingable? swingableObj;
    public Layer maskSwingable;
    public Vector3 playerCenterOffset = new(0, 2.5f, 0);

    private bool canSwingObject;
}
