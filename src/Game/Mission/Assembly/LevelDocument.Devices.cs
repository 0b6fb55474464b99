using System.Text.Json;

namespace Velbrand;

// What can be hacked.
public sealed partial class LevelDocument
{
    private Thing Computer(LevelThing row)
    {
        var isServer = row.Set.ValueKind == JsonValueKind.Object && row.Set.TryGetProperty("isServer", out _);
        var picture = row.Name.StartsWith("jam", StringComparison.Ordinal) ? "jammer" : isServer ? "server_master" : "computer";
        return new Thing($"{row.Name} place", row.X, row.Y, 24)
            .Holds(new Thing(isServer ? "SM_SecurityRoom_LVL SM_Server_LVL" : "SM_Computer_LVL", row.X, row.Y, 24)
                .Zone(row.X - 3, row.X + 3, row.Y, row.Y + 8)
                .With("PictureParts", new { sprite = rooms.PathOf(picture, row.X, row.Y), order = Things })
                .With("Animator", new { controller = isServer ? "animation/server" : "animation/computer" }))
            .Holds(new Thing(NameOf(row), row.X, row.Y, 24).From("Prefabs/Ingame_Prefabs/SecurityRoom").Id(row.Name)
                .With("SecurityRoom", null, row.Set));
    }

    /// <summary>It sees from its lens down to a stretch of the floor.</summary>
    private Thing SecurityCamera(LevelThing row)
    {
        var isLeft = row.Facing == "left";
        var (cone, floor) = (row.Numbers("cone"), FloorBelow(row.X, row.Y));
        return new Thing(row.Name + " place", row.X, row.Y, 18).From("Prefabs/CCCamera")
            .Change("frame/holder/camera", new Thing("", row.X, row.Y).Id(row.Name)
                .With("CCCameraController", new { isLeftFacing = isLeft }, row.Set)
                .With("PolygonCollider", new
                {
                    trigger = true,
                    points = new[] { new[] { 0f, 0f }, new[] { cone[0] - row.X, floor - row.Y }, new[] { cone[1] - row.X, floor - row.Y } },
                }))
            .Change("frame/holder/rotatingCamera", new Thing("", row.X, row.Y).Mirrored(!isLeft)
                .With("PictureParts", new { sprite = rooms.PathOf("camera", row.X, row.Y), order = Things }));
    }

    /// <summary>Its mount turns by half when it guards what lies to its left.</summary>
    private Thing Turret(LevelThing row)
    {
        var mount = new Thing("mount", row.X, row.Y, 14).Turned(row.Facing == "left");
        return new Thing($"{row.Name} group", row.X, row.Y, 14)
            .Holds(mount
                .Holds(new Thing(NameOf(row), row.X, row.Y, 14).Id(row.Name).On("WallTurret").Tagged("WallTurret")
                    .Zone(row.X - 2, row.X + 2, row.Y - 2, row.Y + 2).With("WallTurret", null, row.Set)
                    .Holds(Picture("wall_turret", row.X, row.Y, z: 14))))
            .Holds(new Thing("field", row.X, row.Y, 14).On("Trigger").With("PolygonCollider", new { trigger = true }).With("WallTurretComponent"));
    }

    private Thing Sentry(LevelThing row) => new Thing("SentryGun", row.X, row.Y, 14)
        .Holds(Picture("sentry_range", row.X, row.Y, order: Behind))
        .Holds(new Thing("Body", row.X, row.Y, 14).On("SentryGun").Zone(row.X - 2, row.X + 2, row.Y, row.Y + 6)
            .Holds(new Thing(NameOf(row), row.X, row.Y + 3, 14).Id(row.Name).On("Trigger").Tagged("SentryGun")
                .With("CircleCollider", new { trigger = true, radius = 23 }).With("SentryGun", null, row.Set)
                .Holds(Picture("sentry_gun", row.X, row.Y, z: 14))));
}
