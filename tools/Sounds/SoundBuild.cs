using System.Collections.Concurrent;
using Velbrand.Engine;

namespace Velbrand.Sounds;

/// <summary>
/// Makes the sound files of the game from the recipes, on all cores, and only those whose recipe has changed.
/// </summary>
/// <param name="recipes">The folder that people edit.</param>
/// <param name="output">Where the files go, each in the folder that its recipe names.</param>
/// <param name="memory">A file that remembers what each sound was made from.</param>
/// <param name="stamp">Changes with the synthesiser; then all sounds are made anew.</param>
public sealed class SoundBuild(string recipes, string output, string memory, string stamp)
{
    private const double LongestPlain = 5; // seconds; what is longer is packed

    /// <summary>Answers how many clips were made.</summary>
    public int Run()
    {
        var studio = new Studio(recipes);
        var keys = new RecipeKeys(recipes, stamp).Of(studio);
        var files = studio.Names.ToDictionary(name => name, name => Path.Combine(output, studio.FolderOf(name), name + SoundFile.Ending));
        var known = Remembered();
        var made = new ConcurrentDictionary<string, string>(
            keys.Where(k => known.GetValueOrDefault(k.Key) == k.Value && File.Exists(files[k.Key])));
        // The longest first, so that no core waits for them at the end.
        var due = studio.Names.Where(name => !made.ContainsKey(name)).OrderByDescending(name => studio.Clip(name).Seconds).ToArray();
        DeleteOthers(files.Values);
        try
        {
            Parallel.ForEach(Partitioner.Create(due, EnumerablePartitionerOptions.NoBuffering), name =>
            {
                Make(studio, name, files[name]);
                made[name] = keys[name];
            });
        }
        catch (AggregateException several)
        {
            throw several.InnerExceptions[0];
        }
        finally
        {
            Directory.CreateDirectory(Path.GetDirectoryName(memory)!);
            File.WriteAllLines(memory, made.OrderBy(m => m.Key, StringComparer.Ordinal).Select(m => $"{m.Value} {m.Key}"));
        }
        return due.Length;
    }

    private static void Make(Studio studio, string name, string file)
    {
        var recipe = studio.Clip(name);
        var takes = Enumerable.Range(1, recipe.Takes).Select(take => Record(studio.Render(name, take), recipe.Loop)).ToArray();
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var unfinished = file + ".new";
        using (var stream = File.Create(unfinished))
            SoundFile.Write(stream, takes, studio.FamilyOf(name).Preload);
        File.Move(unfinished, file, overwrite: true);
    }

    private static Recording Record(Sound sound, bool loop)
    {
        var sides = sound.Sides.Select(side => Resampler.Run(side, loop)).ToArray();
        var samples = new short[sides[0].Length * sides.Length];
        var dice = new Dice("dither");
        for (var i = 0; i < samples.Length; i++)
            samples[i] = Sound.Round(sides[i % sides.Length][i / sides.Length], dice);
        var plain = Recording.Plain(samples, sides.Length);
        var packs = sound.Seconds > LongestPlain && (!loop || plain.Frames % Recording.PacketFrames == 0);
        return packs ? Packer.Pack(plain, loop) : plain;
    }

    private Dictionary<string, string> Remembered() => File.Exists(memory)
        ? File.ReadAllLines(memory).Select(line => line.Split(' ')).Where(p => p.Length == 2).ToDictionary(p => p[1], p => p[0])
        : [];

    /// <summary>Sounds whose recipe has gone must not ship.</summary>
    private void DeleteOthers(IEnumerable<string> files)
    {
        if (!Directory.Exists(output))
            return;
        var wanted = files.Select(Path.GetFullPath).ToHashSet();
        foreach (var file in Directory.EnumerateFiles(output, "*" + SoundFile.Ending, SearchOption.AllDirectories))
            if (!wanted.Contains(Path.GetFullPath(file)))
                File.Delete(file);
    }
}
