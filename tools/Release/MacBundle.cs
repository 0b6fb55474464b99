using System.Buffers.Binary;
using System.Text;

namespace Velbrand.Release;

/// <summary>Turns a folder into a program for macOS: adds description and icon, and moves all but programs out of the folder for programs.</summary>
internal static class MacBundle
{
    public static void Complete(string contents, string version)
    {
        string programs = Path.Combine(contents, "MacOS"), resources = Path.Combine(contents, "Resources");
        Directory.CreateDirectory(resources);
        foreach (string data in (string[])["content", "licences"])
            Directory.Move(Path.Combine(programs, data), Path.Combine(resources, data));
        // The game looks for this file where there is no content beside it.
        File.WriteAllText(Path.Combine(programs, "content.path"), "../Resources/content");
        File.WriteAllText(Path.Combine(contents, "Info.plist"), Encoding.UTF8.GetString(Resource("Info.plist")).Replace("VERSION", version));
        File.WriteAllBytes(Path.Combine(resources, "Velbrand.icns"), Icon(Resource("Icon.ico")));
    }

    /// <summary>The largest picture of the Windows icon, 256 pixels wide, in the frame that macOS wants around it.</summary>
    private static byte[] Icon(ReadOnlySpan<byte> windows)
    {
        // The first entry of the list starts after 6 bytes, and ends with the length and offset of its PNG.
        int length = BinaryPrimitives.ReadInt32LittleEndian(windows[14..]), place = BinaryPrimitives.ReadInt32LittleEndian(windows[18..]);
        byte[] icon = [.. "icns"u8, 0, 0, 0, 0, .. "ic08"u8, 0, 0, 0, 0, .. windows.Slice(place, length)];
        BinaryPrimitives.WriteInt32BigEndian(icon.AsSpan(4), icon.Length);
        BinaryPrimitives.WriteInt32BigEndian(icon.AsSpan(12), icon.Length - 8);
        return icon;
    }

    private static byte[] Resource(string name)
    {
        using var copy = new MemoryStream();
        typeof(MacBundle).Assembly.GetManifestResourceStream(name)!.CopyTo(copy);
        return copy.ToArray();
    }
}
