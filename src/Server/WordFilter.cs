using System.Text.RegularExpressions;

namespace Velbrand.Server;

/// <summary>
/// Replaces offensive words by stars. They are listed in a file, one per line: "word" matches whole words only,
/// "*word*" any part of a word.
/// </summary>
public sealed class WordFilter(string file)
{
    private readonly Regex words = Read(file);

    public string Clean(string text) => words.Replace(text, static word => new string('*', word.Length));

    private static Regex Read(string file)
    {
        IEnumerable<string> patterns = File.ReadLines(file).Select(static line => line.Trim()).Where(static line => line.Length > 0 && line[0] != '#').Select(Pattern);
        return new(string.Join('|', patterns), RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
    }

    private static string Pattern(string line)
    {
        string word = Regex.Escape(line.Trim('*'));
        return (line[0] == '*' ? "" : @"(?<![\p{L}\d])") + word + (line[^1] == '*' ? "" : @"(?![\p{L}\d])");
    }
}
