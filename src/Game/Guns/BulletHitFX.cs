namespace Velbrand;

/// <summary>Where a bullet met a wall. Its particles switch it off, which returns it to the pool.</summary>
public sealed class BulletHitFX : Component
{
    private bool isShown;

    public void Init(Vector2 point, Vector2 normal, float depth)
    {
        Node.Position = new(point, depth);
        // The effect is drawn for a wall to the right.
        Node.Angle = MathF.Atan2(-normal.Y, -normal.X) * (180 / MathF.PI);
        Node.Active = isShown = true;
    }

    public override void Disabled()
    {
        if (!isShown)
            return;
        isShown = false;
        BulletPool.instance?.ReturnFX(this);
    }
}
