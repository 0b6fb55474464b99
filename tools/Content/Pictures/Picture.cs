/*
 * Takes a drawing apart at the elements the order calls parts and turns the pieces into one
 * sprite. The constructor decides what is cut, Draw draws the cuts, Cuts lists those to lay on
 * pages, and ToSprite describes the result. PictureLayout keeps to that order, as ToSprite copies
 * each cut's page and position and so must wait until the cuts are placed.
 */
using System.Xml.Linq;

namespace Velbrand.Content;

/// <summary>A drawing taken apart at its named groups, to be drawn piece by piece.</summary>
internal sealed class Picture
{
    private sealed record Piece(string Name, XElement? Group, string Parent, Cut Cut);

    private readonly Order order;
    private readonly Drawing drawing;
    private readonly Cut whole;
    private readonly List<Piece> pieces = [];

    public Picture(Order order, Drawing drawing)
    {
        (this.order, this.drawing) = (order, drawing);
        if (drawing.Root.Descendants().Any(order.IsPart))
            TakeApart(drawing.Root, "");
        // Beside parts, the whole is drawn only if the order asks for it; otherwise its cut gets
        // no elements and Cuts leaves it out.
        whole = NewCut(order.Whole || pieces.Count == 0 ? [drawing.Root] : []);
    }

    /// <summary>The cuts of the whole picture and of its parts, without empty ones. The game shows either the whole or the parts.</summary>
    public IReadOnlyList<Cut>[] Cuts => [[.. Drawn([whole])], [.. Drawn(pieces.Select(p => p.Cut))]];

    public void Draw()
    {
        foreach (Cut cut in pieces.Select(p => p.Cut).Prepend(whole))
            cut.Draw();
    }

    private static IEnumerable<Cut> Drawn(IEnumerable<Cut> cuts) => cuts.Where(c => c.Width > 0);

    private Cut NewCut(IReadOnlyCollection<XElement> elements) => new(drawing, elements, order.Scale);

    /// <summary>What lies between two parts is drawn together; a part that holds others has no pixels of its own.</summary>
    private void TakeApart(XElement group, string owner)
    {
        // Gathers loose elements until the next part closes them off, so that a, b, part "arm", c
        // become the pieces "", "arm", "" and the drawing's order from back to front is kept.
        var together = new List<XElement>();
        void Finish()
        {
            if (together.Count > 0)
                pieces.Add(new("", null, owner, NewCut([.. together])));
            together.Clear();
        }
        foreach (XElement element in group.Elements())
        {
            bool holdsParts = element.Descendants().Any(order.IsPart);
            if (!holdsParts && !order.IsPart(element))
            {
                // A hidden loose element is dropped, while a hidden part stays a piece and ToPart
                // marks it IsHidden.
                if (element.Attribute("display")?.Value != "none")
                    together.Add(element);
                continue;
            }
            Finish();
            // A group that merely holds parts makes no piece itself: its children belong to the
            // part around it.
            string name = order.IsPart(element) ? element.Attribute("id")!.Value : owner;
            if (order.IsPart(element))
                pieces.Add(new(name, element, owner, NewCut(holdsParts ? [] : [element])));
            if (holdsParts)
                TakeApart(element, name);
        }
        Finish();
    }

    public Sprite ToSprite() => ToSprite(order.Name, whole, drawing.Marks, [.. pieces.Select(ToPart)]);

    private SpritePart ToPart(Piece piece)
    {
        string Written(string attribute) => piece.Group?.Attribute(attribute)?.Value ?? "";
        Dictionary<string, Vector2> marks = piece.Group is null ? [] : Drawing.MarksOf(piece.Group);
        // The pivot is data-pivot, else the drawing's mark with the piece's name, else zero. In
        // the same way data-parent wins over the enclosing part.
        return new()
        {
            Name = piece.Name,
            Sprite = ToSprite($"{order.Name}#{piece.Name}", piece.Cut, marks, []),
            Pivot = Written("data-pivot") is { Length: > 0 } pivot ? Drawing.Point(pivot) : drawing.Marks.GetValueOrDefault(piece.Name),
            IsHidden = Written("display") == "none",
            Parent = Written("data-parent") is { Length: > 0 } parent ? parent : piece.Parent,
            Look = Written("data-look"),
            Chain = Written("data-chain"),
        };
    }

    private Sprite ToSprite(string name, Cut cut, Dictionary<string, Vector2> marks, SpritePart[] parts) => new()
    {
        Name = name,
        Page = cut.Page,
        X = cut.X,
        Y = cut.Y,
        Width = cut.Width,
        Height = cut.Height,
        Scale = cut.Scale,
        Corner = cut.Corner,
        Size = new(drawing.Sheet.Width, drawing.Sheet.Height),
        Origin = new(-drawing.Sheet.Left, -drawing.Sheet.Top),
        Border = drawing.Number("data-slice"),
        Reach = drawing.Number("data-reach"),
        Marks = marks,
        Parts = parts,
    };
}
