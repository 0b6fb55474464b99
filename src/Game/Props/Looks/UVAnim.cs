/*
 * Shifts the material's offset in proportion to the world clock, so the scroll follows absolute
 * time and nothing is accumulated between steps.
 */
namespace Velbrand;

/// <summary>Makes a picture scroll within its own frame.</summary>
public sealed class UVAnim : Component
{
    public float scrollSpeed = 0.9f, scrollSpeed2 = 0.9f;

    private Renderer? picture;

    public override void FirstFrame() => picture = Node.Get<Renderer>();

    public override void PhysicsStep()
    {
        float time = (float)World.Time.Now;
        picture?.Material.Offset = new Vector2(time * scrollSpeed2, -time * scrollSpeed);
    }
}
