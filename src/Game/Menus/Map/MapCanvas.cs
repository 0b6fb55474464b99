namespace Velbrand;

/// <summary>The root of what lies on the map.</summary>
public sealed class MapCanvas : Component
{
    [ThreadStatic] public static Canvas? canvas;

    /// <summary>World units per unit of the map.</summary>
    public float unit = 1;

    public static Canvas? MapCanvasInstance => canvas is { Gone: false } standing ? standing : null;

    /// <summary>The map lies in the middle of the world, whereas a new canvas lies on the screen.</summary>
    public override void Created()
    {
        canvas = Node.GetOrAdd<Canvas>();
        canvas.Mode = CanvasMode.World;
        (Node.Position, Node.Scale) = (Vector3.Zero, new(unit, unit, 1));
    }
}

/// <summary>A level by its name and place.</summary>
public sealed class LevelInfoModal
{
    public string name = "";
    public Vector3 position;
}
