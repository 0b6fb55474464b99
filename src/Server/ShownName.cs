using System.Buffers;
using System.Globalization;
using System.Text;

namespace Velbrand.Server;

/// <summary>Names that all others see. The game checks them too, but not everybody who writes to the server is the game.</summary>
public sealed class ShownName(WordFilter words)
{
    private const int Longest = 40, MostMarks = 3;

    /// <summary>Marks that the game does not show: with one in its middle, a bad word would pass the filter and be read all the same.</summary>
    private static readonly SearchValues<string> colours = SearchValues.Create(["<color=", "</color>"], StringComparison.OrdinalIgnoreCase);

    /// <summary>Korean letters that are no more than a gap: with them alone, a player would have no name that anybody could read.</summary>
    private static readonly Rune[] gaps = [new(0x115F), new(0x1160), new(0x3164), new(0xFFA0)];

    /// <summary>Games ask about a name before it counts; a star refuses it.</summary>
    public void Map(WebApplication server) => server.MapGet("/service/json", (string text) => Results.Json(new { result = Read(text) ?? "*" }));

    /// <summary>The name as others may see it; null when it may not be shown.</summary>
    public string? Read(string name)
    {
        Rune[] letters = [.. name.EnumerateRunes().Take(Longest)];
        string shown = string.Concat(letters).Trim();
        if (name.Length == 0)
            return "";
        int marks = 0;
        foreach (Rune letter in letters)
        {
            UnicodeCategory category = Rune.GetUnicodeCategory(letter);
            // Stacked accents would cover the lines above.
            marks = category is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? marks + 1 : 0;
            if (marks > MostMarks || !IsShown(category) || gaps.Contains(letter))
                return null;
        }
        return letters.Any(Rune.IsLetterOrDigit) && !shown.AsSpan().ContainsAny(colours) && words.Clean(shown) == shown ? shown : null;
    }

    /// <summary>No line breaks, no characters that reverse the text, no emoji.</summary>
    private static bool IsShown(UnicodeCategory category) => category is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator
        or UnicodeCategory.ParagraphSeparator or UnicodeCategory.PrivateUse or UnicodeCategory.Surrogate or UnicodeCategory.OtherNotAssigned
        or UnicodeCategory.OtherSymbol);
}
