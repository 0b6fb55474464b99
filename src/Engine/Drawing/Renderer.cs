namespace Velbrand.Engine;

/// <summary>Everything of the later layer lies over everything of the earlier one.</summary>
public enum SortingLayer
{
    Normal,
    UI,
}

/// <summary>
/// Something that cameras can see. Drawn by sorting layer, then order, then far before near; a closed picture hides all that
/// stands deeper, whatever its order. The components beside it hear when it comes into view and when it leaves.
/// </summary>
public abstract class Renderer : Component
{
    /// <summary>The ways in which a silhouette is moved to make an outline of it.</summary>
    private protected static readonly Vector2[] Around =
        [new(1, 0), new(0.7f, 0.7f), new(0, 1), new(-0.7f, 0.7f), new(-1, 0), new(-0.7f, -0.7f), new(0, -1), new(0.7f, -0.7f)];

    private uint seenBy;
    private bool wasSeen;
    private Ink ink = Ink.White;
    private Material? material;

    public SortingLayer SortingLayer { get; set; }

    /// <summary>Higher numbers lie over lower ones.</summary>
    public int Order { get; set; }

    public Colour Colour
    {
        get;
        set
        {
            field = value;
            ink = new(value);
        }
    } = Colour.White;

    /// <summary>Made when first asked for: most pictures are drawn as they are.</summary>
    public Material Material
    {
        get => material ??= new();
        set => material = value;
    }

    /// <summary>Draws a rim around the silhouette while its amount is above 0; null = this renderer never has one.</summary>
    public Material? Outline { get; set; }

    /// <summary>The space it takes up in the world.</summary>
    public abstract Box Bounds { get; }

    /// <summary>Whether any camera that draws its layer has it in view, as of the last frame.</summary>
    public bool IsInView => seenBy != 0;

    /// <summary>Whether the material leaves the picture as it is.</summary>
    protected bool IsUsual => material is null or { IsUsual: true };

    /// <summary>The colour with the material's, as quads want it.</summary>
    protected Ink Ink => IsUsual ? ink : new(Tint, Material.Grey);

    protected Colour Tint
    {
        get
        {
            if (IsUsual)
                return Colour;
            Colour over = Material.Colour;
            return new(Colour.R * over.R, Colour.G * over.G, Colour.B * over.B, Colour.A * over.A);
        }
    }

    /// <summary>Adds its quads, in places of the world. Nothing may be allocated here.</summary>
    protected internal abstract void Draw(QuadBatch quads);

    internal override void Joined() => World.Screen.Add(this);

    /// <summary>Whether a camera draws it at all.</summary>
    private protected virtual bool IsFor(Camera camera) => camera.Layers.Meets(Node.Layer);

    internal bool IsSeenBy(Camera camera) => (seenBy & camera.Bit) != 0 && IsRunning;

    /// <summary>Whether a camera would draw it if it saw so much.</summary>
    internal bool IsNear(Camera camera, in Box around) => IsRunning && IsFor(camera) && around.Meets(Bounds);

    internal void UpdateSeen(List<Camera> cameras)
    {
        seenBy = 0;
        if (IsRunning)
        {
            Box bounds = Bounds;
            foreach (Camera camera in cameras)
                if (camera.Sight.Meets(bounds) && IsFor(camera))
                    seenBy |= camera.Bit;
        }
        // Hidden objects are not notified; when they are shown again, they learn what has changed.
        if (IsInView != wasSeen && Node.IsShown && !Gone)
        {
            wasSeen = IsInView;
            TellNeighbours();
        }
    }

    private void TellNeighbours()
    {
        // Several pictures on one object count as one.
        foreach (Component other in Node.Components)
            if (other is Renderer { wasSeen: true } && !ReferenceEquals(other, this))
                return;
        List<Component> all = Node.Components;
        for (int i = 0; i < all.Count; i++)
            if (!all[i].IsLeaving && (CallsOf.Type(all[i].GetType()) & Calls.View) != 0)
                World.Guard(all[i], wasSeen ? static c => c.CameIntoView() : static c => c.LeftView());
    }
}
