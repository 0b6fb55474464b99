/*
 * Cuts a font down by rebuilding its letter map, outlines and outline places, and copying a few
 * other tables. The constructor indexes the table directory, which the lookups then read. Make
 * finds the glyph of each letter, gathers the outlines with the pieces of composed glyphs, and
 * assembles a new file. Glyph numbers never change: a dropped glyph only becomes empty, so widths
 * and references between glyphs still fit.
 */
using System.Buffers.Binary;
using System.Text;

namespace Velbrand.Content;

/// <summary>Makes a font file smaller: only the given characters keep their outlines, everything else stays.</summary>
internal sealed class FontSubset
{
    /// <summary>
    /// Copied as they are, except for one field of head. A font that lacks one of them fails in
    /// Make; tables neither listed here nor rebuilt are left out.
    /// </summary>
    private static readonly string[] kept = ["OS/2", "head", "hhea", "hmtx", "maxp", "name", "post"];
    private readonly byte[] font;
    private readonly Dictionary<string, (int Offset, int Length)> tables = [];

    private FontSubset(byte[] font)
    {
        this.font = font;
        // The directory starts at byte 12 with 16 bytes a table: name, checksum (not read),
        // position, length.
        for (int i = 0; i < Short(4); i++)
            tables[Encoding.ASCII.GetString(font, 12 + i * 16, 4)] = (Int(12 + i * 16 + 8), Int(12 + i * 16 + 12));
    }

    /// <param name="font">A TrueType font with a character map of format 12, as large fonts have it.</param>
    public static byte[] Make(byte[] font, IEnumerable<int> letters) => new FontSubset(font).Make(letters);

    private int Short(int at) => BinaryPrimitives.ReadUInt16BigEndian(font.AsSpan(at));
    private int Int(int at) => BinaryPrimitives.ReadInt32BigEndian(font.AsSpan(at));

    private byte[] Make(IEnumerable<int> letters)
    {
        // Glyph 0 means the font lacks the letter, so it drops out here. Format 12 needs its
        // groups in ascending order, hence the sorting.
        var glyphs = letters.Distinct().Order().Select(l => (Letter: l, Glyph: GlyphOf(l))).Where(g => g.Glyph > 0).ToList();
        (byte[] outlines, byte[] places) = Outlines([0, .. glyphs.Select(g => g.Glyph)]);
        Dictionary<string, byte[]> made = kept.ToDictionary(name => name, name => font.AsSpan(tables[name].Offset, tables[name].Length).ToArray());
        BinaryPrimitives.WriteInt16BigEndian(made["head"].AsSpan(50), 1); // places are written with four bytes
        made["cmap"] = LetterTable(glyphs);
        made["glyf"] = outlines;
        made["loca"] = places;
        return Write(made);
    }

    private int GlyphOf(int letter)
    {
        int start = tables["cmap"].Offset;
        for (int i = 0; i < Short(start + 2); i++)
        {
            int table = start + Int(start + 4 + i * 8 + 4);
            if (Short(table) != 12)
                continue;
            // A group holds first letter, last letter and first glyph: with 0x4E00, 0x4E10 and
            // 100, letter 0x4E02 gets glyph 102.
            for (int group = table + 16; group < table + 16 + Int(table + 12) * 12; group += 12)
                if (letter >= Int(group) && letter <= Int(group + 4))
                    return Int(group + 8) + letter - Int(group);
            return 0;
        }
        throw new InvalidDataException("The font has no table of letters that can be read.");
    }

    private (int From, int Length) OutlineOf(int glyph)
    {
        (int places, bool isLong) = (tables["loca"].Offset, Short(tables["head"].Offset + 50) == 1);
        // Short places are stored halved: 50 means byte 100. An outline ends where the next
        // glyph's begins, so equal places mean an empty one.
        int from = isLong ? Int(places + glyph * 4) : Short(places + glyph * 2) * 2;
        int to = isLong ? Int(places + glyph * 4 + 4) : Short(places + glyph * 2 + 2) * 2;
        return (tables["glyf"].Offset + from, to - from);
    }

    private (byte[] Outlines, byte[] Places) Outlines(IEnumerable<int> glyphs)
    {
        var wanted = new HashSet<int>();
        foreach (int glyph in glyphs)
            AddWithPieces(glyph, wanted);
        int count = Short(tables["maxp"].Offset + 4);
        byte[] places = new byte[(count + 1) * 4];
        using var outlines = new MemoryStream();
        for (int glyph = 0; glyph < count; glyph++)
        {
            if (wanted.Contains(glyph))
            {
                (int from, int length) = OutlineOf(glyph);
                outlines.Write(font, from, length);
                outlines.SetLength(outlines.Position = (outlines.Position + 3) & ~3);
            }
            // Written for dropped glyphs too, which thus end where they start. The first place
            // stays 0 from the new array.
            BinaryPrimitives.WriteInt32BigEndian(places.AsSpan((glyph + 1) * 4), (int)outlines.Length);
        }
        return (outlines.ToArray(), places);
    }

    /// <summary>Adds a glyph and those that it is composed of.</summary>
    private void AddWithPieces(int glyph, HashSet<int> wanted)
    {
        const int wide = 1, scaled = 8, more = 0x20, scaledTwice = 0x40, turned = 0x80;
        (int at, int length) = OutlineOf(glyph);
        // Add returns false for a glyph already taken, which also ends circular references. An
        // empty glyph has no contour count to read, so its length is tested first; a negative
        // count marks a composed glyph.
        if (!wanted.Add(glyph) || length == 0 || (short)Short(at) >= 0)
            return;
        at += 10;
        for (int flags = more; (flags & more) != 0;)
        {
            flags = Short(at);
            AddWithPieces(Short(at + 2), wanted);
            // Flags and glyph number take 4 bytes, the two offsets 4 or 2, and the scaling 8, 4, 2
            // or none. Flags 0x21 give 4 + 4 + 0 = 8, and another piece follows.
            at += 4 + ((flags & wide) != 0 ? 4 : 2) + ((flags & turned) != 0 ? 8 : (flags & scaledTwice) != 0 ? 4 : (flags & scaled) != 0 ? 2 : 0);
        }
    }

    private static byte[] LetterTable(List<(int Letter, int Glyph)> glyphs)
    {
        byte[] table = new byte[12 + 16 + glyphs.Count * 12];
        void Write(int at, int value) => BinaryPrimitives.WriteInt32BigEndian(table.AsSpan(at), value);
        Write(0, 1); // version 0, one table
        Write(4, 3 << 16 | 10); // Unicode, all planes
        Write(8, 12);
        Write(12, 12 << 16);
        Write(16, table.Length - 12);
        Write(24, glyphs.Count);
        foreach ((int i, (int letter, int glyph)) in glyphs.Index())
        {
            Write(28 + i * 12, letter);
            Write(32 + i * 12, letter);
            Write(36 + i * 12, glyph);
        }
        return table;
    }

    private static byte[] Write(Dictionary<string, byte[]> tables)
    {
        using var output = new MemoryStream();
        void Int(int value) => output.Write([(byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value]);
        int steps = (int)Math.Log2(tables.Count);
        Int(0x00010000);
        // Each Int here packs two 16-bit numbers. Ten tables give steps = 3, so 10 and 128, then 3
        // and 160 - 128 = 32.
        Int(tables.Count << 16 | 16 << steps);
        Int(steps << 16 | (tables.Count * 16 - (16 << steps)));
        int offset = 12 + tables.Count * 16;
        var ordered = tables.OrderBy(t => t.Key, StringComparer.Ordinal).ToList();
        foreach ((string name, byte[] data) in ordered)
        {
            output.Write(Encoding.ASCII.GetBytes(name));
            Int(Sum(data));
            Int(offset);
            Int(data.Length);
            // Must round up just as the second loop pads, or the directory would point beside the
            // tables.
            offset += (data.Length + 3) & ~3;
        }
        foreach ((string _, byte[] data) in ordered)
        {
            output.Write(data);
            output.SetLength(output.Position = (output.Position + 3) & ~3);
        }
        return output.ToArray();
    }

    private static int Sum(byte[] data)
    {
        int sum = 0;
        // Adds big-endian 32-bit words; a last word that is cut short counts as if zeros followed.
        for (int i = 0; i < data.Length; i++)
            sum += data[i] << (24 - i % 4 * 8);
        return sum;
    }
}
