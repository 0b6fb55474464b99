namespace Velbrand;

/// <summary>A wall that the hero can cling to. On a mirrored wall he comes from the left.</summary>
public sealed class ClingComponent : Component
{
    /// <summary>The wall is inside a room on purpose.</summary>
    public bool insideRoom;
    public BoxCollider clingCollider = null!;

    private bool IsMirrored => Node.Scale.X < 0;

    public override void Created()
    {
        clingCollider = Node.Get<BoxCollider>()!;
        Node.Layer = Layers.Trigger;
    }

    /// <summary>A wall with a room behind it is not an outer wall: there is nothing to climb to.</summary>
    public override void FirstFrame()
    {
        if (insideRoom)
            return;
        Box bounds = clingCollider.Bounds;
        float width = bounds.Size.X;
        var start = new Vector2(IsMirrored ? bounds.Max.X + 0.1f : bounds.Min.X - 0.1f, bounds.Centre.Y);
        foreach (Vector2 way in (Vector2[])[new(width, 3), new(-width, 3), new(IsMirrored ? -width : width, -3)])
            CheckHits(World.Physics.FindAll(Probe.Line(start, start + way), Layers.Room | Layers.Trigger, clingCollider), Layers.Room, Layers.Trigger);
    }

    public void CheckHits(Hit[] hits, Layer clingLayer, Layer blackBoxLayer)
    {
        foreach (Hit hit in hits)
        {
            bool isRoom = hit.Node.Layer == clingLayer || hit.Node.Layer == blackBoxLayer && hit.Node.Tag == Tags.BlackBox;
            if (isRoom && hit.Node.Tag != Tags.EmptyFloor)
                Node.Destroy();
        }
    }

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Hero() is not { } hero || !Catching.MayCatch(hero, Node.Place, facingRight: IsMirrored))
            return;
        Box bounds = clingCollider.Bounds;
        (float edge, int outwards) = IsMirrored ? (bounds.Max.X, 1) : (bounds.Min.X, -1);
        (float middle, float depth) = (bounds.Centre.Y, hero.Node.Position.Z);
        hero.MovePlayerToHangingOrClingingEffect(
            new Vector3(edge - outwards * 2.35f, middle - Catching.HeightOf(hero) / 1.3f, depth),
            new Vector3(edge + outwards, middle - 1, depth), true, IsMirrored);
    }
}
