/*
 * Draws each canvas that is drawn alone by walking down its nodes: a node's own widget first, then
 * its children over it. A Look carries view, alpha, drop and text colour down by value, so nothing
 * set for one child reaches its siblings. The clip of the batch is shared by the whole walk
 * instead, so each window puts the former one back when its children are done.
 */
namespace Velbrand.Engine;

// Walks over what is shown, back to front.
public sealed partial class Interface
{
    /// <summary>Draws the canvases that lie in a camera's picture, right after it, or those above everything.</summary>
    /// <param name="quads">Takes them in pixels from the lower left corner.</param>
    /// <param name="camera">null: above everything.</param>
    internal void Draw(QuadBatch quads, Camera? camera)
    {
        foreach (Canvas canvas in Canvases)
        {
            if (!canvas.IsDrawnAlone || !canvas.Node.IsShown)
                continue;
            Canvas root = RootOf(canvas);
            if (!IsSeen(root, camera))
                continue;
            // IsSeen lets a world root through only with a camera, so it cannot be null here.
            // Other modes already have their places in pixels.
            Matrix3x2 view = root.Mode == CanvasMode.World ? ViewOf(camera!) : Matrix3x2.Identity;
            Draw(canvas.Node, quads, new(view, AlphaAbove(canvas.Node), 0, null));
        }
    }

    /// <summary>
    /// A canvas of the remaining mode follows its own camera, or the last running one if its own is
    /// missing or off. With none running, both sides are null and it is drawn above everything.
    /// </summary>
    private bool IsSeen(Canvas root, Camera? camera) => root.Mode switch
    {
        CanvasMode.Overlay => camera is null,
        CanvasMode.World => camera is not null && camera.Layers.Meets(root.Node.Layer),
        _ => ReferenceEquals(camera, root.Camera is { IsRunning: true } own ? own : LastCamera),
    };

    private Camera? LastCamera
    {
        get
        {
            Camera? last = null;
            foreach (Camera camera in World.Screen.Cameras)
                if (camera.IsRunning)
                    last = camera;
            return last;
        }
    }

    private static Canvas RootOf(Canvas canvas)
    {
        Canvas root = canvas;
        for (Node? at = canvas.Node.Parent; at is not null; at = at.Parent)
            root = at.Canvas ?? root;
        return root;
    }

    /// <summary>From the world to pixels.</summary>
    private static Matrix3x2 ViewOf(Camera camera)
    {
        // Two points give scale and offset: if (0, 0) lands on (400, 300) and (1, 1) on (450,
        // 350), the scale is 50. A turned camera would not fit in this.
        Vector2 origin = camera.ToScreen(Vector2.Zero), unit = camera.ToScreen(Vector2.One) - origin;
        return new(unit.X, 0, 0, unit.Y, origin.X, origin.Y);
    }

    /// <summary>
    /// The walk begins at the canvas, so groups above it must be multiplied in first: 0.5 below 0.5
    /// gives 0.25. The canvas's own group is left to the walk.
    /// </summary>
    private static float AlphaAbove(Node node)
    {
        float alpha = 1;
        for (Node? at = node.Parent; at is not null; at = at.Parent)
            alpha *= at.Group is { IsRunning: true } group ? group.Alpha : 1;
        return alpha;
    }

    private static void Draw(Node node, QuadBatch quads, in Look around)
    {
        Look look = around;
        if (node.Group is { IsRunning: true } group)
            look = look with { Alpha = look.Alpha * group.Alpha };
        if (look.Alpha <= 0)
            return;
        // A button without a pressed look goes down as a whole, otherwise only what lies on it.
        Button? button = node.Button is { IsRunning: true } running ? running : null;
        if (button is { IsPressed: true, PressedLook: null })
            look = look with { Drop = look.Drop + button.Travel };
        if (node.Widget is { IsRunning: true } widget)
            widget.Draw(quads, PlaceOf(node, look), look);
        if (button is { IsPressed: true, PressedLook: not null })
            look = look with { Drop = look.Drop + button.Travel };
        // Set after the own widget was drawn, so only what lies below the button takes this
        // colour.
        if (button is { Interactable: false, DisabledText: { } text })
            look = look with { Text = text };

        Box? clip = quads.Clip;
        if (node.Window is { IsRunning: true })
            quads.Clip = WindowOf(node, look, clip);
        // A canvas drawn alone has its turn in the outer loop and would appear twice here. One
        // that is switched off hides all below it.
        foreach (Node child in node.ChildList)
            if (child.IsShown && child.Canvas is null or { IsRunning: true, IsDrawnAlone: false })
                Draw(child, quads, look);
        if (node.Window is { IsRunning: true })
            quads.Clip = clip;
    }

    /// <summary>From the upper left corner of its area, y down, to pixels.</summary>
    private static Matrix3x2 PlaceOf(Node node, in Look look)
    {
        Area area = node.Area!;
        // Turns y over: with corner 10, height 100 and drop 4, y = 0 lands on 106 and y = 100 on
        // 6.
        var upright = new Matrix3x2(1, 0, 0, -1, area.Corner.X, area.Corner.Y + area.Height - look.Drop);
        return upright * node.Matrix * look.View;
    }

    private static Box WindowOf(Node node, in Look look, Box? around)
    {
        Box own = new Box(Vector2.Zero, node.Area!.Size).Through(PlaceOf(node, look));
        return around is { } outer ? new(Vector2.Max(own.Min, outer.Min), Vector2.Min(own.Max, outer.Max)) : own;
    }
}
