/*
 * Reads the game's source as text and fails if a file under Core names a type that is declared
 * only outside it. Three patterns share the work: Silence drops comments and strings, Declaration
 * collects the types, and Name finds the words in Core that could mean one.
 */
using System.Text.RegularExpressions;

namespace Velbrand.Tests;

/// <summary>Everything stands on texts, sounds and saves, so these stand on nothing but the engine.</summary>
public sealed partial class FoundationTests
{
    private static readonly string game = Path.GetFullPath(Path.Combine(ContentSource.Root, "..", "src", "Game"));

    [Fact]
    public void The_core_names_nothing_above_it()
    {
        // Paths get forward slashes first, so that the folder tests work on each system. Strings
        // match whole from their opening quote, so the slashes in "a//b" begin no comment.
        ILookup<bool, (string File, string Code)> code = Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            .Select(static file => (File: Path.GetRelativePath(game, file).Replace('\\', '/'), Code: Silence().Replace(File.ReadAllText(file), "")))
            .Where(static source => !source.File.StartsWith("obj/", StringComparison.Ordinal) && !source.File.StartsWith("bin/", StringComparison.Ordinal))
            .ToLookup(static source => source.File.StartsWith("Core/", StringComparison.Ordinal));
        HashSet<string> above = [.. code[false].SelectMany(static source => Declared(source.Code))];
        // A name declared on both sides may mean the one in Core, so it doesn't count.
        above.ExceptWith(code[true].SelectMany(static source => Declared(source.Code)));
        // Without this, a wrong folder would leave nothing to find and the test would pass.
        Assert.Contains(nameof(GameManager), above);

        Assert.Empty(code[true].SelectMany(source => Name().Matches(source.Code).Select(static name => name.Value).Where(above.Contains).Distinct()
            .Select(name => $"{source.File} names {name}")));
    }

    private static IEnumerable<string> Declared(string code) => Declaration().Matches(code).Select(static type => type.Groups[1].Value);

    /// <summary>Comments and texts.</summary>
    [GeneratedRegex(@"//[^\n]*|""(?:\\.|[^""\\\n])*""")]
    private static partial Regex Silence();

    [GeneratedRegex(@"\b(?:class|struct|record|enum|interface|delegate \S+) ([A-Z]\w*)")]
    private static partial Regex Declaration();

    /// <summary>Members come after a point or get a value.</summary>
    [GeneratedRegex(@"(?<![\w.])[A-Z]\w*\b(?!\s*=[^=>])")]
    private static partial Regex Name();
}
