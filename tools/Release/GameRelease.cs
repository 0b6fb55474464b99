using System.Diagnostics;
using System.IO.Compression;

namespace Velbrand.Release;

/// <summary>The game for one system: a folder that needs nothing else, laid out as that system expects a program.</summary>
/// <param name="system">As .NET names it, "win-x64".</param>
internal sealed class GameRelease(string system)
{
    private const string All = "artifacts/release";

    /// <summary>The version of all projects, which this program has too.</summary>
    private static readonly string version = typeof(GameRelease).Assembly.GetName().Version!.ToString(3);

    private readonly string folder = Path.Combine(All, system);

    private bool IsMac => system.StartsWith("osx", StringComparison.Ordinal);

    private bool IsWindows => system.StartsWith("win", StringComparison.Ordinal);

    /// <summary>macOS treats a folder with this ending as a program.</summary>
    private string Root => Path.Combine(folder, IsMac ? "Velbrand.app" : "Velbrand");

    private string Programs => IsMac ? Path.Combine(Root, "Contents", "MacOS") : Root;

    public bool Publish()
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        using Process publish = Process.Start("dotnet", ["publish", "src/Desktop", "-c", "Release", "-r", system, "--self-contained", "-o", Programs,
            "-p:PublishSingleFile=true", "-p:ContinuousIntegrationBuild=true", "-nologo", "-v:quiet"]);
        publish.WaitForExit();
        return publish.ExitCode == 0;
    }

    /// <summary>Packs the folder and returns the path of the archive.</summary>
    public string Pack()
    {
        string archive = Path.Combine(All, $"Velbrand-{version}-{system}{(IsWindows ? ".zip" : ".tar.gz")}");
        File.Delete(archive);
        if (IsWindows)
        {
            ZipFile.CreateFromDirectory(folder, archive);
            return archive;
        }
        if (IsMac)
            MacBundle.Complete(Path.Combine(Root, "Contents"), version);
        Tarball.Write(folder, archive, program: "Velbrand");
        return archive;
    }
}
