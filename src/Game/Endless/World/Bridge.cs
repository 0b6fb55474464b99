namespace Velbrand;

/// <summary>A gangway that becomes a floor when it comes down.</summary>
public sealed class Bridge : Component
{
    /// <summary>Hangs until it is shot.</summary>
    public Node load = null!;
    public Node floor = null!;

    private const float Down = 0.5f;

    private Node? falling;

    public override void FirstFrame() => falling = load.GetBelow<FallingPlatform>(hidden: true)?.Node;

    public override void EachFrame()
    {
        if (floor.Active || falling is not { Gone: false } gangway || gangway.Place.Y - Node.Place.Y > Down)
            return;
        floor.Active = true;
    }
}
