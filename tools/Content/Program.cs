using System.Reflection;
using System.Security.Cryptography;
using Velbrand.Content;
using Velbrand.Sounds;

// Content REPOSITORY: makes artifacts/content, what the game loads, out of content, what people edit. Does nothing where nothing has changed.
try
{
    var repository = Path.GetFullPath(args.FirstOrDefault() ?? ".");
    var (content, output) = (Path.Combine(repository, "content"), Path.Combine(repository, "artifacts", "content"));
    Directory.CreateDirectory(output);
    using var turn = WaitForTurn(output + ".lock");
    Documents.Copy(content, output, except: "sounds");
    var inter = typeof(FontBuild).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(a => a.Key == "Inter").Value!;
    var east = new EastAsianFonts(Path.Combine(repository, "tools/Content/Fonts"), Path.Combine(repository, "artifacts/fonts"));
    FontBuild.Run(content, output, inter, east, StampOf(repository, "tools/Content/Fonts", "tools/Content/Fonts/package-lock.json"));
    var drawings = new Drawings(content);
    var plan = new PicturePlan(content, drawings);
    foreach (var fault in plan.Faults)
        Console.WriteLine($"content warning: {fault}");
    new PictureBuild(drawings, Path.Combine(output, "pictures"), StampOf(repository, "tools/Content/Pictures", "src/Engine/Content/PictureFile.cs")).Run(plan.Groups);
    var sounds = new SoundBuild(Path.Combine(content, "sounds"), Path.Combine(output, "sounds"), StoreOf(repository, "sounds"),
        StampOf(repository, "tools/Sounds", "src/Engine/Sound/SoundFile.cs"));
    if (sounds.Run() is var made and > 0)
        Console.WriteLine($"  {made} sounds");
    return 0;
}
catch (Exception wrong) when (wrong is InvalidDataException or IOException or RecipeException or AggregateException { InnerException: InvalidDataException })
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

// What takes long to make is kept for all work trees of this machine.
static string StoreOf(string repository, string kind)
{
    var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
    return Path.Combine(home == "" ? Path.Combine(repository, "artifacts") : home, "velbrand-build", kind);
}

// The text of the code that makes something: where that changes, everything is made again.
static string StampOf(string repository, string folder, string format)
{
    using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    var objects = $"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}";
    var code = Directory.EnumerateFiles(Path.Combine(repository, folder), "*.cs", SearchOption.AllDirectories).Where(f => !f.Contains(objects));
    foreach (var file in code.Order(StringComparer.Ordinal).Append(Path.Combine(repository, format)))
        hash.AppendData(File.ReadAllBytes(file));
    return Convert.ToHexString(hash.GetHashAndReset());
}
