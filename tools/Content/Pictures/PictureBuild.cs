using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Velbrand.Content;

/// <summary>Keeps the pictures of the game up to date: draws those that have changed, and joins the files in which they lie.</summary>
/// <param name="store">Keeps what was drawn, for all work trees of this machine.</param>
/// <param name="tool">Changes whenever the way of drawing does.</param>
internal sealed class PictureBuild(Drawings drawings, string output, string store, string tool)
{
    private static readonly TimeSpan kept = TimeSpan.FromDays(30);

    public void Run(IReadOnlyCollection<PictureGroup> groups)
    {
        Directory.CreateDirectory(output);
        Directory.CreateDirectory(store);
        var keys = groups.ToDictionary(g => g.Name, g => g.Orders.AsParallel().AsOrdered().Select(KeyOf).ToArray());
        var due = groups.Where(g => !IsCurrent(g.Name, keys[g.Name])).ToList();
        var missing = due.SelectMany(g => g.Orders.Zip(keys[g.Name])).Where(p => !File.Exists(Drawn(p.Second))).ToList();
        (var progress, int done) = (new Progress("Drawing the pictures"), 0);
        Parallel.ForEach(Partitioner.Create(missing, EnumerablePartitionerOptions.NoBuffering), picture =>
        {
            Draw(picture.First, Drawn(picture.Second));
            progress.Show(Interlocked.Increment(ref done), missing.Count);
        });
        foreach (PictureGroup group in due)
            Join(group.Name, keys[group.Name]);
        foreach (string old in Directory.GetFiles(output).Where(f => !keys.ContainsKey(Path.GetFileName(f).Split('.')[0])))
            File.Delete(old);
        if (missing.Count > 0)
            DeleteOld([.. keys.Values.SelectMany(k => k)]);
    }

    private string Drawn(string key) => Path.Combine(store, key);

    private string StampFileOf(string group) => Path.Combine(output, group + ".stamp");

    private bool IsCurrent(string group, string[] keys) => File.Exists(StampFileOf(group)) && File.ReadAllText(StampFileOf(group)) == Hash(keys);

    /// <summary>Writes the length of the picture's list, the list and its pixels. The file appears when all is in it, whatever ends the build.</summary>
    private void Draw(Order order, string file)
    {
        using MemoryStream list = new(), pixels = new();
        PictureLayout.Write(order, drawings, list, pixels);
        string unfinished = $"{file}.{Environment.ProcessId}";
        using (FileStream to = File.Create(unfinished))
        {
            to.Write(BitConverter.GetBytes((int)list.Length));
            list.WriteTo(to);
            pixels.WriteTo(to);
        }
        File.Move(unfinished, file, overwrite: true);
    }

    /// <summary>The stamp goes first and comes last: what an interrupted build has left is joined again.</summary>
    private void Join(string group, string[] keys)
    {
        foreach (string old in (string[])[StampFileOf(group), .. Directory.GetFiles(output, group + ".*")])
            File.Delete(old);
        string file = Path.Combine(output, group);
        using (FileStream list = File.Create(file + PictureFile.Ending), pixels = File.Create(file + PictureFile.PixelEnding))
        {
            PictureFile.Begin(list, keys.Length);
            foreach (byte[] drawn in keys.Select(key => File.ReadAllBytes(Drawn(key))))
            {
                int start = sizeof(int), end = start + BitConverter.ToInt32(drawn);
                list.Write(drawn.AsSpan(start..end));
                pixels.Write(drawn.AsSpan(end..));
            }
        }
        File.WriteAllText(StampFileOf(group), Hash(keys));
    }

    private void DeleteOld(HashSet<string> used)
    {
        foreach (FileInfo file in new DirectoryInfo(store).EnumerateFiles())
            if (used.Contains(file.Name))
                file.LastWriteTimeUtc = DateTime.UtcNow;
            else if (file.LastWriteTimeUtc < DateTime.UtcNow - kept)
                file.Delete();
    }

    /// <summary>Stands for everything that a picture is made of.</summary>
    private string KeyOf(Order order) => Hash(
        tool, order.Name, $"{order.Scale:R} {order.Whole}", order.Named is { } named ? "at " + string.Join(' ', named.Order(StringComparer.Ordinal)) : "",
        order.Colours == "" ? "" : string.Join(' ', drawings.Palette.Rooms[order.Colours]), drawings[order.Picture]);

    private static string Hash(params string[] texts) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\0', texts))))[..32];
}
