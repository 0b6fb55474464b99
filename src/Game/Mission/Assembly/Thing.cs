using System.Text.Json;
using System.Text.Json.Nodes;

namespace Velbrand;

/// <summary>
/// An object of a level while its document is written. All places are in world coordinates; a child must be complete before it is attached.
/// </summary>
internal sealed class Thing
{
    private static readonly JsonSerializerOptions plain = new() { IncludeFields = true };

    private readonly JsonObject json = [];
    private readonly Vector3 place;
    private bool isTurned;

    /// <param name="z">A value of <see cref="Depths"/>, or of a wall behind them.</param>
    public Thing(string name, float x, float y, float z = 0)
    {
        json["name"] = name;
        place = new Vector3(x, y, z);
        json["position"] = List(place);
    }

    public JsonObject Json => json;

    /// <summary>The name by which the rows of the level refer to it.</summary>
    public Thing Id(string id) => id.Length == 0 ? this : Set("id", id);

    public Thing On(string layer) => Set("layer", layer);

    public Thing Tagged(string tag) => Set("tag", tag);

    /// <summary>Inactive until something shows it.</summary>
    public Thing Hidden(bool isHidden = true) => isHidden ? Set("active", false) : this;

    /// <summary>Faces the other way. Call this before anything is attached.</summary>
    public Thing Turned(bool isTurned = true)
    {
        this.isTurned = isTurned;
        return isTurned ? Set("rotation", List(new Vector3(0, 180, 0))) : this;
    }

    public Thing Mirrored(bool isMirrored = true)
    {
        isTurned = isMirrored;
        return isMirrored ? Set("scale", List(new Vector3(-1, 1, 1))) : this;
    }

    public Thing Stretched(float wide, float high = 1) => Set("scale", List(new Vector3(wide, high, 1)));

    /// <param name="angle">In degrees, anticlockwise.</param>
    public Thing Tilted(float angle) => Set("rotation", List(new Vector3(0, 0, angle)));

    public Thing From(string template) => Set("template", template);

    /// <summary>Changes a part of the template for this object.</summary>
    public Thing Change(string child, Thing what)
    {
        what.json.Remove("name");
        what.json.Remove("position");
        if (json["change"] is not JsonObject changes)
            json["change"] = changes = [];
        changes[child] = what.json;
        return this;
    }

    /// <summary>A component with its fields, and with what the row sets by name.</summary>
    public Thing With(string component, object? fields = null, JsonElement set = default)
    {
        JsonObject all = fields is null ? [] : JsonSerializer.SerializeToNode(fields, plain)!.AsObject();
        foreach (string empty in all.Where(static field => field.Value is null).Select(static field => field.Key).ToArray())
            all.Remove(empty);
        if (set.ValueKind == JsonValueKind.Object)
        {
            foreach (JsonProperty field in set.EnumerateObject())
                all[field.Name] = JsonNode.Parse(field.Value.GetRawText());
        }
        json[component] = all;
        return this;
    }

    /// <summary>Moving parts of it stand still while the player thinks or looks through the glasses.</summary>
    public Thing Restful() => With("AnimationParticleReporter");

    /// <summary>Something that characters stand on or run against.</summary>
    public Thing Solid(float x0, float x1, float y0, float y1) => Box(x0, x1, y0, y1, isZone: false);

    /// <summary>Something that detects who is inside.</summary>
    public Thing Zone(float x0, float x1, float y0, float y1) => Box(x0, x1, y0, y1, isZone: true);

    public Thing Holds(Thing part)
    {
        Vector3 offset = part.place - place;
        part.json["position"] = List(offset with { X = isTurned ? -offset.X : offset.X });
        if (json["children"] is not JsonArray children)
            json["children"] = children = [];
        children.Add(part.json);
        return this;
    }

    public Thing Holds(IEnumerable<Thing> parts)
    {
        foreach (Thing part in parts)
            Holds(part);
        return this;
    }

    private Thing Box(float x0, float x1, float y0, float y1, bool isZone)
    {
        var offset = new Vector2((x0 + x1) / 2 - place.X, (y0 + y1) / 2 - place.Y);
        return With("BoxCollider", new
        {
            trigger = isZone,
            size = new[] { x1 - x0, y1 - y0 },
            offset = new[] { isTurned ? -offset.X : offset.X, offset.Y },
        });
    }

    private Thing Set(string key, JsonNode value)
    {
        json[key] = value;
        return this;
    }

    private static JsonArray List(Vector3 place) => [place.X, place.Y, place.Z];
}
