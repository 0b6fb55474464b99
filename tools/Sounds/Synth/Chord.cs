namespace Velbrand.Sounds;

/// <summary>A chord symbol: Dm9, A7b9, BbM7, DmM7, Em7b5, G6. Steps are half-tones above the root.</summary>
internal readonly record struct Chord(int Root, int Third, int Fifth, int Seventh, int Ninth, int Top)
{
    public static Chord Parse(string text)
    {
        int sharp = text.Length > 1 && text[1] is '#' or 'b' ? 1 : 0;
        string kind = text[(1 + sharp)..];
        bool minor = kind.StartsWith('m') || kind.StartsWith("dim");
        int ninth = kind.Contains("b9") ? 13 : 14;
        return new(Note(text[..(1 + sharp)].ToLowerInvariant() + "0"),
            kind.Contains("sus") ? 5 : minor ? 3 : 4,
            kind.Contains("b5") || kind.Contains("dim") ? 6 : kind.Contains("#5") ? 8 : 7,
            kind.Contains('M') ? 11 : kind.Contains('6') || kind.Contains("dim") ? 9 : 10,
            ninth,
            kind.Contains('9') || kind.Contains('M') ? ninth : 12); // a plain seventh chord is played with its root
    }

    /// <summary>"c4" is 60, as everywhere.</summary>
    public static int Note(string name)
    {
        int key = "c d ef g a b".IndexOf(name[0]);
        if (key < 0 || !char.IsDigit(name[^1]))
            throw new RecipeException($"no note '{name}'");
        return key + name.Count(c => c == '#') - name.Skip(1).Count(c => c == 'b') + 12 * (name[^1] - '0' + 1);
    }

    public static double Freq(double note) => 440 * Math.Pow(2, (note - 69) / 12);
}
