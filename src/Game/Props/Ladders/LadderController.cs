namespace Velbrand;

/// <summary>A ladder with its stops.</summary>
public sealed partial class LadderController : Component
{
    public BoxCollider? boxCollider;
    /// <summary>The platform at its top.</summary>
    public BoxCollider? ladderTopboxCollider;
    /// <summary>Where one climbs.</summary>
    public float centerX;
    public PlayerControl? player;
    public bool rightFacing;
    /// <summary>The stick was held down last, not up.</summary>
    public bool isjoyStickDown;
    /// <summary>From the bottom to the top.</summary>
    public List<LadderStop> ladderStopsList = [];

    public void PlayerReachedBottomOfLadder() => Open.Seam();
}
