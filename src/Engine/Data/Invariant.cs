/*
 * Formats numbers and vectors with the invariant culture and parses them back, so that 1.5 has a
 * point on every machine. The Try methods report failure through their result, while the short
 * readers build on the same parsing and turn failure into 0. Vector text joins its parts with
 * commas, which is what TryVector splits on.
 */
using System.Globalization;

namespace Velbrand.Engine;

/// <summary>Numbers, vectors and characters as text, the same on every machine whatever its language.</summary>
public static class Invariant
{
    public static string Text(float value) => value.ToString(CultureInfo.InvariantCulture);

    public static string Text(double value) => value.ToString(CultureInfo.InvariantCulture);

    public static string Text(long value) => value.ToString(CultureInfo.InvariantCulture);

    public static string Text(Vector2 value) => $"{Text(value.X)},{Text(value.Y)}";

    public static string Text(Vector3 value) => $"{Text(value.X)},{Text(value.Y)},{Text(value.Z)}";

    public static string Upper(string text) => text.ToUpperInvariant();

    public static string Lower(string text) => text.ToLowerInvariant();

    /// <summary>
    /// Signs, exponents and surrounding spaces pass, but group separators do not: "1,5" fails
    /// instead of becoming 15.
    /// </summary>
    public static bool TryFloat(ReadOnlySpan<char> text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);

    public static bool TryLong(ReadOnlySpan<char> text, out long value) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);

    /// <summary>The number a text holds; 0 when it holds none.</summary>
    public static float Float(string? text) => TryFloat(text, out float value) ? value : 0;

    /// <summary>
    /// Null, fractions and numbers beyond the range of int give 0: "3000000000" is 0 here, but
    /// whole from Long.
    /// </summary>
    public static int Int(string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : 0;

    public static long Long(string? text) => TryLong(text, out long value) ? value : 0;

    /// <summary>Reads "x,y" or "x,y,z"; further parts are ignored.</summary>
    public static bool TryVector(string text, out Vector3 value)
    {
        value = default;
        string[] parts = text.Split(',');
        if (parts.Length < 2 || !TryFloat(parts[0], out float x) || !TryFloat(parts[1], out float y))
            return false;
        float z = 0f;
        // A third part may be absent but not unreadable: "1,2" gives (1, 2, 0), "1,2," fails.
        if (parts.Length > 2 && !TryFloat(parts[2], out z))
            return false;
        value = new Vector3(x, y, z);
        return true;
    }
}
