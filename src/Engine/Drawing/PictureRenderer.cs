namespace Velbrand.Engine;

/// <summary>Shows one picture in the world, with its own origin at the object's place.</summary>
public sealed class PictureRenderer : Renderer
{
    /// <summary>Units of a drawing to one unit of the world.</summary>
    public const float UnitsPerWorld = 40;

    public Sprite? Sprite { get; set; }

    /// <summary>Width and height in the world of a picture that is stretched; 0 = as it was drawn. Its borders keep their width.</summary>
    public Vector2 Size { get; set; }

    /// <summary>A wall or door: it hides what stands deeper, whatever its order.</summary>
    public bool Closed { get; set; }

    public override Box Bounds
    {
        get
        {
            if (Sprite is not { } sprite)
                return new(Node.Place, Node.Place);
            return Frame(sprite).Through(Scaled(Node.Matrix));
        }
    }

    protected internal override void Draw(QuadBatch quads)
    {
        if (Sprite is not { Page: not null } sprite || Tint.A <= 0)
            return;
        quads.Closed = Closed;
        quads.Add(sprite, Scaled(Node.Matrix), Ink);
    }

    /// <summary>Where the picture lies around its origin, in units of the drawing.</summary>
    private Box Frame(Sprite sprite) => new(sprite.Corner, sprite.Corner + sprite.Extent);

    /// <summary>From the drawing, where y points down, to the world.</summary>
    private static Matrix3x2 Scaled(in Matrix3x2 place) => new(place.M11 / UnitsPerWorld, place.M12 / UnitsPerWorld,
        -place.M21 / UnitsPerWorld, -place.M22 / UnitsPerWorld, place.M31, place.M32);
}
