using System.Runtime.InteropServices;

namespace Velbrand.Content;

/// <summary>Draws a picture and lays it on pages of its own, so that nothing lies on the graphics card that is not seen.</summary>
internal static class PictureLayout
{
    /// <summary>Smaller copies of a page mix so many pixels.</summary>
    public const int Gap = 8;
    /// <summary>The smallest copy is a sixteenth: its pixels must end where the page does.</summary>
    private const int Step = 16;
    private const int LargestSide = 4096;

    private static readonly int[] sizes = [.. Enumerable.Range(1, 32).Select(i => i * 64)];

    /// <param name="list">Gets what the game reads when it starts.</param>
    /// <param name="pixels">Gets what it reads when it shows the picture.</param>
    public static void Write(Order order, Drawings drawings, Stream list, Stream pixels)
    {
        try
        {
            var picture = new Picture(order, drawings.Read(order.Picture, order.Colours));
            picture.Draw();
            var pages = new List<(PicturePage, int)>();
            foreach ((PicturePage page, List<Cut> cuts) in picture.Cuts.SelectMany(Lay))
            {
                long start = pixels.Position;
                Pack(page, cuts, pixels);
                pages.Add((page, (int)(pixels.Position - start)));
            }
            PictureFile.Write(list, pages, picture.ToSprite());
        }
        catch (InvalidDataException wrong)
        {
            throw new InvalidDataException($"{order.Picture}.svg: {wrong.Message}");
        }
    }

    /// <summary>Lays what is shown together on as few pages as possible; a large piece is best alone.</summary>
    private static IEnumerable<(PicturePage Page, List<Cut> Cuts)> Lay(IReadOnlyList<Cut> cuts)
    {
        if (cuts.FirstOrDefault(c => Math.Max(c.Width, c.Height) + 2 * Gap > LargestSide) is { } wrong)
            throw new InvalidDataException($"it is {wrong.Width} x {wrong.Height} pixels, larger than a texture can be");
        var left = cuts.OrderByDescending(c => c.Height).ThenByDescending(c => c.Width).ToList();
        while (left.Count > 0)
        {
            Filling best = left.Count == 1 || IsLarge(left[0]) ? new([left[0]], LargestSide)
                : sizes.Select(size => new Filling(left, size)).Where(f => f.Left.Count == 0).MinBy(f => f.Area) ?? new(left, sizes[^1]);
            var page = new PicturePage(() => Stream.Null, "", RoundUp(best.Packer.Width), RoundUp(best.Packer.Height));
            foreach ((Cut cut, int x, int y) in best.Placed)
                cut.Place(page, x, y);
            yield return (page, [.. best.Placed.Select(p => p.Cut)]);
            left.RemoveAll(c => c.Page is not null);
        }
    }

    private static int RoundUp(int pixels) => (pixels + Step - 1) / Step * Step;

    private static bool IsLarge(Cut cut) => Math.Max(cut.Width, cut.Height) > sizes[^1] - 2 * Gap;

    private static void Pack(PicturePage page, List<Cut> cuts, Stream output)
    {
        uint[] pixels = new uint[page.Width * page.Height];
        foreach (Cut cut in cuts)
            cut.CopyTo(pixels, seam: Gap / 2);
        PicturePage.Write(output, MemoryMarshal.AsBytes<uint>(pixels));
    }
}
