/*
 * Turns the elements of a parsed drawing into calls on a canvas. Draw sets up the surroundings of
 * each chosen element, then DrawElement walks down through groups and hands every shape to Fill as
 * a path. Transforms add up on the canvas between Save and Restore, so siblings don't affect each
 * other. Colours and strokes are read from the shape itself; those set on a group have no effect.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Velbrand.Content;

/// <summary>Draws the few elements that our pictures are made of, and refuses all others by name and line.</summary>
internal static class Brush
{
    /// <summary>Draws elements where they lie in their drawing, hidden or not; what is hidden inside them stays so.</summary>
    public static void Draw(SKCanvas canvas, IEnumerable<XElement> elements)
    {
        foreach (XElement element in elements)
        {
            canvas.Save();
            // Ancestors run from the parent outwards, but transforms must be applied from the root
            // inwards, so the order is turned round. The element's own transform follows in
            // DrawElement.
            foreach (XElement group in element.Ancestors().Reverse())
                Place(canvas, group);
            DrawElement(canvas, element);
            canvas.Restore();
        }
    }

    private static void DrawElement(SKCanvas canvas, XElement element)
    {
        canvas.Save();
        Place(canvas, element);
        switch (element.Name.LocalName)
        {
            case "svg" or "g":
                // Only children are tested for display, which is why an element handed to Draw
                // appears even when it is hidden itself.
                foreach (XElement inner in element.Elements().Where(e => e.Attribute("display")?.Value != "none"))
                    DrawElement(canvas, inner);
                break;
            case "path":
                using (SKPath path = SKPath.ParseSvgPathData(Text(element, "d")) ?? throw Wrong(element, "\"d\" cannot be read"))
                    Fill(canvas, element, path);
                break;
            case "circle":
                using (var circle = new SKPathBuilder())
                {
                    circle.AddCircle(Number(element, "cx"), Number(element, "cy"), Number(element, "r"));
                    using SKPath path = circle.Detach();
                    Fill(canvas, element, path);
                }
                break;
            default:
                throw Wrong(element, $"<{element.Name.LocalName}> is not used in our pictures, only svg, g, path and circle");
        }
        canvas.Restore();
    }

    private static void Fill(SKCanvas canvas, XElement element, SKPath path)
    {
        path.FillType = element.Attribute("fill-rule")?.Value == "evenodd" ? SKPathFillType.EvenOdd : SKPathFillType.Winding;
        using var paint = new SKPaint { IsAntialias = true };
        // A missing fill passes this test as null and becomes black, as SVG has it; a missing
        // stroke draws nothing. The stroke comes second so that it lies on top of the fill.
        if (element.Attribute("fill")?.Value is var fill && fill != "none")
        {
            paint.Color = Colour(element, fill ?? "#000000", "fill-opacity");
            canvas.DrawPath(path, paint);
        }
        if (element.Attribute("stroke")?.Value is { } stroke && stroke != "none")
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = Number(element, "stroke-width", 1);
            paint.Color = Colour(element, stroke, "stroke-opacity");
            canvas.DrawPath(path, paint);
        }
    }

    /// <summary>
    /// The opacity replaces any alpha in the colour itself: 0.5 gives 127.5, rounded to 128.
    /// </summary>
    private static SKColor Colour(XElement element, string colour, string opacity) => SKColor.TryParse(colour, out SKColor parsed)
        ? parsed.WithAlpha((byte)MathF.Round(Number(element, opacity, 1) * 255))
        : throw Wrong(element, $"\"{colour}\" is not a colour");

    /// <summary>"translate(12,4) rotate(-28)"</summary>
    private static void Place(SKCanvas canvas, XElement element)
    {
        // Splitting at ")" leaves "translate(12,4" and "rotate(-28". Applied from left to right,
        // they turn a shape first and then move it, as SVG means it.
        foreach (string step in (element.Attribute("transform")?.Value ?? "").Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            (string name, float[] numbers) = step.Split('(') is [var n, var list] ? (n, Drawing.Numbers(list)) : throw Wrong(element, $"\"{step}\" is not a transform");
            switch (name.Trim(), numbers)
            {
                case ("translate", [var x]): canvas.Translate(x, 0); break;
                case ("translate", [var x, var y]): canvas.Translate(x, y); break;
                case ("scale", [var size]): canvas.Scale(size); break;
                case ("scale", [var x, var y]): canvas.Scale(x, y); break;
                case ("rotate", [var angle]): canvas.RotateDegrees(angle); break;
                case ("rotate", [var angle, var x, var y]): canvas.RotateDegrees(angle, x, y); break;
                // The split has taken the closing bracket away, so the message puts it back.
                default: throw Wrong(element, $"\"{step})\" is not used in our pictures, only translate, scale and rotate");
            }
        }
    }

    private static string Text(XElement element, string attribute) =>
        element.Attribute(attribute)?.Value ?? throw Wrong(element, $"<{element.Name.LocalName}> has no \"{attribute}\"");

    /// <summary>
    /// The default serves only when the attribute is missing. Without a default a missing attribute
    /// is an error, and a value that is no number fails in either case.
    /// </summary>
    private static float Number(XElement element, string attribute, float? usual = null) =>
        element.Attribute(attribute) is null && usual is { } value ? value : float.Parse(Text(element, attribute), CultureInfo.InvariantCulture);

    /// <summary>
    /// The line is known only because Drawing parses with SetLineInfo; otherwise it would be 0.
    /// </summary>
    private static InvalidDataException Wrong(XElement element, string what) => new($"line {((IXmlLineInfo)element).LineNumber}: {what}");
}
