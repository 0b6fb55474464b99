using System.Text;
using SkiaSharp;

namespace Velbrand.Content;

/// <summary>Builds the game's own typeface, and subsets of the large East Asian fonts with the characters that our documents use.</summary>
internal static class FontBuild
{
    /// <summary>Names of languages in their own script; the settings show them in every language.</summary>
    private const string Languages = "中文 한국어 日本語";

    /// <param name="inter">The assembly that carries the typeface.</param>
    public static void Run(string content, string output, string inter, EastAsianFonts east, string tool)
    {
        var letters = Directory.EnumerateFiles(content, "*.json", SearchOption.AllDirectories)
            .Select(File.ReadAllText).Append(Languages).SelectMany(text => text.EnumerateRunes()).Select(r => r.Value).Distinct().Order().ToList();
        string[] fonts = east.Find();
        string stamp = $"{tool} {Path.GetFileName(Path.GetDirectoryName(inter))} {fonts.Length} {string.Concat(letters.Select(l => new Rune(l)))}";
        string stampFile = Path.Combine(output, "fonts.stamp");
        if (File.Exists(stampFile) && File.ReadAllText(stampFile) == stamp)
            return;
        string folder = Path.Combine(output, "fonts");
        Directory.CreateDirectory(folder);
        InterPackage.Unpack(inter, folder, "Inter-Medium.ttf", "Inter-SemiBold.ttf", "Inter-Bold.ttf");
        foreach (string font in fonts)
            File.WriteAllBytes(Path.Combine(folder, Path.GetFileName(font)), FontSubset.Make(File.ReadAllBytes(font), letters));
        if (fonts.Length > 0)
            NameMissing(letters, Directory.GetFiles(folder, "*.ttf"));
        File.WriteAllText(stampFile, stamp);
        Console.WriteLine($"  {3 + fonts.Length} fonts");
    }

    /// <summary>Reports characters that no font has: the game would leave them out silently.</summary>
    private static void NameMissing(IEnumerable<int> letters, string[] fonts)
    {
        var faces = fonts.Select(f => new SKFont(SKTypeface.FromFile(f))).ToList();
        foreach (int letter in letters.Where(l => l > ' ' && faces.All(f => f.GetGlyph(l) == 0)))
            Console.WriteLine($"content warning: no font has the letter {new Rune(letter)} (U+{letter:X4})");
    }
}
