/*
 * Each tween hands the node a getter, a setter, a goal and a duration. Values travel as Vector4,
 * whatever their real size, so getter, setter and goal must agree on which parts they use. The
 * target is passed to the lambdas as an argument, which lets them be static and capture nothing.
 */
namespace Velbrand.Engine;

/// <summary>Tweens of what only the interface has: <c>panel.SlideTo(new(-15, 0), 0.2f).Ease(Ease.SineOut)</c>.</summary>
public static class InterfaceTweens
{
    /// <summary>Moves the anchored position.</summary>
    public static Tween SlideTo(this Area area, Vector2 position, float seconds) =>
        area.Node.Tween(area, static a => Wide(a.AnchoredPosition), static (a, v) => a.AnchoredPosition = Narrow(v), Wide(position), seconds);

    /// <summary>Moves both anchors.</summary>
    public static Tween AnchorTo(this Area area, Vector2 min, Vector2 max, float seconds) =>
        area.Node.Tween(area, static a => new(a.AnchorMin, a.AnchorMax.X, a.AnchorMax.Y), static (a, v) =>
        {
            a.AnchorMin = Narrow(v);
            // X and Y carry the lower anchor, Z and W the upper one, as the getter packed them.
            a.AnchorMax = new(v.Z, v.W);
        }, new(min, max.X, max.Y), seconds);

    public static Tween FadeTo(this Widget widget, float alpha, float seconds) =>
        widget.Node.Tween(widget, static w => new(w.Alpha, 0, 0, 0), static (w, v) => w.Alpha = v.X, new(alpha, 0, 0, 0), seconds);

    /// <summary>
    /// Fades all that is drawn below the group, since drawing multiplies its alpha into theirs.
    /// </summary>
    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        group.Node.Tween(group, static g => new(g.Alpha, 0, 0, 0), static (g, v) => g.Alpha = v.X, new(alpha, 0, 0, 0), seconds);

    private static Vector4 Wide(Vector2 value) => new(value, 0, 0);

    private static Vector2 Narrow(Vector4 value) => new(value.X, value.Y);
}
