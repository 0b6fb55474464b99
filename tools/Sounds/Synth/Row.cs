/*
 * Parses a space-separated list of amounts once, then works out a single one by index for the note
 * and dice of each call.
 */
using System.Text.Json.Serialization;

namespace Velbrand.Sounds;

/// <summary>A row of numbers in a recipe: "0 .24 .48", or "0..1/4" for four moments spread evenly from 0 to 1.</summary>
[JsonConverter(typeof(FromText<Row>))]
public sealed class Row : IFromText<Row>
{
    private readonly Amount[] amounts;
    private Row(Amount[] amounts) => this.amounts = amounts;

    public int Count => amounts.Length;
    /// <summary>
    /// An index past the end gives "otherwise", so a row may be shorter than what it is used for.
    /// </summary>
    public double Get(int index, Note note, Dice dice, double otherwise = 0) =>
        index < amounts.Length ? amounts[index].For(note, dice) : otherwise;

    public static Row Parse(string text) => new(text.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(token =>
    {
        if (!token.Contains(".."))
            return [Amount.Parse(token)];
        string[] parts = token.Split(["..", "/"], StringSplitOptions.None);
        (double from, double to, int count) = (Amount.Number(parts[0]), Amount.Number(parts[1]), (int)Amount.Number(parts[2]));
        // The end of the range is left out: "0..1/4" gives 0, 0.25, 0.5 and 0.75.
        return Enumerable.Range(0, count).Select(i => new Amount(from + (to - from) * i / count, false, 0));
    }).ToArray());
}
