namespace Velbrand.Content;

/// <summary>Copies documents unchanged.</summary>
internal static class Documents
{
    /// <summary>Makes the output hold the same documents as the content: new and changed ones are copied, others removed.</summary>
    /// <param name="except">A folder whose documents are built into something else.</param>
    public static void Copy(string content, string output, string except)
    {
        var wanted = new HashSet<string>(StringComparer.Ordinal);
        foreach (string file in Directory.EnumerateFiles(content, "*.json", SearchOption.AllDirectories))
        {
            string path = Path.GetRelativePath(content, file);
            if (path.StartsWith(except + Path.DirectorySeparatorChar))
                continue;
            wanted.Add(path);
            var copy = new FileInfo(Path.Combine(output, path));
            var source = new FileInfo(file);
            if (copy.Exists && copy.Length == source.Length && copy.LastWriteTimeUtc == source.LastWriteTimeUtc)
                continue;
            // One that cannot be read is named here: in the game, all texts of a language could be missing without a word.
            JsonText.Read(file);
            copy.Directory!.Create();
            source.CopyTo(copy.FullName, overwrite: true);
        }
        foreach (string copy in Directory.EnumerateFiles(output, "*.json", SearchOption.AllDirectories))
            if (!wanted.Contains(Path.GetRelativePath(output, copy)))
                File.Delete(copy);
    }
}
