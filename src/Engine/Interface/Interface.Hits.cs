namespace Velbrand.Engine;

// What lies under a point of the screen.
public sealed partial class Interface
{
    private readonly List<Node> hits = [];

    /// <summary>The topmost object of the interface at a point of the screen; null: the point shows the world.</summary>
    public Node? At(Vector2 screenPoint) => First(screenPoint, withWindows: false);

    /// <summary>All objects of the interface at a point of the screen, topmost first.</summary>
    public void AllAt(Vector2 screenPoint, List<Node> found) => AllAt(screenPoint, found, onlyFirst: false, withWindows: false);

    /// <param name="withWindows">The gaps between the things of a list are the list.</param>
    private Node? First(Vector2 screenPoint, bool withWindows)
    {
        hits.Clear();
        AllAt(screenPoint, hits, onlyFirst: true, withWindows);
        return hits.Count > 0 ? hits[0] : null;
    }

    private void AllAt(Vector2 screenPoint, List<Node> found, bool onlyFirst, bool withWindows)
    {
        List<Canvas> roots = Canvases;
        for (int i = roots.Count - 1; i >= 0; i--)
        {
            Canvas canvas = roots[i];
            if (!canvas.IsDrawnAlone || !IsTouchable(canvas))
                continue;
            Search(canvas.Node, new(InCanvas(screenPoint, canvas), 0), found, onlyFirst, withWindows);
            if (onlyFirst && found.Count > 0)
                return;
        }
    }

    /// <summary>A switch further up counts too.</summary>
    private static bool IsTouchable(Canvas? canvas)
    {
        for (Node? at = canvas?.Node; at is not null; at = at.Parent)
            if (at.Canvas is { Touchable: false })
                return false;
        return true;
    }

    /// <summary>From the last thing drawn to the first.</summary>
    private static void Search(Node node, Vector3 point, List<Node> found, bool onlyFirst, bool withWindows)
    {
        Vector3 local = node.ToLocal(point);
        bool isInside = node.Area?.Holds(new(local.X, local.Y)) == true;
        if (isInside || node.Window is not { IsRunning: true })
            for (int i = node.ChildCount - 1; i >= 0; i--)
            {
                Node child = node.Child(i);
                if (!child.Active || child.Canvas is { } inner && (inner.IsDrawnAlone || !inner.IsRunning || !inner.Touchable))
                    continue;
                Search(child, point, found, onlyFirst, withWindows);
                if (onlyFirst && found.Count > 0)
                    return;
            }
        if (isInside && (node.Widget is { IsRunning: true, Touchable: true } || withWindows && node.Window is { IsRunning: true }))
            found.Add(node);
    }

    /// <summary>A point of the screen where the objects of a canvas have their places.</summary>
    internal Vector2 InCanvas(Vector2 screenPoint, Canvas? canvas) =>
        CameraOf(canvas) is { } camera ? camera.ToWorld(screenPoint) : screenPoint;

    internal Vector2 OnScreen(Vector2 place, Canvas? canvas) => CameraOf(canvas) is { } camera ? camera.ToScreen(place) : place;

    /// <summary>Only things of the world are not placed in pixels.</summary>
    private Camera? CameraOf(Canvas? canvas) => canvas is not null && RootOf(canvas) is { Mode: CanvasMode.World } root
        ? root.Camera ?? LastCamera : null;
}
