namespace Velbrand.Engine;

/// <summary>A text that stands in the world. It is mirrored with its object, so code that turns the object around has to turn the text back.</summary>
public sealed class WorldText : Renderer
{
    private readonly TextBlock block = new();
    private Typeface? typeface;
    private bool knowsTypeface;

    public string Text
    {
        get;
        set => field = value ?? "";
    } = "";

    /// <summary>The cut of the game's typeface: "Bold", "SemiBold", "Medium".</summary>
    public string Font
    {
        get;
        set
        {
            field = value;
            knowsTypeface = false;
        }
    } = "Bold";

    /// <summary>Height of the letters in units of the world.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Lines break at this width; 0 = only where the text says so.</summary>
    public float Width { get; set; }

    /// <summary>Which point of the text stands at the object's place: (0, 0) = upper left, (0.5, 0.5) = the middle.</summary>
    public Vector2 Align { get; set; } = new(0.5f);

    public override Box Bounds
    {
        get
        {
            Vector2 extent = Block.Extent, corner = -extent * Align;
            return new Box(corner, corner + extent).Through(Place);
        }
    }

    private TextBlock Block
    {
        get
        {
            if (!knowsTypeface)
                (typeface, knowsTypeface) = (World.Resources.Load<Typeface>(Font), true);
            block.Set(Text, typeface, new(Size, Align: Align), new(Width, 0));
            return block;
        }
    }

    /// <summary>From the text, where y points down, to the world.</summary>
    private Matrix3x2 Place
    {
        get
        {
            Matrix3x2 place = Node.Matrix;
            // A wrapped text is laid out in a room; its middle or edge stands at the object too.
            return Matrix3x2.CreateTranslation(-Width * Align.X, 0) * new Matrix3x2(place.M11, place.M12, -place.M21, -place.M22, place.M31, place.M32);
        }
    }

    protected internal override void Draw(QuadBatch quads)
    {
        if (Text.Length > 0)
            quads.Add(Block, Place, Tint);
    }
}
