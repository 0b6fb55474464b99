namespace Velbrand.Engine;

/// <summary>
/// The root of an interface. It is as large as the window, counted in units of which 1920 x 1080 always fit: menus stand in a
/// centred field of that size, parts that hang on its edges keep to those of the window, from 4:3 to 21:9.
/// Below another one it is part of it, and may be given a place in the order of all roots.
/// </summary>
public sealed class Canvas : Component
{
    public static readonly Vector2 Room = new(1920, 1080);

    public CanvasMode Mode
    {
        get;
        set
        {
            field = value;
            Fit();
            if (Node is not null)
                World.Interface.OrderChanged();
        }
    }

    /// <summary>The camera that draws it, so that its effects apply here too. Null: the last camera.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Later ones cover earlier ones. Below another canvas: none = where the object stands.</summary>
    public int? Order
    {
        get;
        set
        {
            field = value;
            if (Node is not null)
                World.Interface.OrderChanged();
        }
    }

    /// <summary>One switch for everything below: off, no finger finds any of it.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>Pixels of a unit.</summary>
    public float PixelsPerUnit => Node.WorldScale.X;

    public Vector2 PixelSize => Area.Size * PixelsPerUnit;

    public Area Area => Node.Area!;

    internal bool IsRoot => Node.Parent is not { } parent || parent.GetAbove<Canvas>() is null;

    /// <summary>Not just a part of the canvas around it.</summary>
    internal bool IsDrawnAlone => Order is not null || IsRoot;

    internal override void Joined()
    {
        Node.Canvas = this;
        if (Node.Area is null)
            Node.Add(new Area { IsMakeshift = true });
        Fit();
    }

    public override void Enabled() => World.Interface.Add(this);

    public override void Disabled() => World.Interface.Remove(this);

    /// <summary>Takes on the size of the window. Nothing happens when it has it.</summary>
    internal void Fit()
    {
        if (Node is null || Mode == CanvasMode.World)
            return;
        // A part with an order of its own is also drawn while its root is off, which nobody else fits then.
        if (Node.Parent?.GetAbove<Canvas>() is { } around)
        {
            around.Fit();
            return;
        }
        Vector2 screen = World.Interface.ScreenSize;
        float scale = Math.Min(screen.X / Room.X, screen.Y / Room.Y);
        Vector3 above = Node.Parent?.WorldScale ?? Vector3.One;
        var wanted = new Vector3(scale / above.X, scale / above.Y, 1);
        if (Node.Scale != wanted)
            Node.Scale = wanted;
        var middle = new Vector3(screen / 2, 0);
        if (Node.Position != middle)
            Node.Position = middle;
        Area.Size = screen / scale;
    }
}

public enum CanvasMode
{
    /// <summary>Over everything.</summary>
    Overlay,
    /// <summary>Over the picture of the game's cameras and under all overlays.</summary>
    Camera,
    /// <summary>A thing of the world, seen by its cameras.</summary>
    World,
}
