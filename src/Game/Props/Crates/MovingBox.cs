namespace Velbrand;

/// <summary>A crate that the hero pushes and pulls. Its place is the lower left corner.</summary>
public sealed partial class MovingBox : Component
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
    public bool playerHoldingBox;

    /// <summary>Outlined, since the hero can take it.</summary>
    public bool Highlighted { get; set; }

    /// <summary>Takes hold of the crate, or lets it go.</summary>
    public void HandleButtonClick(object obj) => Open.Seam();

    public bool CanShowTriggerIcon() => Open.Seam(false);

    public bool CanMoveBoxNearStairs() => Open.Seam(true);

    public bool CheckForWall() => Open.Seam(false);

    public void CanBoxMove(bool status, float doorXpos, bool door) => Open.Seam();

    public void EnableMovingBoxMode(bool status, bool activeStatusInCrain) => Open.Seam();

    public void ResetBox() => Open.Seam();
}
