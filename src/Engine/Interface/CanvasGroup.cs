namespace Velbrand.Engine;

/// <summary>One alpha for everything on this node and below it.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    } = 1;

    internal override void Joined() => Node.Group = this;
}
