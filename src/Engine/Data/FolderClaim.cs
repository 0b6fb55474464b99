namespace Velbrand.Engine;

/// <summary>
/// One running game has a data folder for itself: two would undo each other's saves. The system gives it back when the program
/// ends, however that happens.
/// </summary>
public sealed class FolderClaim : IDisposable
{
    private const string FileName = "Running.lock";

    // Error codes for a locked file: two of Windows, one each of Linux and macOS.
    private static readonly int[] held = [unchecked((int)0x80070020), unchecked((int)0x80070021), 11, 35];

    private readonly FileStream? file;

    private FolderClaim(FileStream? file) => this.file = file;

    /// <summary>Null when another running game uses the folder.</summary>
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
            // In a read-only folder two games cannot overwrite each other's saves.
            return new(null);
        }
    }

    public void Dispose() => file?.Dispose();
}
