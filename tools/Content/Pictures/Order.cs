using System.Xml.Linq;

namespace Velbrand.Content;

/// <summary>A picture that the game needs.</summary>
/// <param name="Picture">Its path among the pictures.</param>
/// <param name="Scale">Pixels to a unit of the drawing.</param>
/// <param name="Variant">What its name gets behind an "@"; empty = it is the usual one.</param>
/// <param name="Colours">Wall colours that replace those it was drawn in; empty = none.</param>
/// <param name="Whole">Whether it is needed as one picture, beside its parts.</param>
/// <param name="Named">Groups that are parts wherever they lie; null = every named group of the first level.</param>
internal sealed record Order(
    string Picture, float Scale, string Variant = "", string Colours = "", bool Whole = true, IReadOnlySet<string>? Named = null)
{
    public string Name => Variant == "" ? Picture : $"{Picture}@{Variant}";

    public bool IsPart(XElement element) => element.Attribute("id")?.Value is { } id && (Named?.Contains(id) ?? element.Parent?.Parent is null);
}
