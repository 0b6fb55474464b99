/*
 * Offers the cuts to a new Packer in the order given; one that finds no room goes to Left, and the
 * smaller ones after it may still fit.
 */
namespace Velbrand.Content;

/// <summary>An attempt to lay pictures on one page.</summary>
internal sealed class Filling
{
    public Filling(List<Cut> cuts, int size)
    {
        Packer = new(size, PictureLayout.Gap);
        foreach (Cut cut in cuts)
            if (Packer.Place(cut.Width, cut.Height) is var (x, y))
                Placed.Add((cut, x, y));
            else
                Left.Add(cut);
    }

    public Packer Packer { get; }
    public List<(Cut Cut, int X, int Y)> Placed { get; } = [];
    public List<Cut> Left { get; } = [];
    /// <summary>
    /// Covers only the used part of the page, gaps included.
    /// </summary>
    public int Area => Packer.Width * Packer.Height;
}
