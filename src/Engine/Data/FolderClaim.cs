namespace Velbrand.Engine;

/// <summary>
/// One running game has a data folder for itself: two would undo each other's saves. The system gives it back when the program
/// ends, however that happens.
/// </summary>
public sealed class FolderClaim : IDisposable
{
    private const string FileName = "Running.lock";

    // What the systems call a file that somebody else holds: Windows twice, Linux, macOS.
    private static readonly int[] held = [unchecked((int)0x80070020), unchecked((int)0x80070021), 11, 35];

    private readonly FileStream? file;

    private FolderClaim(FileStream? file) => this.file = file;

    /// <summary>None when another game has the folder.</summary>
    public static FolderClaim? Take(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            return new(new FileStream(Path.Combine(folder, FileName), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None));
        }
        catch (IOException fault) when (held.Contains(fault.HResult))
        {
            return null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written, nobody undoes anything.
            return new(null);
        }
    }

    public void Dispose() => file?.Dispose();
}
