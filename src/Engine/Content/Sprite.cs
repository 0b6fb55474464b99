namespace Velbrand.Engine;

/// <summary>
/// A drawn picture and where its pixels lie on a page. All lengths but the pixels are units of the drawing, seen from its own
/// origin, with y pointing down; 40 of them are one unit of the world.
/// </summary>
public sealed class Sprite
{
    private static readonly Dictionary<string, Vector2> none = [];

    /// <summary>"Art/props/crate"; a part has its own name behind a "#", a repainted one its colours behind an "@".</summary>
    public required string Name { get; init; }
    /// <summary>null: there is nothing to draw.</summary>
    public PicturePage? Page { get; init; }

    /// <summary>The pixels on the page.</summary>
    public int X { get; init; }
    public int Y { get; init; }
    public int Width { get; init; }
    public int Height { get; init; }
    /// <summary>Pixels to a unit of the drawing.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Where the upper left corner of the pixels lies; empty edges of the sheet are not kept.</summary>
    public Vector2 Corner { get; init; }
    /// <summary>How large the pixels are drawn.</summary>
    public Vector2 Extent => new Vector2(Width, Height) / Scale;

    /// <summary>The whole sheet with its empty edges: how large an interface shows the picture.</summary>
    public Vector2 Size { get; init; }
    /// <summary>Where the drawing's origin lies on that sheet.</summary>
    public Vector2 Origin { get; init; }

    /// <summary>The edge that keeps its width when the picture is stretched as a panel; 0: it is stretched as a whole.</summary>
    public float Border { get; init; }
    /// <summary>How far below its origin a light reaches the floor it was drawn for; 0: it is not stretched.</summary>
    public float Reach { get; init; }
    /// <summary>Named points: "muzzle" of a pistol, "heel" of a foot.</summary>
    public IReadOnlyDictionary<string, Vector2> Marks { get; init; } = none;
    /// <summary>What can be moved or hidden by itself, back to front; drawn together they are the whole picture.</summary>
    public IReadOnlyList<SpritePart> Parts { get; init; } = [];

    /// <summary>The same picture with another point as its origin.</summary>
    public Sprite Around(Vector2 point) => new()
    {
        Name = Name, Page = Page, X = X, Y = Y, Width = Width, Height = Height, Scale = Scale,
        Corner = Corner - point, Size = Size, Origin = Origin + point, Border = Border, Reach = Reach,
        Marks = Marks.ToDictionary(static m => m.Key, m => m.Value - point), Parts = Parts,
    };

    /// <summary>The same picture without what is drawn above a height.</summary>
    /// <param name="top">Seen from the origin: y points down.</param>
    public Sprite Below(float top)
    {
        int cut = Math.Clamp((int)((top - Corner.Y) * Scale), 0, Height);
        return new()
        {
            Name = Name, Page = Page, X = X, Y = Y + cut, Width = Width, Height = Height - cut, Scale = Scale,
            Corner = Corner + new Vector2(0, cut / Scale), Size = Size, Origin = Origin, Border = Border, Reach = Reach, Marks = Marks, Parts = Parts,
        };
    }

    /// <summary>What drawing needs of all that, worked out once for each place that its page gets.</summary>
    internal ref readonly PieceOfPage OnPage
    {
        get
        {
            if (Page is { } page && !ReferenceEquals(page.Place, measured))
            {
                Vector2 first = new(X, Y), pixels = new(Width, Height);
                (onPage, measured) = (new(Corner, Extent, new(page.OnTexture(first), page.OnTexture(first + pixels))), page.Place);
            }
            return ref onPage;
        }
    }

    private PieceOfPage onPage;
    private BoardPlace? measured;
}
