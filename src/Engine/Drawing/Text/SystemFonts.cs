namespace Velbrand.Engine;

/// <summary>Fonts of the machine, for letters that the game's own fonts lack: names that players type, or a game built without network.</summary>
internal static class SystemFonts
{
    private static readonly string[] files =
    [
        "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc",
        "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
        "/usr/share/fonts/google-noto-cjk/NotoSansCJK-Bold.ttc",
        "/usr/share/fonts/noto-cjk/NotoSansCJK-Bold.ttc",
        "/usr/share/fonts/truetype/wqy/wqy-zenhei.ttc",
        "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf",
        "/System/Library/Fonts/Hiragino Sans GB.ttc",
        "/System/Library/Fonts/AppleSDGothicNeo.ttc",
        "/System/Library/Fonts/Supplemental/Arial Unicode.ttf",
        // The last ones have Arabic, Hebrew and Thai, and the letters of India, whose file depends on the version.
        .. from name in (string[])["msyhbd.ttc", "malgunbd.ttf", "YuGothB.ttc", "seguisym.ttf", "tahomabd.ttf", "NirmalaB.ttf", "Nirmala.ttc"]
           select Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.Fonts), name),
    ];

    private static readonly Lazy<FontFace[]> faces = new(() => [.. files.Where(File.Exists).Select(Read).OfType<FontFace>()]);

    /// <summary>Read when the first such letter comes.</summary>
    public static FontFace[] Faces => faces.Value;

    private static FontFace? Read(string file)
    {
        try
        {
            return new(File.ReadAllBytes(file), 1, Typeface.HelperSize);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Write($"{file}: {fault.Message}");
            return null;
        }
    }
}
