/*
 * Parses the SVG text once and keeps the element tree along with the sheet and marks read from its
 * root. The static readers of numbers, points and marks also serve attributes elsewhere, such as
 * the transforms in Brush.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Velbrand.Content;

/// <summary>A picture as an author has written it.</summary>
internal sealed class Drawing
{
    public Drawing(string name, string svg)
    {
        Name = name;
        try
        {
            Root = XElement.Parse(svg, LoadOptions.SetLineInfo);
        }
        catch (XmlException wrong)
        {
            throw new InvalidDataException($"{name}.svg: {wrong.Message}");
        }
        // Left, top, width and height, in this order: "0 0 100 50" is a sheet 100 wide and 50
        // high.
        float[] sheet = Numbers(Root.Attribute("viewBox")?.Value ?? throw new InvalidDataException($"{name}.svg: no viewBox"));
        Sheet = SKRect.Create(sheet[0], sheet[1], sheet[2], sheet[3]);
        Marks = MarksOf(Root);
    }

    public string Name { get; }
    public XElement Root { get; }
    /// <summary>What lies outside is cut off.</summary>
    public SKRect Sheet { get; }
    /// <summary>
    /// Empty when the root has no data-marks; a name that occurs twice makes the constructor throw.
    /// </summary>
    public Dictionary<string, Vector2> Marks { get; }

    /// <summary>
    /// The first number of an attribute of the root, or 0 when it is missing.
    /// </summary>
    public float Number(string attribute) => Root.Attribute(attribute) is { } written ? Numbers(written.Value)[0] : 0;

    /// <summary>
    /// Invariant culture keeps "1.5" the same number on every machine, since the comma separates
    /// numbers here.
    /// </summary>
    public static float[] Numbers(string text) =>
        [.. text.Split([' ', ',', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(n => float.Parse(n, CultureInfo.InvariantCulture))];

    public static Vector2 Point(string text) =>
        Numbers(text) is [var x, var y] ? new(x, y) : throw new InvalidDataException($"\"{text}\" is not a point");

    /// <summary>"heel:-13 0;toe:20 0"</summary>
    public static Dictionary<string, Vector2> MarksOf(XElement element) => (element.Attribute("data-marks")?.Value ?? "")
        .Split(';', StringSplitOptions.RemoveEmptyEntries)
        .Select(mark => mark.Split(':'))
        .ToDictionary(mark => mark[0].Trim(), mark => Point(mark[1]));
}
