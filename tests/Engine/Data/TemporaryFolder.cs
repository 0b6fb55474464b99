namespace Velbrand.Engine.Tests;

/// <summary>A folder of files for one test, gone afterwards.</summary>
public sealed class TemporaryFolder : IDisposable
{
    public GameFiles Files { get; } = new(Directory.CreateTempSubdirectory("velbrand").FullName);

    public void Dispose() => Directory.Delete(Files.Root, recursive: true);
}
