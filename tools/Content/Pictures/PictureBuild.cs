using System.Security.Cryptography;
using System.Text;

namespace Velbrand.Content;

/// <summary>Keeps the pages up to date: draws the groups of which a picture, or the way of drawing, has changed.</summary>
/// <param name="store">Keeps what was drawn, for all work trees of this machine.</param>
/// <param name="tool">Changes whenever the way of drawing does.</param>
internal sealed class PictureBuild(Drawings drawings, string output, string store, string tool)
{
    private static readonly TimeSpan kept = TimeSpan.FromDays(30);

    public void Run(IReadOnlyCollection<PictureGroup> groups)
    {
        Directory.CreateDirectory(output);
        var stamps = groups.ToDictionary(g => g, StampOf);
        DirectoryInfo DrawnOf(PictureGroup group) => new(Path.Combine(store, stamps[group]));
        int all = groups.Where(g => !IsCurrent(g, stamps[g]) && !DrawnOf(g).Exists).Sum(g => g.Orders.Count), done = 0;
        var progress = new Progress("Drawing the pictures");
        foreach (PictureGroup group in groups)
        {
            string stamp = stamps[group];
            if (IsCurrent(group, stamp))
                continue;
            DirectoryInfo drawn = DrawnOf(group);
            if (!drawn.Exists)
                Draw(group, drawn, () => progress.Show(Interlocked.Increment(ref done), all));
            drawn.LastWriteTimeUtc = DateTime.UtcNow;
            foreach (string old in Directory.GetFiles(output, group.Name + ".*"))
                File.Delete(old);
            foreach (FileInfo file in drawn.GetFiles())
                file.CopyTo(Path.Combine(output, file.Name));
            File.WriteAllText(StampFileOf(group), stamp);
        }
        var names = groups.Select(g => g.Name).ToHashSet();
        foreach (string old in Directory.GetFiles(output).Where(f => !names.Contains(Path.GetFileName(f).Split('.')[0])))
            File.Delete(old);
        foreach (DirectoryInfo old in Directory.CreateDirectory(store).GetDirectories().Where(d => d.LastWriteTimeUtc < DateTime.UtcNow - kept))
            old.Delete(recursive: true);
    }

    private string StampFileOf(PictureGroup group) => Path.Combine(output, group.Name + ".stamp");

    private bool IsCurrent(PictureGroup group, string stamp) =>
        File.Exists(StampFileOf(group)) && File.ReadAllText(StampFileOf(group)) == stamp;

    /// <summary>The folder appears when all is in it, whatever ends the build or runs beside it.</summary>
    private void Draw(PictureGroup group, DirectoryInfo drawn, Action onPicture)
    {
        DirectoryInfo unfinished = Directory.CreateDirectory($"{drawn.FullName}.{Environment.ProcessId}");
        int pages = group.Build(drawings, unfinished.FullName, onPicture);
        Console.WriteLine($"  {group.Orders.Count} pictures of {group.Name} on {pages} pages");
        try
        {
            unfinished.MoveTo(drawn.FullName);
        }
        catch (IOException) when (Directory.Exists(drawn.FullName))
        {
            unfinished.Delete(recursive: true); // another build was faster
        }
    }

    /// <summary>The text of all that the group is made of.</summary>
    private string StampOf(PictureGroup group)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        void Add(string text) => hash.AppendData(Encoding.UTF8.GetBytes(text + "\0"));
        Add(tool + group.Name);
        foreach (Order order in group.Orders)
        {
            Add($"{order.Name} {order.Scale:R} {order.Whole}");
            Add(string.Join(' ', (order.Named ?? new HashSet<string>()).Order(StringComparer.Ordinal)));
            Add(order.Colours == "" ? "" : string.Join(' ', drawings.Palette.Rooms[order.Colours]));
            Add(drawings[order.Picture]);
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }
}
