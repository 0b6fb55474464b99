namespace Velbrand.Engine;

/// <summary>
/// A file that is always whole, whenever the program is stopped. Beside it stand the one before it (".last") and what was
/// unreadable (".damaged").
/// </summary>
internal static class SavedFile
{
    private const string NewEnding = ".new";
    private const string LastEnding = ".last";
    private const string DamagedEnding = ".damaged";

    public static string LastOf(string file) => file + LastEnding;

    /// <summary>Whether it is there. One that has gone astray comes back from its copy: who deletes it takes the copy first.</summary>
    public static bool Exists(string file)
    {
        if (File.Exists(file))
            return true;
        if (!File.Exists(file + LastEnding))
            return false;
        try
        {
            File.Move(file + LastEnding, file);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Replaces the content; the old one stays as the last good copy. Null deletes both.</summary>
    public static void Write(string file, byte[]? bytes)
    {
        if (bytes is null)
        {
            Delete(file);
            return;
        }
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        WriteNew(file, bytes);
        OnceFree(() =>
        {
            if (File.Exists(file))
                File.Replace(file + NewEnding, file, file + LastEnding);
            else
                File.Move(file + NewEnding, file);
        });
    }

    /// <summary>Tries for a moment: on Windows a virus scanner or a backup may hold the file.</summary>
    public static void OnceFree(Action use)
    {
        for (int patience = 20; ; patience--)
        {
            try
            {
                use();
                return;
            }
            catch (IOException) when (patience > 0)
            {
                Thread.Sleep(10);
            }
        }
    }

    /// <summary>Sets a damaged file aside and puts its last good copy in its place, if there is one.</summary>
    public static void Mend(string file, byte[]? good)
    {
        File.Copy(file, file + DamagedEnding, overwrite: true);
        if (good is null)
        {
            File.Delete(file);
            return;
        }
        WriteNew(file, good);
        File.Move(file + NewEnding, file, overwrite: true);
    }

    private static void Delete(string file)
    {
        if (!Directory.Exists(Path.GetDirectoryName(file)))
            return;
        // The copies go first: were they left, they would bring back what was deleted.
        File.Delete(file + LastEnding);
        File.Delete(file + DamagedEnding);
        File.Delete(file + NewEnding);
        File.Delete(file);
    }

    private static void WriteNew(string file, byte[] bytes)
    {
        try
        {
            using var stream = new FileStream(file + NewEnding, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        catch (IOException)
        {
            // Half of it would take the room that the next try needs.
            File.Delete(file + NewEnding);
            throw;
        }
    }
}
