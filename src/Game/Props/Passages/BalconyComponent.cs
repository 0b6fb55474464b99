namespace Velbrand;

/// <summary>The edge of a floor, at which the hero catches hold and pulls himself up. It belongs to the balcony's object.</summary>
public sealed class BalconyComponent : Component
{
    /// <summary>The balcony that the edge belongs to, if the balcony moves.</summary>
    public Node? balcony;

    private BoxCollider zone = null!;

    /// <summary>The floor is to the right.</summary>
    private bool IsTurned => Node.Parent is { } ledge && MathF.Abs(ledge.Rotation.Y) is > 90 and < 270;

    public override void Created()
    {
        Node.Layer = Layers.Trigger;
        zone = Node.Get<BoxCollider>()!;
    }

    public override void FirstFrame()
    {
        if (balcony is not null)
            LevelManager.Instance?.playerController?.balconyObject = balcony;
    }

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Hero() is not { } hero || !Catching.MayCatch(hero, Node.Place, facingRight: IsTurned))
            return;
        Box bounds = zone.Bounds;
        (float inset, float drop) = hero.isOnMovingPlatform ? (2, 1.4f) : (1.4f, 1.2f);
        (float edge, int inwards) = IsTurned ? (bounds.Max.X, 1) : (bounds.Min.X, -1);
        float depth = hero.Node.Position.Z;
        hero.MovePlayerToHangingOrClingingEffect(
            new Vector3(edge - inwards * inset, bounds.Max.Y - Catching.HeightOf(hero) / drop, depth),
            new Vector3(edge + inwards * 2, bounds.Max.Y, depth), false, IsTurned);
    }
}
