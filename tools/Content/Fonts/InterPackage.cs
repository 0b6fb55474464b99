/*
 * Reads the resource straight from the assembly's bytes, without loading the assembly as code. The
 * index at its start gives each file's name, offset and size, and the wanted ones are written to
 * the folder under their bare names.
 */
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Velbrand.Content;

/// <summary>Extracts the game's typeface from its package: one resource with an index, followed by the files.</summary>
internal static class InterPackage
{
    public static void Unpack(string assembly, string folder, params string[] wanted)
    {
        using var file = new PEReader(File.OpenRead(assembly));
        MetadataReader metadata = file.GetMetadataReader();
        ManifestResource resource = metadata.ManifestResources.Select(metadata.GetManifestResource)
            .Single(r => metadata.GetString(r.Name) == "!AvaloniaResources");
        PEMemoryBlock resources = file.GetSectionData(file.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress);
        // The resource's offset counts from the start of the resources directory, and its data
        // begins with its own length.
        BlobReader reader = resources.GetReader((int)resource.Offset, resources.Length - (int)resource.Offset);
        byte[] data = reader.ReadBytes(reader.ReadInt32());
        using var index = new BinaryReader(new MemoryStream(data));
        // Offsets in the index count from its end: an index of 100 bytes puts the first file at
        // byte 104, behind the size field.
        int files = 4 + index.ReadInt32();
        index.ReadInt32();
        int found = 0;
        for (int left = index.ReadInt32(); left > 0; left--)
        {
            // Name, offset and size must all be read before an entry is skipped, or the next one
            // would start in the wrong place.
            string name = Path.GetFileName(index.ReadString());
            (int offset, int size) = (index.ReadInt32(), index.ReadInt32());
            if (!wanted.Contains(name))
                continue;
            File.WriteAllBytes(Path.Combine(folder, name), data.AsSpan(files + offset, size));
            found++;
        }
        if (found < wanted.Length)
            throw new InvalidDataException($"{Path.GetFileName(assembly)} holds {found} of the fonts {string.Join(", ", wanted)}.");
    }
}
