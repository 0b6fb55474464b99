using System.Collections.Concurrent;
using Velbrand.Engine;

namespace Velbrand.Sounds;

/// <summary>
/// Makes the sound files of the game from the recipes, on all cores. What was once made is kept under a key that stands for
/// its recipe, so only new and changed sounds take time.
/// </summary>
/// <param name="recipes">The folder that people edit.</param>
/// <param name="output">Where the files go, each in the folder that its recipe names.</param>
/// <param name="store">Keeps what was made, for all work trees of this machine.</param>
/// <param name="stamp">Changes with the synthesiser; then all sounds are made anew.</param>
public sealed class SoundBuild(string recipes, string output, string store, string stamp)
{
    private const double LongestPlain = 5; // seconds; what is longer is packed
    private static readonly TimeSpan kept = TimeSpan.FromDays(30);

    /// <summary>Answers how many clips were made anew.</summary>
    /// <param name="progress">Called by several threads with how much is finished, and of how much: a long sound counts as many.</param>
    public int Run(Action<int, int>? progress = null)
    {
        var studio = new Studio(recipes);
        Dictionary<string, string> keys = new RecipeKeys(recipes, stamp).All();
        string Stored(string name) => Path.Combine(store, keys[name] + SoundFile.Ending);
        Directory.CreateDirectory(store);
        // The longest first, so that no core waits for them at the end.
        string[] due = studio.Names.Where(name => !File.Exists(Stored(name))).OrderByDescending(name => studio.Clip(name).Seconds).ToArray();
        int Work(string name) => (int)Math.Ceiling(studio.Clip(name).Seconds);
        int made = 0, all = due.Sum(Work);
        if (all > 0)
            progress?.Invoke(0, all);
        try
        {
            // A piece of music keeps all cores busy by itself, and needs much memory.
            foreach (IGrouping<bool, string> clips in due.GroupBy(name => studio.Clip(name) is { Score: not null, Seconds: > LongestPlain }))
                Parallel.ForEach(Partitioner.Create(clips, EnumerablePartitionerOptions.NoBuffering), new() { MaxDegreeOfParallelism = clips.Key ? 3 : -1 }, name =>
                {
                    Make(studio, name, Stored(name));
                    progress?.Invoke(Interlocked.Add(ref made, Work(name)), all);
                });
        }
        catch (AggregateException several)
        {
            throw several.InnerExceptions[0];
        }

        var wanted = new HashSet<string>();
        foreach (string name in studio.Names)
        {
            var file = new FileInfo(Path.Combine(output, studio.FolderOf(name), name + SoundFile.Ending));
            wanted.Add(file.FullName);
            Bring(new(Stored(name)), file);
        }
        DeleteOthers(wanted);
        return due.Length;
    }

    private static void Bring(FileInfo stored, FileInfo file)
    {
        stored.LastAccessTimeUtc = DateTime.UtcNow;
        if (file.Exists && file.Length == stored.Length && file.LastWriteTimeUtc == stored.LastWriteTimeUtc)
            return;
        file.Directory!.Create();
        stored.CopyTo(file.FullName, overwrite: true);
    }

    private static void Make(Studio studio, string name, string file)
    {
        ClipRecipe recipe = studio.Clip(name);
        Recording[] takes = Enumerable.Range(1, recipe.Takes).Select(take => Record(studio.Render(name, take), recipe.Loop)).ToArray();
        string unfinished = $"{file}.{Environment.ProcessId}";
        using (FileStream stream = File.Create(unfinished))
            SoundFile.Write(stream, takes, studio.FamilyOf(name).Preload);
        File.Move(unfinished, file, overwrite: true);
    }

    private static Recording Record(Sound sound, bool loop)
    {
        float[][] sides = sound.Sides.Select(side => Resampler.Run(side, loop)).ToArray();
        short[] samples = new short[sides[0].Length * sides.Length];
        var dice = new Dice("dither");
        for (int i = 0; i < samples.Length; i++)
            samples[i] = Sound.Round(sides[i % sides.Length][i / sides.Length], dice);
        var plain = Recording.Plain(samples, sides.Length);
        bool packs = sound.Seconds > LongestPlain && (!loop || plain.Frames % Recording.PacketFrames == 0);
        return packs ? Packer.Pack(plain, loop) : plain;
    }

    /// <summary>Sounds whose recipe has gone must not ship, and what nobody has used for long is not kept.</summary>
    private void DeleteOthers(HashSet<string> wanted)
    {
        foreach (FileInfo file in new DirectoryInfo(output).EnumerateFiles("*" + SoundFile.Ending, SearchOption.AllDirectories))
            if (!wanted.Contains(file.FullName))
                file.Delete();
        foreach (FileInfo file in new DirectoryInfo(store).EnumerateFiles())
            if (DateTime.UtcNow - file.LastAccessTimeUtc > kept)
                file.Delete();
    }
}
