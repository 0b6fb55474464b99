using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Concentus;
using SkiaSharp;
using Velbrand.Sounds;

namespace Velbrand.Content;

/// <summary>Builds the content that the game loads from the files that people edit. Only what has changed is built again.</summary>
internal sealed class ContentBuild(string repository)
{
    private readonly string content = Path.Combine(repository, "content"), output = Path.Combine(repository, "artifacts", "content");

    /// <summary>A cache for slow builds and downloads, shared by all work trees on this machine.</summary>
    private readonly string store = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create) is { Length: > 0 } home
        ? Path.Combine(home, "velbrand-build")
        : Path.Combine(repository, "artifacts", "velbrand-build");

    public int Run()
    {
        Directory.CreateDirectory(output);
        Directory.CreateDirectory(store);
        using FileStream turn = WaitForTurn(Path.Combine(store, "lock"));
        Documents.Copy(content, output, except: "sounds");
        // The fonts are a download: it goes on while the processor draws.
        Task.WhenAll(Task.Run(BuildFonts), Task.Run(BuildPicturesAndSounds)).GetAwaiter().GetResult();
        return 0;
    }

    private void BuildFonts()
    {
        string inter = typeof(ContentBuild).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(a => a.Key == "Inter").Value!;
        string packages = Path.Combine(repository, "tools/Content/Fonts");
        FontBuild.Run(content, output, inter, new(packages, StoreOf("fonts")), StampOf("tools/Content/Fonts", typeof(SKCanvas), "tools/Content/Fonts/package-lock.json"));
    }

    /// <summary>One after the other: each keeps all cores busy, and together they would need twice the memory.</summary>
    private void BuildPicturesAndSounds()
    {
        BuildPictures();
        BuildSounds();
    }

    private void BuildPictures()
    {
        var drawings = new Drawings(content);
        var plan = new PicturePlan(content, drawings);
        foreach (string fault in plan.Faults)
            Console.WriteLine($"content warning: {fault}");
        string tool = StampOf("tools/Content/Pictures", typeof(SKCanvas), "src/Engine/Content/PictureFile.cs");
        new PictureBuild(drawings, Path.Combine(output, "pictures"), StoreOf("pictures"), tool).Run(plan.Groups);
    }

    private void BuildSounds()
    {
        string tool = StampOf("tools/Sounds", typeof(OpusCodecFactory), "src/Engine/Sound/SoundFile.cs", "src/Engine/Sound/Recording.cs");
        var sounds = new SoundBuild(Path.Combine(content, "sounds"), Path.Combine(output, "sounds"), StoreOf("sounds"), tool);
        if (sounds.Run(new Progress("Making the sounds").Show) is var made and > 0)
            Console.WriteLine($"  {made} sounds");
    }

    /// <summary>Two builds at the same time must not write the same files. The second one waits and reuses the result of the first.</summary>
    private static FileStream WaitForTurn(string file)
    {
        for (int patience = 12_000; ; patience--)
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

    private string StoreOf(string kind) => Path.Combine(store, kind);

    /// <summary>Stands for the code that builds a kind of content: when it changes, all of that kind is built again. Comments do not count.</summary>
    private string StampOf(string folder, Type library, params string[] formats)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(library.Module.ModuleVersionId.ToByteArray());
        string objects = $"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}";
        IEnumerable<string> code = Directory.EnumerateFiles(Path.Combine(repository, folder), "*.cs", SearchOption.AllDirectories).Where(f => !f.Contains(objects));
        foreach (string file in code.Order(StringComparer.Ordinal).Concat(formats.Select(f => Path.Combine(repository, f))))
            foreach (string line in File.ReadLines(file).Select(l => l.Trim()).Where(l => !l.StartsWith("//")))
                hash.AppendData(Encoding.UTF8.GetBytes(line + "\n"));
        return Convert.ToHexString(hash.GetHashAndReset());
    }
}
