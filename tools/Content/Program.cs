using System.Security.Cryptography;
using Velbrand.Content;

// Content REPOSITORY: makes artifacts/content, what the game loads, out of content, what people edit. Does nothing where nothing has changed.
try
{
    var repository = Path.GetFullPath(args.FirstOrDefault() ?? ".");
    var (content, output) = (Path.Combine(repository, "content"), Path.Combine(repository, "artifacts", "content"));
    Directory.CreateDirectory(output);
    using var turn = WaitForTurn(output + ".lock");
    Documents.Copy(content, output);
    var pictures = new PictureBuild(content, output);
    foreach (var fault in pictures.Faults)
        Console.WriteLine($"content warning: {fault}");
    pictures.Run(StampOf(repository));
    return 0;
}
catch (Exception wrong) when (wrong is InvalidDataException or IOException or AggregateException { InnerException: InvalidDataException })
{
    Console.Error.WriteLine($"content error: {(wrong is AggregateException ? wrong.InnerException : wrong)!.Message}");
    return 1;
}

// Two builds of one repository at the same time must not write the same files.
static FileStream WaitForTurn(string file)
{
    for (var patience = 3000; ; patience--)
    {
        try
        {
            return new(file, FileMode.Create, FileAccess.Write, FileShare.None);
        }
        catch (IOException) when (patience > 0)
        {
            Thread.Sleep(100);
        }
    }
}

// The text of the code that draws: where that changes, everything is drawn again.
static string StampOf(string repository)
{
    using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    foreach (var file in Directory.EnumerateFiles(Path.Combine(repository, "tools/Content/Pictures"), "*.cs").Order(StringComparer.Ordinal))
        hash.AppendData(File.ReadAllBytes(file));
    hash.AppendData(File.ReadAllBytes(Path.Combine(repository, "src/Engine/Content/PictureFile.cs")));
    return Convert.ToHexString(hash.GetHashAndReset());
}
