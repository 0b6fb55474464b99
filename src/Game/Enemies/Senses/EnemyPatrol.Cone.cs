namespace Velbrand;

// The cone that shows how far he sees. It ends at the walls of his room.
public sealed partial class EnemyPatrol
{
    private const float WallMargin = 2;

    public Material? scopeMaterial;

    /// <summary>Where the cone ends on each side; infinite where there is no wall.</summary>
    private float leftEndPoint_ScopeHandle, rightEndPoint_ScopeHandle;
    private float widthOfScopeSpriteRend;

    public void ScopeControls()
    {
        if (scopeMaterial is not { } material || widthOfScopeSpriteRend <= 0)
            return;
        float x = Node.Position.X, width = widthOfScopeSpriteRend;
        float beyond = IsFacingRight ? x + width - rightEndPoint_ScopeHandle : leftEndPoint_ScopeHandle - (x - width);
        TwoPanelDoor? door = IsFacingRight ? rightDoor : leftDoor;
        material.Fill = door is { isOpen: true } || beyond <= 0 ? 1 : 1 - beyond / width;
    }

    public void CalculateBoundsForScopeHandler()
    {
        leftEndPoint_ScopeHandle += WallMargin;
        rightEndPoint_ScopeHandle -= WallMargin;
        if (VisionScopeSprite is not { } cone)
            return;
        // An unfilled cone has its full width.
        cone.Material.Fill = 1;
        widthOfScopeSpriteRend = cone.Bounds.Size.X;
        scopeMaterial = cone.Material;
        // Who sleeps far from the camera shows it as well.
        ScopeControls();
    }

    /// <summary>Walls at the height of his eyes; the way between them is the width of the room.</summary>
    private void FindWallsOfSight()
    {
        float x = Node.Position.X;
        Vector2 eyes = new(x, touchCollider.Bounds.Max.Y);
        Node? left = Wall(Look(eyes, -Vector2.UnitX, ends)), right = Wall(Look(eyes, Vector2.UnitX, ends));
        if (float.IsInfinity(leftEndPoint_ScopeHandle) && left is not null)
            leftEndPoint_ScopeHandle = left.Position.X;
        if (float.IsInfinity(rightEndPoint_ScopeHandle) && right is not null)
            rightEndPoint_ScopeHandle = right.Position.X;
        roomWidth = 0;
        if (left is not null && left.Tag != Tags.StairCase)
            roomWidth += x - left.Position.X;
        if (right is not null && right.Tag != Tags.StairCase)
            roomWidth += right.Position.X - x;
        if (!IsDog)
            CalculateBoundsForScopeHandler();
    }

    private static Node? Wall(Node? met) => met?.Layer == Layers.Ground ? met : null;
}
