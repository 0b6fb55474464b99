using System.Runtime.InteropServices;
using System.Text;

namespace Velbrand.Engine;

/// <summary>How a text is set. Lengths are units of whatever the text stands in.</summary>
/// <param name="Size">Height of the letters (em).</param>
/// <param name="MinSize">A text that does not fit its room shrinks down to this; 0 = it never shrinks.</param>
/// <param name="Spacing">Added between letters.</param>
/// <param name="Wrap">Whether lines break at the width of the room.</param>
/// <param name="Align">Where the text stands in its room: 0 = left and top, 0.5 = middle, 1 = right and bottom.</param>
/// <param name="AfterColon">How large the letters from the first colon on are, beside those before it.</param>
public readonly record struct TextStyle(float Size, float MinSize = 0, float Spacing = 0, bool Wrap = true, Vector2 Align = default, float AfterColon = 1);

/// <summary>
/// A text laid out in its room: wrapped, shrunk and aligned. Parts in <c>&lt;color=#28E1FFFF&gt;..&lt;/color&gt;</c> have a colour
/// of their own. Points count from the upper left corner of the room, y down. Setting the same text again costs nothing.
/// </summary>
public sealed partial class TextBlock
{
    private readonly List<Letter> letters = [];
    private readonly List<Line> lines = [];
    private readonly List<char> text = [];
    private Typeface typeface = Typeface.Blank;
    private TextStyle style;
    private Vector2 room;

    /// <summary>The letter that was read last.</summary>
    private Rune latest;

    /// <summary>The size of the next letter, as a part of <see cref="Size"/>.</summary>
    private float part;

    /// <summary>How many letters there were up to the last hyphen of the word that is being read; 0 = it has none.</summary>
    private int hyphen;

    /// <summary>How much of the text is drawn; the rest only has its place.</summary>
    public int Shown { get; set; } = int.MaxValue;

    /// <summary>The size of the letters after shrinking.</summary>
    public float Size { get; private set; }

    /// <summary>Width of the longest line and height of all lines.</summary>
    public Vector2 Extent { get; private set; }

    /// <summary>Where the next letter would stand, on its line.</summary>
    public Vector2 End { get; private set; }

    public int LineCount => lines.Count;

    /// <param name="typeface">null = letters that are measured but not seen.</param>
    /// <param name="room">0 in a direction = unlimited there, and the text is aligned at the point itself.</param>
    public void Set(ReadOnlySpan<char> text, Typeface? typeface, in TextStyle style, Vector2 room)
    {
        typeface ??= Typeface.Blank;
        bool isSame = ReferenceEquals(typeface, this.typeface) && style.AfterColon == this.style.AfterColon
            && text.SequenceEqual(CollectionsMarshal.AsSpan(this.text));
        if (isSame && style == this.style && room == this.room)
            return;
        (this.typeface, this.style, this.room) = (typeface, style, room);
        if (!isSame)
        {
            this.text.Clear();
            this.text.AddRange(text);
            Read(text);
        }
        Size = LargestThatFits();
        Place();
    }

    /// <summary>Splits the text into letters of known width.</summary>
    private void Read(ReadOnlySpan<char> text)
    {
        letters.Clear();
        (latest, part, hyphen) = (default, 1, 0);
        Colour? colour = null;
        for (int i = 0; i < text.Length;)
        {
            if (text[i] == '<' && ReadTag(text[i..], ref colour) is > 0 and int tag)
            {
                i += tag;
                continue;
            }
            // A broken letter comes as one that says so.
            Rune.DecodeFromUtf16(text[i..], out Rune rune, out int length);
            if (rune.Value == ':')
                part = style.AfterColon;
            if (rune.Value != '\r')
                Add(rune, i, colour);
            i += length;
        }
        EndWord();
    }

    /// <summary>What little follows a hyphen stays with its word: "poussez-la", "кто-то".</summary>
    private void EndWord()
    {
        const int little = 3;
        if (hyphen > 0 && letters.Count - hyphen <= little)
            letters[hyphen - 1] = letters[hyphen - 1] with { Break = Break.Never };
        hyphen = 0;
    }

    private void Add(Rune rune, int at, Colour? colour)
    {
        FontFace? face = typeface.FaceOf(rune.Value, out int glyph);
        if (letters.Count > 0 && letters[^1] is { Face: { } before } last && ReferenceEquals(before, face))
            letters[^1] = last with { Advance = last.Advance + face.Kerning(last.Glyph, glyph) * last.Part };
        if (letters.Count > 0 && letters[^1].Break == Break.After && !LineBreaks.IsAllowed(latest, rune))
            letters[^1] = letters[^1] with { Break = Break.Never };
        else if (letters.Count > 0 && letters[^1].Break == Break.After && !LineBreaks.EndsPhrase(latest, rune))
            letters[^1] = letters[^1] with { Break = Break.InPhrase };
        latest = rune;
        if (!Rune.IsLetterOrDigit(rune))
            EndWord();
        Break after = rune.Value == '\n' ? Break.Always : Rune.IsWhiteSpace(rune) && rune.Value != 0xa0 ? Break.AtSpace
            : rune.Value == '-' || LineBreaks.IsFullLetter(rune) ? Break.After : Break.Never;
        float advance = after == Break.Always ? 0 : face?.Advance(glyph) ?? 0.5f;
        letters.Add(new(after == Break.Always ? null : face, glyph, at, advance * part, part, after, colour));
        if (rune.Value == '-')
            hyphen = letters.Count;
    }

    /// <summary>Answers the length of the tag; 0 = it is none, and is shown as it stands.</summary>
    private static int ReadTag(ReadOnlySpan<char> rest, ref Colour? colour)
    {
        const string start = "<color=", end = "</color>";
        if (rest.StartsWith(end, StringComparison.OrdinalIgnoreCase))
        {
            colour = null;
            return end.Length;
        }
        int close = rest.IndexOf('>');
        if (close < 0 || !rest.StartsWith(start, StringComparison.OrdinalIgnoreCase)
            || !Colour.TryParse(rest[start.Length..close].ToString(), out Colour own))
            return 0;
        colour = own;
        return close + 1;
    }

    private enum Break : byte
    {
        Never,
        After,
        /// <summary>Only where the room is too small for lines that end with a phrase.</summary>
        InPhrase,
        /// <summary>And the space itself takes no room at the end of a line.</summary>
        AtSpace,
        Always,
    }

    /// <param name="At">Where it stands in the text.</param>
    /// <param name="Advance">To the next letter, for a size of 1.</param>
    /// <param name="Part">How large it is beside the others.</param>
    private readonly record struct Letter(FontFace? Face, int Glyph, int At, float Advance, float Part, Break Break, Colour? Colour);

    /// <param name="End">The number of the letter behind the last one.</param>
    private readonly record struct Line(int Start, int End, float Width)
    {
        public Vector2 At { get; init; }
    }
}
