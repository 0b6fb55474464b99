/*
 * Turns the rows for hiding spots, crates, safes, medikits, collectibles and props into trees of
 * things, each carrying its row's name as the id by which other things refer to it. Looks are
 * translated through tables into pictures and templates. Crates and safes are tied to devices: a
 * crate that names a crane is built hanging from it, and CranesOf lists that crane for whatever
 * starts it, while a safe gets its lists of things to enable and disable from SettingsOf.
 */
namespace Velbrand;

// What the hero uses and takes.
public sealed partial class LevelDocument
{
    private Thing Hide(LevelThing row)
    {
        // Two lookups in a row: the look gives the picture, and the picture, not the look, gives
        // the template.
        string picture = looks.Find("hides", row.Look);
        return new Thing(NameOf(row), row.X, row.Y).From("Prefabs/Ingame_Prefabs/" + looks.Find("hide templates", picture)).Id(row.Name)
            .With("PlayerHider", null, row.Set)
            // The hero stands behind the hiding spot, at a depth of 20.
            .Holds(Picture(picture, row.X, row.Y, z: 15, closed: true));
    }

    /// <summary>Its origin is the lower left corner.</summary>
    private Thing Crate(LevelThing row) => row.Text("crane").Length > 0 ? Crane(row)
        : new Thing(NameOf(row), row.X, row.Y).From("Prefabs/Ingame_Prefabs/MovingBox").Id(row.Name)
        .With("MovingBox", new { startRoomTransform = RoomAt(row.X, row.Y) }, row.Set)
        .Holds(Picture(looks.Find("crates", row.Look), row.X, row.Y));

    /// <summary>The crate hangs above its place until the crane lowers it.</summary>
    private Thing Crane(LevelThing crate) => new Thing(CraneId(crate), crate.X + 3, crate.Y + 27).From("Prefabs/Ingame_Prefabs/Crane").Id(CraneId(crate))
        .Change("hook/crate", new Thing("", 0, 0).Id(crate.Name).With("MovingBox", new { startRoomTransform = RoomAt(crate.X, crate.Y) }, crate.Set));

    /// <summary>The cranes that a computer starts, or the zone from which the camera shows them.</summary>
    private string[] CranesOf(string starter) => [.. level["crates"].Where(crate => crate.Text("crane") == starter).Select(CraneId)];

    /// <summary>
    /// Crane gives this id to the crane and CranesOf puts it in a starter's list, so both must form
    /// it here. The crate keeps its plain name: "box" hangs from "box crane".
    /// </summary>
    private static string CraneId(LevelThing crate) => crate.Name + " crane";

    /// <summary>
    /// Where rooms overlap, the first in the level's order wins; outside all of them the result is
    /// null.
    /// </summary>
    private string? RoomAt(float x, float y) => level.Rooms.FirstOrDefault(room => room.Holds(x, y))?.Id;

    /// <summary>The row says where the hero stands, which is beside the origin of a safe.</summary>
    private Thing Safe(LevelThing row)
    {
        // A row at 20 puts the safe's origin at 16.6.
        const float beside = 3.4f, depth = 14;
        (float x, string picture) = (row.X - beside, looks.Find("safes", row.Look));
        return new Thing($"{row.Name} art", x, row.Y, depth)
            .Holds(new Thing(NameOf(row), x, row.Y, depth).From("Prefabs/Ingame_Prefabs/" + looks.Find("safe templates", picture)).Id(row.Name)
                .With("CollectibleSafe", null, SettingsOf(row, "objectsToEnable", "objectsToDisable"))
                .Change("model", Parts(picture, row.X, row.Y)));
    }

    /// <summary>
    /// A medikit with an "after" starts hidden, and SettingsOf adds its name to the list of the
    /// device named there.
    /// </summary>
    private Thing Medikit(LevelThing row) => new Thing(NameOf(row), row.X, row.Y).Id(row.Name).On("Trigger").Hidden(row.After.Length > 0)
        .Zone(row.X - 2, row.X + 2, row.Y, row.Y + 6).With("Medikit", row.Flag("pistol") ? new { tutorialGunObject = true } : null, row.Set)
        .Holds(Picture(row.Flag("pistol") ? "pistol_table" : "medikit", row.X, row.Y));

    private Thing Collectible(LevelThing row) => new Thing(NameOf(row), row.X, row.Y).Id(row.Name).On("Trigger")
        .Zone(row.X - 1.5f, row.X + 1.5f, row.Y, row.Y + 5)
        .With("CollectibleObject", new { collectibleType = row.Text("type") }, row.Set)
        .Holds(Parts("collectible", row.X, row.Y).With("Animator", new { controller = "animation/collectible" }).Restful());

    private Thing Prop(LevelThing row)
    {
        Thing prop = new Thing(NameOf(row), row.X, row.Y).Id(row.Name).Hidden(row.Look.Contains("hidden at start", StringComparison.Ordinal));
        if (Given(row, "tag") is { } tag)
            prop.Tagged(tag);
        // Zones find their prop by NameOf, not by its bare name. They are added before the returns
        // below, so a prop from a template carries them too.
        foreach (LevelThing zone in level["zones"].Where(zone => zone.Text("parent") == NameOf(row)))
            prop.Holds(TriggerZone(zone));
        // A template wins: the picture and "tour" are then not looked at.
        if (looks.Find("prop templates", row.Look) is { Length: > 0 } template)
            return prop.From("Prefabs/Ingame_Prefabs/" + template);
        if (looks.Find("props", row.Look) is not { Length: > 0 } picture)
            return prop;
        return prop.Holds(Given(row, "tour") is { } computer
            ? Parts(picture, row.X, row.Y).With("LadderSign", new { computer }) : Picture(picture, row.X, row.Y));
    }
}
