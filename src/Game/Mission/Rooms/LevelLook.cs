using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velbrand;

/// <summary>How the rooms of a level look, and what surrounds the building. See <c>content/rooms</c>.</summary>
public sealed class LevelLook
{
    private static readonly JsonSerializerOptions options = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    /// <summary>Height of the ground outside: sky above, earth below.</summary>
    public float Ground { get; set; }

    public string Sky { get; set; } = "harbour";

    /// <summary>Where the sky is lightest; the ground, unless stated.</summary>
    public float? Horizon { get; set; }

    /// <summary>Open air below the ground line, where the land falls away: X0 Y0 X1 Y1 [COLOURS].</summary>
    public string[] Open { get; set; } = [];

    /// <summary>Parts of the building that nobody enters: X0 Y0 X1 Y1.</summary>
    public string[] Solid { get; set; } = [];

    /// <summary>What stands around and on the building, in places of the world: roofs, chimneys, trees.</summary>
    public string[] Around { get; set; } = [];

    public Dictionary<string, RoomLook> Rooms { get; set; } = [];

    /// <summary>This is how a level looks later on: from the hack of this computer.</summary>
    public string Since { get; set; } = "";

    /// <summary>Everything that is not set here stays as it was.</summary>
    public LevelLook Over(LevelLook before) => new()
    {
        Ground = before.Ground,
        Horizon = before.Horizon,
        Sky = Sky,
        Open = Open.Length > 0 ? Open : before.Open,
        Solid = Solid.Length > 0 ? Solid : before.Solid,
        Around = Around.Length > 0 ? Around : before.Around,
        Rooms = before.Rooms.ToDictionary(static room => room.Key, room => Rooms.GetValueOrDefault(room.Key, room.Value)),
    };

    public static LevelLook Parse(string file, string json)
    {
        try
        {
            return JsonSerializer.Deserialize<LevelLook>(json, options) ?? throw new InvalidDataException($"{file} is empty");
        }
        catch (JsonException wrong)
        {
            throw new InvalidDataException($"{file}, {wrong.Path}, line {wrong.LineNumber + 1}: {wrong.Message}", wrong);
        }
    }
}

/// <summary>How one room looks; its place and size come from the level. Lists have one thing on each line.</summary>
public sealed class RoomLook
{
    public string Wall { get; set; } = "plaster";

    /// <summary>The room's wall reflects people in front of it.</summary>
    public bool Mirrors { get; set; }

    public string Floor { get; set; } = "boards";

    public string Ceiling { get; set; } = "plain";

    public string Gallery { get; set; } = "iron";

    public string Edge { get; set; } = "cut";

    public string Colours { get; set; } = "harbour";

    /// <summary>How strong the veil of darkness over walls and furniture is.</summary>
    public float Dark { get; set; }

    public string[] Far { get; set; } = [];

    public string[] Things { get; set; } = [];

    public string[] Lights { get; set; } = [];

    public string[] Near { get; set; } = [];

    public string[] Front { get; set; } = [];

    public bool IsOpen => Wall == "sky";
}
