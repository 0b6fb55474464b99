namespace Velbrand.Engine;

/// <summary>The interface of a world: its roots, what is under a finger, and what gets the events.</summary>
public sealed partial class Interface
{
    private readonly List<Canvas> canvases = [];
    private readonly List<Image> images = [];
    private bool isSorted = true, hasImageLeft;

    internal Interface(World world) => World = world;

    /// <summary>A touch that begins on an object of this layer belongs to the interface.</summary>
    public static readonly Layer Layer = Layer.Named("UI");

    /// <summary>Any button, right before it does what it is there for.</summary>
    public event Action<Button>? ButtonClicked;

    internal World World { get; }

    /// <summary>Size of the window in pixels.</summary>
    internal Vector2 ScreenSize
    {
        get;
        set
        {
            field = Vector2.Max(value, Vector2.One);
            Layout();
        }
    } = Canvas.Room;

    internal void Tell(Button clicked) => ButtonClicked?.Invoke(clicked);

    internal void Add(Canvas canvas)
    {
        canvases.Add(canvas);
        isSorted = false;
    }

    internal void Remove(Canvas canvas) => canvases.Remove(canvas);

    internal void Add(Image image) => images.Add(image);

    internal void ImageLeft() => hasImageLeft = true;

    /// <summary>Asks for the pages of all images: shown or not, each may be needed at any moment.</summary>
    /// <param name="first">Which image comes first, and how many steps on the next one is.</param>
    internal void LookAhead(Textures textures, int first, int step)
    {
        for (int i = first; i < images.Count; i += step)
            if (images[i].Sprite?.Page is { } page)
                textures.Of(page);
    }

    internal void OrderChanged() => isSorted = false;

    /// <summary>Roots and whatever has an order of its own, back to front.</summary>
    private List<Canvas> Canvases
    {
        get
        {
            if (!isSorted)
            {
                // Few, nearly sorted, and those of equal order must stay as they came.
                for (int i = 1; i < canvases.Count; i++)
                    for (int j = i; j > 0 && IsBehind(canvases[j], canvases[j - 1]); j--)
                        (canvases[j], canvases[j - 1]) = (canvases[j - 1], canvases[j]);
                isSorted = true;
            }
            return canvases;
        }
    }

    private static bool IsBehind(Canvas one, Canvas other) => one.Mode != other.Mode
        ? one.Mode > other.Mode
        : (one.Order ?? 0) < (other.Order ?? 0);

    /// <summary>Fits the roots to the window. Everything below them follows at once, and only where something changes.</summary>
    internal void Layout()
    {
        if (hasImageLeft)
        {
            hasImageLeft = false;
            images.RemoveAll(static image => image.Gone);
        }
        foreach (Canvas canvas in canvases)
            canvas.Fit();
    }

    /// <summary>A node hangs below another one, has another place among its siblings, was switched on or off, or has gone.</summary>
    internal void FamilyChanged(Node node, Node? before, bool keptPlace)
    {
        if (node.Area is null)
            return;
        Node? now = node.Parent;
        if (!ReferenceEquals(now, before))
        {
            node.Area.Rehang(keptPlace);
            before?.Row?.Arrange();
            isSorted = false;
        }
        now?.Row?.Arrange();
    }
}
