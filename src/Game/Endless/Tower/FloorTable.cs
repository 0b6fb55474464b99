/*
 * Merges the segments chosen for a floor into one JSON table and parses that into a LevelTable.
 * Write picks a room, then hands the rows of the segments to Add, which moves each to its place on
 * the floor and sorts it into a list by kind. Add also collects the gaps, so Floors can cut the
 * ground only after the loop has ended. The last look is kept between calls, so one instance has
 * to write the floors of a run in turn.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Velbrand;

/// <summary>Writes the table of one floor: the chosen segments side by side, as if everything had been placed by hand.</summary>
public sealed class FloorTable(TowerPlan plan, LevelTable tower, Random random)
{
    private const float Storey = 30, Deep = 10;

    /// <summary>Things with another name here, because they differ from those in the missions.</summary>
    private static readonly Dictionary<string, string> renamed = new() { ["crates"] = "steps", ["lasers"] = "gates", ["ramps"] = "stairs" };

    private string lastLook = "";

    /// <param name="floor">From 1.</param>
    public LevelTable Write(int floor, PlacedSegment[] segments)
    {
        TowerHeight height = plan.HeightOf(floor);
        // Drops the look of the previous call so that neighbouring floors differ: after "a", the
        // looks a and b leave only b. A single look stays, or there would be nothing to pick from.
        string[] looks = [.. height.Looks.Where(look => height.Looks.Length == 1 || look != lastLook)];
        lastLook = looks[random.Next(looks.Length)];
        LevelRoom room = tower.Rooms.First(candidate => candidate.Id == lastLook);
        var table = new JsonObject { ["name"] = $"floor {floor}", ["rooms"] = JsonSerializer.SerializeToNode(new[] { room }) };
        List<(float X0, float X1)> gaps = [];
        foreach (PlacedSegment placed in segments)
            foreach ((string kind, JsonElement rows) in placed.Segment.Lists)
                if (rows.ValueKind == JsonValueKind.Array)
                    foreach (JsonElement row in rows.EnumerateArray())
                        Add(table, kind, row, placed, floor, height, gaps);
        if (floor % height.Medikit == 0)
            List(table, "medikits").Add(new JsonObject { ["id"] = "medikit", ["x"] = plan.Course.Medikit, ["y"] = 0 });
        if (plan.Finds.On(floor) is { } find)
            List(table, "finds").Add(new JsonObject { ["id"] = "weapon", ["x"] = plan.Course.Weapon, ["y"] = 0, ["code"] = find.Code, ["look"] = find.Look });
        table["floors"] = Floors(gaps, height.Ceiling);
        table["extents"] = new JsonObject { ["x0"] = room.X0, ["x1"] = room.X1 };
        return LevelTable.Parse($"floor {floor}", table.ToJsonString());
    }

    private void Add(JsonObject table, string kind, JsonElement source, PlacedSegment placed, int floor, TowerHeight height, List<(float, float)> gaps)
    {
        // Changes go into this new object, not into the segment, which can be placed again on a
        // later floor.
        JsonObject row = JsonObject.Create(source)!;
        // A row with "from" 5 is left out on floors 1 to 4.
        if (row["from"] is { } from && (int)from > floor)
            return;
        row.Remove("from");
        // Segments count x from their own origin: 12 in a segment placed at 50 becomes 62. This
        // has to come before gaps are recorded, as Floors expects places on the whole floor.
        foreach (string field in (string[])["x", "x0", "x1"])
            if (row[field] is { } x)
                row[field] = (float)x + placed.X;
        if (row["xs"] is JsonArray xs)
            row["xs"] = new JsonArray([.. xs.Select(x => (JsonNode)((float)x! + placed.X))]);
        if (row["id"] is { } id)
            row["id"] = $"{placed.Segment.Id} {id}";
        if (kind == "gunmen")
            row["kind"] = KindOf((string)row["kind"]!, height);
        // The counter and the pipe have pictures of their own.
        else if (kind == "vents")
            row["bare"] = true;
        else if (kind == "gaps")
            gaps.Add(((float)row["x0"]!, (float)row["x1"]!));
        // A gap less than 10 deep stays a gap and gets a bottom. A deeper one, 10 included, leaves
        // only a brink at its right end, but the ground is open there too, because it has been
        // added to gaps already.
        if (kind != "gaps" || (float)row["deep"]! < Deep)
            List(table, renamed.GetValueOrDefault(kind, kind)).Add(row);
        else
            List(table, "brinks").Add(new JsonObject { ["x"] = (float)row["x1"]!, ["y"] = 0 });
    }

    /// <summary>The kinds of a guard alternate at random; some are heavy ones.</summary>
    private string KindOf(string kind, TowerHeight height)
    {
        // Only a "guard" can turn heavy. Heavies is a share from 0 to 1: 0.2 changes about one in
        // five.
        int[] kinds = plan.Kinds[kind == "guard" && random.NextSingle() < height.Heavies ? "heavy" : kind];
        return ((QVEnemyType)kinds[random.Next(kinds.Length)]).ToString();
    }

    /// <summary>The floor, without its gaps, and the ceiling until the next floor is there.</summary>
    private JsonArray Floors(List<(float X0, float X1)> gaps, bool hasCeiling)
    {
        LevelThing whole = tower.Floors[0];
        JsonArray floors = [];
        // Ground from 0 to 250 with gaps 40-50 and 100-110 gives 0-40, 50-100 and 110-250. The
        // walk needs gaps sorted from left to right that don't overlap.
        float from = whole.X0;
        foreach ((float x0, float x1) in gaps.Order())
        {
            floors.Add(Piece(from, x0, 0));
            from = x1;
        }
        floors.Add(Piece(from, whole.X1, 0));
        // Tower.Uncover finds the ceiling by its height, exactly one Storey, so the two must
        // agree.
        if (hasCeiling)
            floors.Add(Piece(whole.X0, whole.X1, Storey));
        return floors;

        static JsonObject Piece(float x0, float x1, float y) => new() { ["x0"] = x0, ["x1"] = x1, ["y"] = y };
    }

    private static JsonArray List(JsonObject table, string kind)
    {
        if (table[kind] is not JsonArray list)
            table[kind] = list = [];
        return list;
    }
}
