using System.IO.Compression;
using System.Net.Mime;

namespace Velbrand.Server;

/// <summary>Pictures for entries of the master data: all files in the folder named after the entry's code.</summary>
public sealed class Pictures(string folder)
{
    public void Map(RouteGroupBuilder api) => api.MapGet("/sprites/get.json", (string code) =>
        code.Length > 0 && code.All(char.IsAsciiLetterOrDigit) && Path.Combine(folder, code) is var pictures && Directory.Exists(pictures)
            ? Results.Bytes(Pack(pictures), MediaTypeNames.Application.Zip) : Results.NotFound());

    private static byte[] Pack(string pictures)
    {
        using var packed = new MemoryStream();
        ZipFile.CreateFromDirectory(pictures, packed);
        return packed.ToArray();
    }
}
