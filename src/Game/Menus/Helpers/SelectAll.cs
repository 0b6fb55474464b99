namespace Velbrand;

/// <summary>Moves and scales all objects of one kind along with its own.</summary>
public sealed class SelectAll : Component
{
    /// <summary>Any component of that kind.</summary>
    public Component? behaviorFilter;
    public Vector3 lastPos, lastScale;
    public bool init = true;

    public override void EachFrame()
    {
        Vector3 moved = Node.Position - lastPos, grown = Node.Scale - lastScale;
        (lastPos, lastScale) = (Node.Position, Node.Scale);
        if (init)
        {
            init = false;
            return;
        }
        if (behaviorFilter is not { } kind || (moved == default && grown == default))
            return;
        foreach (Component other in World.FindAll<Component>())
        {
            if (other.GetType() != kind.GetType())
                continue;
            other.Node.Position += moved;
            other.Node.Scale += grown;
        }
    }
}
