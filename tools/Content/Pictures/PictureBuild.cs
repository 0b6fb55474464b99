using System.Security.Cryptography;
using System.Text;

namespace Velbrand.Content;

/// <summary>Keeps the pages up to date: draws the groups of which a picture, or the way of drawing, has changed.</summary>
/// <param name="tool">Changes whenever the way of drawing does.</param>
internal sealed class PictureBuild(Drawings drawings, string output, string tool)
{
    public void Run(IReadOnlyCollection<PictureGroup> groups)
    {
        Directory.CreateDirectory(output);
        foreach (var group in groups)
        {
            var stamp = StampOf(group);
            var stampFile = Path.Combine(output, group.Name + ".stamp");
            if (File.Exists(stampFile) && File.ReadAllText(stampFile) == stamp)
                continue;
            foreach (var old in Directory.GetFiles(output, group.Name + ".*"))
                File.Delete(old);
            var pages = group.Build(drawings, output);
            File.WriteAllText(stampFile, stamp);
            Console.WriteLine($"  {group.Orders.Count} pictures of {group.Name} on {pages} pages");
        }
        var names = groups.Select(g => g.Name).ToHashSet();
        foreach (var old in Directory.GetFiles(output).Where(f => !names.Contains(Path.GetFileName(f).Split('.')[0])))
            File.Delete(old);
    }

    /// <summary>The text of all that the group is made of.</summary>
    private string StampOf(PictureGroup group)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        void Add(string text) => hash.AppendData(Encoding.UTF8.GetBytes(text + "\0"));
        Add(tool);
        foreach (var order in group.Orders)
        {
            Add($"{order.Name} {order.Scale:R} {order.Whole} {order.Together}");
            Add(string.Join(' ', (order.Named ?? new HashSet<string>()).Order(StringComparer.Ordinal)));
            Add(order.Colours == "" ? "" : string.Join(' ', drawings.Palette.Rooms[order.Colours]));
            Add(drawings[order.Picture]);
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }
}
