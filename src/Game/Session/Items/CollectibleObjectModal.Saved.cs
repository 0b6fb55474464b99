/*
 * Converts a collectible to and from its saved record through one list of three keys, so that
 * writing and reading cannot differ; writing is implicit, while reading needs a cast.
 */
namespace Velbrand;

public partial class CollectibleObjectModal
{
    private static readonly SavedForm<CollectibleObjectModal> Form = new SavedForm<CollectibleObjectModal>()
        .Text("collectibleName", c => ref c.collectibleName)
        .Text("collectibleCode", c => ref c.collectibleCode)
        .Int("collectCount", c => ref c.collectCount);

    public static implicit operator JsonRecord(CollectibleObjectModal collectible) => Form.Write(collectible);

    public static explicit operator CollectibleObjectModal(JsonRecord json) => Form.Read(json, new CollectibleObjectModal());
}
