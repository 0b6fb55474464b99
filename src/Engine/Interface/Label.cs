using System.Globalization;
using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>
/// A text in the interface, wrapped at its rectangle. One that does not fit gets smaller, down to <see cref="MinSize"/>.
/// Parts may have a colour of their own: <c>&lt;color=#28E1FFFF&gt;..&lt;/color&gt;</c>.
/// </summary>
public sealed class Label : Widget
{
    /// <summary>Translations that are longer than the place for them shrink so far.</summary>
    private const float SmallestPart = 0.7f;

    private readonly TextBlock block = new();
    private readonly List<char> letters = [];
    private int shown;
    private string? text = "";
    private Typeface? typeface;
    private bool knowsTypeface;

    public Label() => Touchable = false;

    public string Text
    {
        get => text ??= Letters.ToString();
        set
        {
            Write(value);
            text = value ?? "";
        }
    }

    private ReadOnlySpan<char> Letters => CollectionsMarshal.AsSpan(letters)[..shown];

    /// <summary>The cut of the game's typeface: "Bold", "SemiBold", "Medium".</summary>
    public string Font
    {
        get;
        set
        {
            field = value;
            knowsTypeface = false;
        }
    } = "Bold";

    /// <summary>Font size; the largest one where the text shrinks.</summary>
    public float Size { get; set; } = 34;

    /// <summary>0: 0.7 of the size.</summary>
    public float MinSize { get; set; }

    public Spot Align { get; set; } = Spot.Left;

    public bool Wrap { get; set; } = true;

    /// <summary>Space between characters.</summary>
    public float Spacing { get; set; }

    /// <summary>How large everything from the first colon on is, beside what stands before it: the hundredths of a clock are small.</summary>
    public float AfterColon { get; set; } = 1;

    /// <summary>Whether a cursor is shown after the last character.</summary>
    internal bool Mark { get; set; }

    /// <summary>Height of all lines, also of those for which the area has no room.</summary>
    internal float TextHeight => LaidOut.Extent.Y;

    /// <summary>Sets the text without a string: for clocks and whatever else changes all the time.</summary>
    public void Write(ReadOnlySpan<char> value) => WriteBeginning(value, value.Length);

    /// <summary>Shows only the beginning of a text, where it will stand in the whole: no word jumps to the next line while the text grows.</summary>
    public void WriteBeginning(ReadOnlySpan<char> whole, int length)
    {
        text = null;
        shown = length;
        letters.Clear();
        letters.AddRange(whole);
    }

    /// <summary>The text in its area; nothing is done where neither has changed.</summary>
    private TextBlock LaidOut
    {
        get
        {
            if (!knowsTypeface)
                (typeface, knowsTypeface) = (World.Resources.Load<Typeface>(Font), true);
            Vector2 align = Align.Part();
            float smallest = MinSize > 0 ? MinSize : Size * SmallestPart;
            block.Shown = shown;
            block.Set(CollectionsMarshal.AsSpan(letters), typeface, new(Size, smallest, Spacing, Wrap, new(align.X, 1 - align.Y), AfterColon), Area.Size);
            return block;
        }
    }

    /// <summary>The text as a number; 0 when it is none.</summary>
    [Derived]
    public int Number
    {
        get => int.TryParse(Letters, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;
        set => Text = value.ToString(CultureInfo.InvariantCulture);
    }

    internal override void Draw(QuadBatch quads, in Matrix3x2 place, in Look look)
    {
        Colour colour = look.Fade(look.Text ?? Colour);
        if (colour.A <= 0 || (shown == 0 && !Mark))
            return;
        TextBlock text = LaidOut;
        quads.Add(text, place, colour);
        if (Mark)
            DrawMark(quads, text, place, new(colour));
    }

    /// <summary>A line as high as a capital.</summary>
    private static void DrawMark(QuadBatch quads, TextBlock text, in Matrix3x2 place, in Ink ink)
    {
        float height = text.Size * 0.75f, width = MathF.Max(2, text.Size * 0.07f);
        Vector2 foot = text.End + new Vector2(width, 0);
        quads.Add(Vector2.Transform(foot - new Vector2(0, height), place), Vector2.Transform(foot + new Vector2(width, -height), place),
            Vector2.Transform(foot + new Vector2(width, 0), place), Vector2.Transform(foot, place), ink);
    }
}
