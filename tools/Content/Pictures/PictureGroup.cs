using System.Runtime.InteropServices;

namespace Velbrand.Content;

/// <summary>Pictures that the game uses together: they share pages, and are drawn again only when one of them has changed.</summary>
internal sealed class PictureGroup(string name, IReadOnlyCollection<Order> orders)
{
    /// <summary>Smaller copies of a page mix so many pixels.</summary>
    public const int Gap = 8;
    private const int LargestSide = 4096;
    /// <summary>A picture of more pixels than this has a page of its own.</summary>
    private const int Large = 1_500_000;

    private static readonly int[] smallerSizes = [.. Enumerable.Range(2, 29).Select(i => i * 64)];

    /// <summary>Figures are drawn limb by limb: on one page with all that they hold, they cost one call together.</summary>
    private int PageSize => name == "figures" ? LargestSide : 2048;

    public string Name => name;
    public IReadOnlyCollection<Order> Orders => orders;

    /// <summary>Draws all pictures and writes the pages and their list.</summary>
    /// <param name="onPicture">Called after each, by several threads.</param>
    public int Build(Drawings drawings, string folder, Action onPicture)
    {
        var pictures = orders.AsParallel().AsOrdered().Select(order => Make(order, drawings, onPicture)).ToList();
        var pages = new List<(PicturePage Page, List<Cut> Cuts)>();
        foreach (IGrouping<string, Picture> together in pictures.GroupBy(p => p.Together))
            Lay([.. together.SelectMany(p => p.Cuts).Where(c => c.Width > 0)], pages);
        pages.AsParallel().ForAll(page => Save(page.Page, page.Cuts, folder));
        using FileStream list = File.Create(Path.Combine(folder, name + PictureFile.Ending));
        PictureFile.Write(list, [.. pages.Select(p => p.Page)], [.. pictures.Select(p => p.ToSprite())]);
        return pages.Count;
    }

    private static Picture Make(Order order, Drawings drawings, Action onPicture)
    {
        try
        {
            var picture = new Picture(order, drawings.Read(order.Picture, order.Colours));
            foreach (Cut cut in picture.Cuts)
                cut.Draw();
            onPicture();
            return picture;
        }
        catch (InvalidDataException wrong)
        {
            throw new InvalidDataException($"{order.Picture}.svg: {wrong.Message}");
        }
    }

    private void Lay(List<Cut> cuts, List<(PicturePage, List<Cut>)> pages)
    {
        PicturePage NewPage(int width, int height) => new(() => Stream.Null, $"pictures/{name}.{pages.Count}.pixels", width, height);
        foreach (Cut cut in cuts.Where(IsLarge))
        {
            if (cut.Width > LargestSide || cut.Height > LargestSide)
                throw new InvalidDataException($"A picture of {name} is {cut.Width} x {cut.Height} pixels, larger than a texture can be.");
            cut.Place(NewPage(cut.Width, cut.Height), 0, 0);
            pages.Add((cut.Page!, [cut]));
        }
        var left = cuts.Where(c => !IsLarge(c)).OrderByDescending(c => c.Height).ThenByDescending(c => c.Width).ToList();
        while (left.Count > 0)
        {
            var best = new Filling(left, PageSize);
            if (best.Left.Count == 0) // a page that is not needed whole may be smaller in another form
                best = smallerSizes.Select(size => new Filling(left, size)).Append(best).Where(f => f.Left.Count == 0).MinBy(f => f.Area)!;
            PicturePage page = NewPage(best.Packer.Width, best.Packer.Height);
            foreach ((Cut cut, int x, int y) in best.Placed)
                cut.Place(page, x, y);
            pages.Add((page, [.. best.Placed.Select(p => p.Cut)]));
            left = best.Left;
        }
    }

    private bool IsLarge(Cut cut) => cut.Width * cut.Height > Large || Math.Max(cut.Width, cut.Height) > PageSize - 2 * Gap;

    private static void Save(PicturePage page, List<Cut> cuts, string folder)
    {
        uint[] pixels = new uint[page.Width * page.Height];
        foreach (Cut cut in cuts)
            cut.CopyTo(pixels, seam: cuts.Count == 1 ? 0 : Gap / 2);
        using FileStream file = File.Create(Path.Combine(folder, Path.GetFileName(page.File)));
        PicturePage.Write(file, MemoryMarshal.AsBytes<uint>(pixels));
    }
}
