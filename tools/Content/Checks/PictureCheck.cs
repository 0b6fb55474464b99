/*
 * Checks one picture against the drawing style: its elements, its colours and, if it is a figure,
 * its bones. Find walks through the whole tree and hands figures on to FindInFigure, which looks
 * only at the top level. Faults are yielded as they are met, so the same one can come many times.
 */
using System.Xml.Linq;

namespace Velbrand.Content;

/// <summary>Finds violations of the drawing style in pictures, and missing parts of figures.</summary>
internal static class PictureCheck
{
    private static readonly string[] elements = ["svg", "g", "path", "circle"];
    /// <summary>
    /// Three single bones and six limbs, each with both sides, such as "upperArmFront" and
    /// "upperArmBack": 15 names.
    /// </summary>
    private static readonly string[] bones =
    [
        "pelvis", "torso", "head", .. from limb in (string[])["upperArm", "foreArm", "hand", "thigh", "shin", "foot"]
                                      from side in (string[])["Front", "Back"]
                                      select limb + side,
    ];

    public static IEnumerable<string> Find(Drawings drawings, string picture)
    {
        XElement root = drawings.Read(picture).Root;
        // The colours of all rooms are allowed in every picture, and case does not matter.
        var known = drawings.Palette.Colours.Concat(drawings.Palette.Rooms.Values.SelectMany(r => r)).Append("none")
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        foreach (XElement element in root.DescendantsAndSelf())
        {
            if (!elements.Contains(element.Name.LocalName))
                yield return $"<{element.Name.LocalName}> is not used in this style";
            foreach (XAttribute colour in element.Attributes("fill").Concat(element.Attributes("stroke")).Where(a => !known.Contains(a.Value)))
                yield return $"{colour.Value} is not in the palette";
        }
        // A single top-level element with a parent makes the picture a figure, and then all bones
        // are required.
        if (root.Elements().Any(e => e.Attribute("data-parent") is not null))
            foreach (string fault in FindInFigure(root))
                yield return fault;
    }

    private static IEnumerable<string> FindInFigure(XElement root)
    {
        var drawn = root.Elements().Select(e => e.Attribute("id")?.Value ?? "").ToHashSet();
        foreach (string bone in bones.Where(b => !drawn.Contains(b)))
            yield return $"there is no {bone}";
        // The part before the first dash names the bone: "head-a" needs a "head".
        foreach (string look in drawn.Where(d => d.Contains('-') && !drawn.Contains(d.Split('-')[0])))
            yield return $"{look} is a look of a bone that is not there";
        // Looks are exempt; any other top-level element needs a pivot, even one that is not among
        // the bones.
        foreach (XElement group in root.Elements().Where(e => e.Attribute("data-look") is null && e.Attribute("data-pivot") is null))
            yield return $"{group.Attribute("id")?.Value} has no pivot";
    }
}
