using System.Text;

namespace Velbrand.Engine;

/// <summary>Where lines of Chinese and Japanese may end: nearly everywhere. Korean ends them at its blanks.</summary>
internal static class LineBreaks
{
    /// <summary>These stay with the letter before them: closing signs, small kana, the long vowel.</summary>
    private const string NeverFirst = "、。，．・：；？！」』）】〕〉》”’…‥ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々.,!?:;)]}%％";

    /// <summary>And these with the one behind them.</summary>
    private const string NeverLast = "「『（【〔〈《“‘([{";

    /// <summary>Japanese particles, and what most verbs end in: behind them a new phrase begins.</summary>
    private const string PhraseEnds = "はがにへとでもやのてただるすなばらかくねよ";

    /// <summary>One after which a line may end, though no blank follows.</summary>
    public static bool IsFullLetter(Rune letter) => letter.Value is >= 0x2e80 and <= 0xffef;

    public static bool IsAllowed(Rune last, Rune next) =>
        !Contains(NeverFirst, next) && !Contains(NeverLast, last) && !(IsKatakana(last) && IsKatakana(next))
        && !(IsHangul(last) && IsHangul(next));

    /// <summary>False where a line that ends between these two would cut a word: at its hyphen, or a Japanese one, which has no blanks around it.</summary>
    public static bool EndsPhrase(Rune last, Rune next) => last.Value != '-'
        && (!IsFullLetter(last) || Contains("、。！？を", last) || Contains(PhraseEnds, last) && !IsHiragana(next));

    private static bool IsHiragana(Rune letter) => letter.Value is >= 0x3041 and <= 0x309f;

    /// <summary>Foreign words, which are as hard to read in pieces as any other.</summary>
    private static bool IsKatakana(Rune letter) => letter.Value is >= 0x30a1 and <= 0x30ff;

    private static bool IsHangul(Rune letter) => letter.Value is >= 0xac00 and <= 0xd7a3;

    private static bool Contains(string signs, Rune letter) => letter.IsBmp && signs.Contains((char)letter.Value);
}
