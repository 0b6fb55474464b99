using System.Globalization;

namespace Velbrand.Engine;

/// <summary>A colour with alpha, parts from 0 to 1; what lies outside is clamped when it is drawn.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    private static readonly Dictionary<string, Colour> names = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Gives a colour a name that documents may use.</summary>
    public static void Name(string name, Colour colour)
    {
        lock (names)
            names[name] = colour;
    }

    /// <summary>Reads "#RRGGBB", "#RRGGBBAA", or a name with an alpha behind it if need be: "void 0.7".</summary>
    public static bool TryParse(string text, out Colour colour)
    {
        colour = White;
        if (text.StartsWith('#') && text.Length is 7 or 9 && uint.TryParse(text.AsSpan(1), NumberStyles.HexNumber, null, out uint hex))
        {
            if (text.Length == 7)
                hex = hex << 8 | 0xff;
            colour = new((hex >> 24) / 255f, (hex >> 16 & 0xff) / 255f, (hex >> 8 & 0xff) / 255f, (hex & 0xff) / 255f);
            return true;
        }
        string[] parts = text.Split(' ');
        lock (names)
            if (!names.TryGetValue(parts[0], out colour))
                return false;
        if (parts.Length == 1)
            return true;
        bool known = float.TryParse(parts[1], CultureInfo.InvariantCulture, out float alpha);
        colour = colour with { A = alpha };
        return known && parts.Length == 2;
    }

    public static Colour Mix(Colour from, Colour to, float part) => new(
        from.R + (to.R - from.R) * part, from.G + (to.G - from.G) * part,
        from.B + (to.B - from.B) * part, from.A + (to.A - from.A) * part);

    /// <summary>The colour as the graphics card reads it, already multiplied by its alpha.</summary>
    internal uint Packed
    {
        get
        {
            float alpha = Math.Clamp(A, 0, 1);
            return Byte(R, alpha) | Byte(G, alpha) << 8 | Byte(B, alpha) << 16 | Byte(1, alpha) << 24;

            static uint Byte(float part, float alpha) => (uint)(Math.Clamp(part, 0, 1) * alpha * 255 + 0.5f);
        }
    }
}
