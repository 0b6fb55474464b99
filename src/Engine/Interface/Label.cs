using System.Globalization;

namespace Velbrand.Engine;

/// <summary>
/// A text in the interface, wrapped at its rectangle. One that does not fit gets smaller, down to <see cref="MinSize"/>.
/// Parts may have a colour of their own: <c>&lt;color=#28E1FFFF&gt;..&lt;/color&gt;</c>.
/// </summary>
public sealed class Label : Widget
{
    /// <summary>Translations that are longer than the place for them shrink so far.</summary>
    private const float SmallestPart = 0.7f;

    public Label() => Touchable = false;

    public string Text
    {
        get;
        set => field = value ?? "";
    } = "";

    /// <summary>The cut of the game's typeface: "Bold", "SemiBold", "Medium".</summary>
    public string Font { get; set; } = "Bold";

    /// <summary>Height of the letters; the largest one where the text shrinks.</summary>
    public float Size { get; set; } = 34;

    /// <summary>0 = 0.7 of the size.</summary>
    public float MinSize { get; set; }

    public Spot Align { get; set; } = Spot.Left;

    public bool Wrap { get; set; } = true;

    /// <summary>Space between letters.</summary>
    public float Spacing { get; set; }

    /// <summary>Whether a writing mark stands behind the last letter.</summary>
    internal bool Mark { get; set; }

    internal float SmallestSize => MinSize > 0 ? MinSize : Size * SmallestPart;

    /// <summary>The text as a number; 0 when it is none.</summary>
    [Derived]
    public int Number
    {
        get => int.TryParse(Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;
        set => Text = value.ToString(CultureInfo.InvariantCulture);
    }

    internal override void Draw(QuadBatch quads, in Matrix3x2 place, in Look look)
    {
    }
}
