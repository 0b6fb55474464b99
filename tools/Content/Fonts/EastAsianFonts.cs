using System.ComponentModel;
using System.Diagnostics;

namespace Velbrand.Content;

/// <summary>
/// Chinese, Japanese and Korean fonts, fetched once from the npm registry and kept. Without npm or a network the build goes on,
/// and the game asks the system for its own fonts.
/// </summary>
internal sealed class EastAsianFonts(string packages, string store)
{
    private const string Cut = "700Bold";
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(2), pause = TimeSpan.FromHours(12);
    private readonly string failure = Path.Combine(store, "not-reached");

    /// <summary>The paths of the complete fonts, such as "NotoSansJP.ttf"; empty when there are none.</summary>
    public string[] Find()
    {
        Directory.CreateDirectory(store);
        if (Files().Length == 0 && (!File.Exists(failure) || File.GetLastWriteTimeUtc(failure) < DateTime.UtcNow - pause))
            Fetch();
        return Files();
    }

    private string[] Files() => [.. Directory.GetFiles(store, "*.ttf").Order(StringComparer.Ordinal)];

    private void Fetch()
    {
        string folder = Path.Combine(store, "packages");
        Directory.CreateDirectory(folder);
        foreach (string file in (string[])["package.json", "package-lock.json"])
            File.Copy(Path.Combine(packages, file), Path.Combine(folder, file), overwrite: true);
        if (Install(folder))
            foreach (string font in Directory.GetFiles(folder, $"*_{Cut}.ttf", SearchOption.AllDirectories))
                File.Move(font, Path.Combine(store, Path.GetFileName(font).Replace("_" + Cut, "")), overwrite: true);
        else
        {
            Console.Error.WriteLine("Chinese, Japanese and Korean fonts could not be fetched: the game uses those of the system.");
            File.WriteAllText(failure, "");
        }
        Directory.Delete(folder, recursive: true);
    }

    private static bool Install(string folder)
    {
        var npm = new ProcessStartInfo(OperatingSystem.IsWindows() ? "npm.cmd" : "npm",
            ["ci", "--no-audit", "--no-fund", "--ignore-scripts", "--fetch-retries=1", "--fetch-timeout=30000", "--loglevel=silent"])
        {
            WorkingDirectory = folder,
        };
        try
        {
            using Process process = Process.Start(npm)!;
            if (process.WaitForExit(patience))
                return process.ExitCode == 0;
            process.Kill(entireProcessTree: true);
            return false;
        }
        catch (Win32Exception)
        {
            return false; // there is no npm
        }
    }
}
