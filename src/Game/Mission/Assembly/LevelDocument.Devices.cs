using System.Text.Json;
using System.Text.Json.Nodes;

namespace Velbrand;

// What can be hacked.
public sealed partial class LevelDocument
{
    /// <summary>Lists whose rows appear or disappear with a hack or an open safe.</summary>
    private static readonly string[] passing =
        ["zones", "checkpoints", "medikits", "blowers", "floods", "beams", "saws", "spikes", "fires", "acid", "gas"];

    /// <summary>A hack also starts platforms and lasers, and lets ladders down.</summary>
    internal static bool CanAppear(string list) => passing.Contains(list) || list is "platforms" or "ladders" or "lasers";

    internal static bool CanDisappear(string list) => passing.Contains(list) || list == "lasers";

    private Thing Computer(LevelThing row)
    {
        bool isServer = row.Set.ValueKind == JsonValueKind.Object && row.Set.TryGetProperty("isServer", out _);
        string picture = row.Name.StartsWith("jam", StringComparison.Ordinal) ? "jammer" : isServer ? "server_master" : "computer";
        Thing model = new Thing(isServer ? "SM_SecurityRoom_LVL SM_Server_LVL" : "SM_Computer_LVL", row.X, row.Y, 24)
            .Zone(row.X - 3, row.X + 3, row.Y, row.Y + 8.6f)
            .With("PictureParts", new { sprite = rooms.PathOf(picture, row.X, row.Y), order = Things })
            .With("Animator", new { controller = isServer ? "animation/server" : $"animation/{picture}" });
        // On the desk, below the screen
        if (picture == "computer")
            model.Holds(new Thing("SM_IntelCharger", row.X - 2.75f, row.Y + 2.6f, 24)
                .With("PictureParts", new { sprite = rooms.PathOf("intel_charger", row.X, row.Y), order = Things + 1 }));
        return new Thing($"{row.Name} place", row.X, row.Y, 24).With("ARmodePropOutline")
            .Holds(model)
            .Holds(new Thing(NameOf(row), row.X, row.Y, 24).From("Prefabs/Ingame_Prefabs/SecurityRoom").Id(row.Name)
                .Change("SecurityRoomEventSource", new Thing("", row.X, row.Y).With("EventSource", new { triggerName = row.Name }))
                .With("SecurityRoom", null, SettingsOf(row, "effectedObjects", "objectsToLock")));
    }

    /// <summary>
    /// The settings of a computer or safe. The rows that name it in "after", "until" or "crane" are added to its lists of things that appear
    /// and disappear. A zone with a parent is left out: the self-destruction of the base opens it.
    /// </summary>
    private JsonElement SettingsOf(LevelThing device, string appearing, string disappearing)
    {
        JsonObject set = device.Set.ValueKind == JsonValueKind.Object ? JsonNode.Parse(device.Set.GetRawText())!.AsObject() : [];
        LevelThing[] hidden = [.. passing.SelectMany(list => level[list]).Where(static row => Given(row, "parent") is null)];
        Add(appearing, [.. hidden.Where(row => row.After == device.Name).Select(static row => row.Name), .. CranesOf(device.Name)]);
        Add(disappearing, hidden.Concat(level["lasers"]).Where(row => row.Until == device.Name).Select(static row => row.Name));
        return JsonSerializer.SerializeToElement(set);

        void Add(string list, IEnumerable<string> names)
        {
            foreach (string name in names)
            {
                if (set[list] is not JsonArray all)
                    set[list] = all = [];
                if (!all.Any(listed => listed?.ToString() == name))
                    all.Add(name);
            }
        }
    }

    /// <summary>The camera sees from its lens down to a stretch of the floor.</summary>
    private Thing SecurityCamera(LevelThing row)
    {
        bool isLeft = row.Facing == "left";
        (float[] cone, float floor) = (row.Numbers("cone"), FloorBelow(row.X, row.Y));
        return new Thing(row.Name + " place", row.X, row.Y, 18).From("Prefabs/CCCamera").Mirrored(isLeft)
            .Holds(Column("camera_rod", row.X, row.Y, CeilingAbove(row.X, row.Y), 2, Behind))
            .Change("frame/holder/camera", new Thing("", row.X, row.Y).Id(row.Name)
                .With("CCCameraController", new { isLeftFacing = isLeft }, row.Set)
                .With("PolygonCollider", new { points = new[] { Corner(row.X, row.Y), Corner(cone[0], floor), Corner(cone[1], floor) } }));

        float[] Corner(float x, float y) => [isLeft ? row.X - x : x - row.X, y - row.Y];
    }

    /// <summary>The underside of the next floor, or of the roof.</summary>
    private float CeilingAbove(float x, float y) =>
        level.Floors.Where(floor => floor.X0 <= x && floor.X1 >= x && floor.Y > y).Select(static floor => floor.Y - Thick).DefaultIfEmpty(y).Min();

    /// <summary>The turret's mount is turned round when it guards what is to its left.</summary>
    private static Thing Turret(LevelThing row) => new Thing($"{row.Name} group", row.X, row.Y, 14).From("Prefabs/Ingame_Prefabs/WallTurret")
        .Change("mount", new Thing("", row.X, row.Y).Turned(row.Facing == "left"))
        .Change("mount/turret", new Thing("", row.X, row.Y).Id(row.Name).With("WallTurret", null, row.Set));

    private static Thing Sentry(LevelThing row) => new Thing($"{row.Name} group", row.X, row.Y, 14).From("Prefabs/Ingame_Prefabs/SentryGun")
        .Change("Body/gun", new Thing("", row.X, row.Y).Id(row.Name).With("SentryGun", null, row.Set));

    /// <summary>Its first picture is the red screen: a hack takes that away, and the mint one below it appears.</summary>
    private Thing Terminal(LevelThing row)
    {
        return new Thing(NameOf(row), row.X, row.Y).Id(row.Name).With("ComputerHack", new { eventSource = "./point", healthBar = "./bar" })
            .Holds(Part("screen", Things + 1)).Holds(Part("still", Things)).Holds(Part("screen-hacked", Things))
            .Holds(new Thing("point", row.X, row.Y + 0.9f).From("Prefabs/Ingame_Prefabs/EventSource"))
            .Holds(new Thing("bar", row.X, row.Y + 11).From("Prefabs/Ingame_Prefabs/AR/TimeIndicatorBar"));

        Thing Part(string part, int order) =>
            new Thing(part, row.X, row.Y).With("PictureRenderer", new { sprite = $"{rooms.PathOf("terminal", row.X, row.Y)}#{part}", order });
    }
}
