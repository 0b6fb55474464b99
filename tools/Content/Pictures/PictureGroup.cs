using System.Runtime.InteropServices;

namespace Velbrand.Content;

/// <summary>Pictures that are drawn again only when one of them has changed.</summary>
internal sealed class PictureGroup(string name, IReadOnlyCollection<Order> orders)
{
    /// <summary>Smaller copies of a page mix so many pixels.</summary>
    public const int Gap = 8;
    /// <summary>The smallest copy is a sixteenth: its pixels must end where the page does.</summary>
    private const int Step = 16;
    private const int LargestSide = 4096;

    private static readonly int[] sizes = [.. Enumerable.Range(1, 32).Select(i => i * 64)];

    public string Name => name;
    public IReadOnlyCollection<Order> Orders => orders;

    /// <summary>
    /// Draws all pictures and writes the pages and their list. Each picture has pages of its own, so that nothing lies on the graphics
    /// card that is not seen.
    /// </summary>
    /// <param name="onPicture">Called after each, by several threads.</param>
    public int Build(Drawings drawings, string folder, Action onPicture)
    {
        var pictures = orders.AsParallel().AsOrdered().Select(order => Make(order, drawings, onPicture)).ToList();
        var pages = pictures.SelectMany(p => p.Cuts).SelectMany(Lay).ToList();
        string file = Path.Combine(folder, name);
        using FileStream pixels = File.Create(file + PictureFile.PixelEnding), list = File.Create(file + PictureFile.Ending);
        var starts = new List<(PicturePage, long)>();
        foreach ((PicturePage page, byte[] packed) in pages.AsParallel().AsOrdered().Select(page => (page.Page, Pack(page.Page, page.Cuts))))
        {
            starts.Add((page, pixels.Position));
            pixels.Write(packed);
        }
        PictureFile.Write(list, starts, [.. pictures.Select(p => p.ToSprite())]);
        return pages.Count;
    }

    private static Picture Make(Order order, Drawings drawings, Action onPicture)
    {
        try
        {
            var picture = new Picture(order, drawings.Read(order.Picture, order.Colours));
            picture.Draw();
            onPicture();
            return picture;
        }
        catch (InvalidDataException wrong)
        {
            throw new InvalidDataException($"{order.Picture}.svg: {wrong.Message}");
        }
    }

    /// <summary>Lays what is shown together on as few pages as possible; a large piece is best alone.</summary>
    private IEnumerable<(PicturePage Page, List<Cut> Cuts)> Lay(IReadOnlyList<Cut> cuts)
    {
        if (cuts.FirstOrDefault(c => Math.Max(c.Width, c.Height) + 2 * Gap > LargestSide) is { } wrong)
            throw new InvalidDataException($"A picture of {name} is {wrong.Width} x {wrong.Height} pixels, larger than a texture can be.");
        var left = cuts.OrderByDescending(c => c.Height).ThenByDescending(c => c.Width).ToList();
        while (left.Count > 0)
        {
            Filling best = left.Count == 1 || IsLarge(left[0]) ? new([left[0]], LargestSide)
                : sizes.Select(size => new Filling(left, size)).Where(f => f.Left.Count == 0).MinBy(f => f.Area) ?? new(left, sizes[^1]);
            var page = new PicturePage(() => Stream.Null, name, RoundUp(best.Packer.Width), RoundUp(best.Packer.Height));
            foreach ((Cut cut, int x, int y) in best.Placed)
                cut.Place(page, x, y);
            yield return (page, [.. best.Placed.Select(p => p.Cut)]);
            left.RemoveAll(c => c.Page is not null);
        }
    }

    private static int RoundUp(int pixels) => (pixels + Step - 1) / Step * Step;

    private static bool IsLarge(Cut cut) => Math.Max(cut.Width, cut.Height) > sizes[^1] - 2 * Gap;

    private static byte[] Pack(PicturePage page, List<Cut> cuts)
    {
        uint[] pixels = new uint[page.Width * page.Height];
        foreach (Cut cut in cuts)
            cut.CopyTo(pixels, seam: Gap / 2);
        var packed = new MemoryStream();
        PicturePage.Write(packed, MemoryMarshal.AsBytes<uint>(pixels));
        return packed.ToArray();
    }
}
