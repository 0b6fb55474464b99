/*
 * Finds the repository's content folder by walking up from the test binaries to the folder that
 * holds the solution file.
 */
namespace Velbrand.Tests;

/// <summary>The content as people edit it, without the built pictures and sounds.</summary>
internal static class ContentSource
{
    public static string Root { get; } = FindRoot();

    public static string Read(string path) => File.ReadAllText(Path.Combine(Root, path));

    private static string FindRoot()
    {
        // GetDirectoryName gives null above the drive's root, which ends the walk and leads to the
        // exception.
        for (string? folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
        {
            if (File.Exists(Path.Combine(folder, "Velbrand.slnx")))
                return Path.Combine(folder, "content");
        }
        throw new DirectoryNotFoundException($"No source folder above {AppContext.BaseDirectory}");
    }
}
