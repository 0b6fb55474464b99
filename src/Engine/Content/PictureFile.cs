/*
 * Writes and reads the binary list of pictures, while their pixels stay in a second file. A writer
 * calls Begin once and then the public Write once for each picture announced; Read goes through
 * the same fields in the same order and fills the lists that its caller shares between files. No
 * field carries a tag or a length, so any change to a writing method needs the same change in its
 * reading partner, and a new Version. Parts are sprites themselves, so both sides call themselves
 * for them.
 */
using System.Collections.ObjectModel;
using System.Text;

namespace Velbrand.Engine;

/// <summary>
/// How the content build writes down pictures and the pages on which they lie. Each picture stands by itself: a file of many is
/// their number, followed by what was written for each.
/// </summary>
public static class PictureFile
{
    public const string Ending = ".pictures", PixelEnding = ".pixels";
    /// <summary>Counts up with every change of this form or of the way in which pages are packed.</summary>
    private const int Version = 3;

    /// <summary>Begins a file. Its pictures follow; their pixels lie in another file, in the same order.</summary>
    public static void Begin(Stream output, int pictures)
    {
        // The stream stays open, since the caller goes on writing pictures to it.
        using var to = new BinaryWriter(output, Encoding.UTF8, leaveOpen: true);
        to.Write(Version);
        // Read takes exactly this many pictures, so the public Write must be called as often.
        to.Write(pictures);
    }

    /// <param name="pages">Each with the number of bytes that its packed pixels take.</param>
    public static void Write(Stream output, IReadOnlyList<(PicturePage Page, int Length)> pages, Sprite sprite)
    {
        using var to = new BinaryWriter(output, Encoding.UTF8, leaveOpen: true);
        to.Write((short)pages.Count);
        foreach ((PicturePage page, int length) in pages)
        {
            to.Write(length);
            to.Write(page.Width);
            to.Write(page.Height);
        }
        // A page is known by its position in this picture's own list, starting at 0. The same page
        // listed twice throws.
        Write(to, sprite, pages.Index().ToDictionary(static p => p.Item.Page, static p => p.Index));
    }

    /// <param name="file">Where the pixels lie in the content.</param>
    internal static void Read(Stream input, ContentFolder content, string file, List<PicturePage> pages, Dictionary<string, Sprite> sprites)
    {
        using var from = new BinaryReader(input, Encoding.UTF8, leaveOpen: true);
        if (from.ReadInt32() != Version)
            throw new InvalidDataException("The pictures were built for another version of the game: build again.");
        long next = 0;
        for (int left = from.ReadInt32(); left > 0; left--)
        {
            // Pages of earlier pictures and files are in the list already. If it holds 7, this
            // picture's page 1 becomes pages[8].
            int first = pages.Count;
            for (int more = from.ReadInt16(); more > 0; more--)
            {
                // Offsets are not stored but summed from the lengths: 100, 250 and 80 bytes begin
                // at 0, 100 and 350. The pixel file must hold the pages in this order without
                // gaps. The lambda runs later, so it needs its own start; next will have moved on
                // by then.
                long start = next;
                next += from.ReadInt32();
                pages.Add(new(() => content.Open(file, start), file, from.ReadInt32(), from.ReadInt32()));
            }
            Sprite sprite = ReadSprite(from, pages, first);
            // A later picture of the same name replaces the earlier one. Parts are not entered
            // here and are reached through their picture.
            sprites[sprite.Name] = sprite;
        }
    }

    private static void Write(BinaryWriter to, Sprite sprite, Dictionary<PicturePage, int> numbers)
    {
        to.Write(sprite.Name);
        // -1 stands for no page. A page used by the sprite or by any part, however deep, must be
        // in the list given to Write, or the look-up throws.
        to.Write((short)(sprite.Page is { } page ? numbers[page] : -1));
        to.Write((ushort)sprite.X);
        to.Write((ushort)sprite.Y);
        to.Write((ushort)sprite.Width);
        to.Write((ushort)sprite.Height);
        to.Write(sprite.Scale);
        Write(to, sprite.Corner);
        Write(to, sprite.Size);
        Write(to, sprite.Origin);
        to.Write(sprite.Border);
        to.Write(sprite.Reach);
        // Marks and parts are counted in one byte each, so 255 is the most that fits.
        to.Write((byte)sprite.Marks.Count);
        foreach ((string name, Vector2 point) in sprite.Marks)
        {
            to.Write(name);
            Write(to, point);
        }
        to.Write((byte)sprite.Parts.Count);
        foreach (SpritePart part in sprite.Parts)
        {
            to.Write(part.Name);
            Write(to, part.Pivot);
            to.Write(part.IsHidden);
            to.Write(part.Parent);
            to.Write(part.Look);
            to.Write(part.Chain);
            Write(to, part.Sprite, numbers);
        }
    }

    /// <summary>
    /// The parts get the same firstPage, because the whole tree of a picture counts its pages from
    /// one list. The descent ends at sprites with no parts.
    /// </summary>
    private static Sprite ReadSprite(BinaryReader from, List<PicturePage> pages, int firstPage)
    {
        // initialisers run in the order in which they are written
        string name = from.ReadString();
        // Kept in a variable because it is needed twice, and read here because it follows the name
        // in the file.
        short page = from.ReadInt16();
        return new()
        {
            Name = name,
            Page = page < 0 ? null : pages[firstPage + page],
            X = from.ReadUInt16(),
            Y = from.ReadUInt16(),
            Width = from.ReadUInt16(),
            Height = from.ReadUInt16(),
            Scale = from.ReadSingle(),
            Corner = ReadPoint(from),
            Size = ReadPoint(from),
            Origin = ReadPoint(from),
            Border = from.ReadSingle(),
            Reach = from.ReadSingle(),
            Marks = ReadMarks(from),
            Parts = ReadParts(from, pages, firstPage),
        };
    }

    private static IReadOnlyDictionary<string, Vector2> ReadMarks(BinaryReader from)
    {
        byte left = from.ReadByte();
        if (left == 0)
            return ReadOnlyDictionary<string, Vector2>.Empty;
        // Arguments are evaluated from left to right, so each name is read before its point, as it
        // was written. A repeated name throws.
        var marks = new Dictionary<string, Vector2>();
        for (; left > 0; left--)
            marks.Add(from.ReadString(), ReadPoint(from));
        return marks;
    }

    private static SpritePart[] ReadParts(BinaryReader from, List<PicturePage> pages, int firstPage)
    {
        var parts = new SpritePart[from.ReadByte()];
        for (int i = 0; i < parts.Length; i++)
            parts[i] = new()
            {
                Name = from.ReadString(),
                Pivot = ReadPoint(from),
                IsHidden = from.ReadBoolean(),
                Parent = from.ReadString(),
                Look = from.ReadString(),
                Chain = from.ReadString(),
                Sprite = ReadSprite(from, pages, firstPage),
            };
        return parts;
    }

    private static void Write(BinaryWriter to, Vector2 point)
    {
        to.Write(point.X);
        to.Write(point.Y);
    }

    private static Vector2 ReadPoint(BinaryReader from) => new(from.ReadSingle(), from.ReadSingle());
}
