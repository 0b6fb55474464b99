/*
 * Sets the platform's height each frame from a sine of world time around originalY. A solid touch
 * by the hero makes his node a child of the platform, so that he moves along with it, and the end
 * of that touch gives him back to his HeroParent.
 */
namespace Velbrand;

/// <summary>A platform that bobs up and down, and takes the hero along.</summary>
public sealed class FloatingBase : Component
{
    private const float Height = 3.25f;

    public bool hasPlayer;
    /// <summary>The height around which the platform moves.</summary>
    public float originalY;
    /// <summary>
    /// Multiplied by Height: 1.2 times 3.25 moves the platform up to 3.9 above and below originalY.
    /// </summary>
    public float floatStrength = 1.2f;

    public override void FirstFrame() => originalY = Node.Position.Y;

    public override void EachFrame() =>
        Node.Position = Node.Position with { Y = originalY + MathF.Sin((float)World.Time.Now) * floatStrength * Height };

    public override void TouchBegan(in Contact contact)
    {
        if (hasPlayer || !contact.Solid || contact.Other.Node.Layer != Layers.Hero)
            return;
        hasPlayer = true;
        contact.Other.Node.Parent = Node;
    }

    public override void TouchEnded(in Contact contact)
    {
        if (!hasPlayer || !contact.Solid || contact.Other.Node.Layer != Layers.Hero)
            return;
        hasPlayer = false;
        contact.Other.Node.Parent = contact.Other.Node.Get<PlayerControl>()?.HeroParent ?? contact.Other.Node.Get<QVPlayerControl>()?.HeroParent;
    }
}
